#pragma once

// Brings the content onto the device at the start, loads it, and has the tables read. Whatever fails, the
// player can try again or quit; what has been downloaded stays.

#include <string>
#include <vector>

#include "client/app/Singletons.h"
#include "engine/core/Action.h"
#include "engine/core/Routine.h"
#include "engine/core/TextMap.h"
#include "engine/data/BundleManifest.h"

namespace halvard {

struct AssetBundleLoadingAsyncOperation;

class AssetBundleLoadHelper : public Immortal<AssetBundleLoadHelper> {
public:
    // Calls back once everything is loaded.
    void StartDownloadAndLoadSynchronization(Action<> EndCallBack);
    static void OnShowShowLoadingPanel();  // unless the film plays in its place

    struct Missing {
        std::vector<std::string> bundles;
        double size = 0;  // bytes, as far as known
    };
    // What neither the device nor the package has of the present manifest. Says where each bundle is to
    // be taken from.
    static Missing findMissing(const BundleManifest& package, const TextMap<double>& sizes);

private:
    using Operation = std::shared_ptr<AssetBundleLoadingAsyncOperation>;

    Routine Start(Action<> EndCallBack);
    Routine UpdatePatchList();
    Routine DownloadAssetBundleAsync();
    Routine LoadAssetBundleAsync();
    Routine LoadGameDataAsync();

    Routine showProgress(Operation operation, std::string text);
    Routine askRetry();

    BundleManifest package_;  // of the bundles that came with the client
    Missing missing_;
    bool loaded_ = false;
};

}  // namespace halvard
