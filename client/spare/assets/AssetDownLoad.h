#pragma once

// Content files that lie singly on the content host, listed by name and date. One is fetched again when its
// date in the list changes.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "client/base/Singletons.h"
#include "engine/core/Reflect.h"
#include "engine/core/TextMap.h"
#include "engine/objects/Action.h"

namespace halvard {

class AssetBundle;

// An entry as the host lists it: "front#date.json".
struct FileListInfoModel {
    std::string name;
    int32_t size = 0;
    FIELDS(FileListInfoModel, name, size)
};

struct FileListModel {
    std::string frontname;  // on the device
    std::string extname;    // the date
    std::string filename;   // on the content host
    int32_t length = 0;     // bytes; 0 if not known
};

class AssetDownLoad : public Singleton<AssetDownLoad> {
public:
    static constexpr int DownLimitCount = 10;  // at a time

    // From 0 to 1 while files come; 3 once all are there. A file that cannot be had ends the game, with a
    // message.
    using Progress = std::function<void(float ratio, const std::string& text)>;
    void SetDownloadFileList(const std::vector<FileListModel>& files, Progress OnProgress);

    // Makes the object that a downloaded file holds under its own name; none if there is none.
    void LoadAssetFile(const std::string& fileName, const Action<Ref<SceneObject>>& callback);
    void AllClearAssetBundle();

private:
    struct Run;
    static Routine DownAssetFiles(std::shared_ptr<Run> run);

    TextMap<Ref<AssetBundle>> CashAssetBundleDic;
};

}  // namespace halvard
