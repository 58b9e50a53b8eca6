#pragma once

// Brings the content onto the device at the start, loads it, and has the tables read. Whatever fails, the
// player can try again or quit; what has been downloaded stays.

#include <deque>
#include <string>
#include <vector>

#include "client/assets/UniversalAssetManager.h"
#include "client/base/Singletons.h"
#include "engine/core/TextMap.h"
#include "engine/data/BundleManifest.h"
#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"

namespace halvard {

enum class Trouble;

class AssetBundleLoadHelper : public Immortal<AssetBundleLoadHelper> {
public:
    // Calls back once everything is loaded.
    void StartDownloadAndLoadSynchronization(Action<> EndCallBack);
    static void OnShowShowLoadingPanel();  // unless the film plays in its place

    struct Download {
        std::string name;
        double size;  // bytes; 0 if it is not known
    };
    // What neither the device nor the package has of the present manifest. Tells the asset manager where each
    // bundle is to be taken from.
    static std::vector<Download> findMissing(const BundleManifest& package, const TextMap<double>& sizes);

private:
    Routine Start(Action<> EndCallBack);

    // The steps. After one has failed they begin anew, for the host may have other content by then.
    Routine UpdatePatchList();
    Routine ConfirmDownload();
    Routine DownloadAssetBundleAsync();
    Routine LoadAssetBundleAsync();
    Routine LoadGameDataAsync();

    double sizeOf(size_t count) const;
    void showDownload(const std::deque<UniversalAssetManager::Operation>& running) const;

    BundleManifest package_;  // of the bundles that came with the client
    bool failed_ = false;
    Trouble trouble_ = {};             // of the step that runs
    std::vector<Download> downloads_;  // the first downloaded_ of them are done
    size_t downloaded_ = 0;
    double confirmedSize_ = 0;
};

}  // namespace halvard
