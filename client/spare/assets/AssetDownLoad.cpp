/*
 * Fetches the listed asset bundles whose kept date differs from the list, and makes objects from
 * bundles on the device. SetDownloadFileList queues the outdated files in a shared Run, from which
 * up to DownLimitCount routines take one file after another until none is left. A file's date is
 * written only after its content has arrived, so a broken download counts as outdated the next
 * time. LoadAssetFile keeps an opened bundle until AllClearAssetBundle.
 */
#include "client/spare/assets/AssetDownLoad.h"

#include <deque>
#include <filesystem>

#include "client/assets/AssetSetting.h"
#include "client/base/Logger.h"
#include "client/data/Locale.h"
#include "client/game/boot/Auth.h"
#include "client/game/boot/InGameEditor.h"
#include "client/services/LoopUpdater.h"
#include "client/services/StartScreens.h"
#include "engine/content/Assets.h"
#include "engine/data/Bundle.h"
#include "engine/objects/Routine.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/services/WebRequest.h"

namespace halvard {
namespace {

constexpr int mostTries = 7;

std::string fileIn(const char* folder, const std::string& frontname) {
    return dataFolder() + folder + ResourceHelper::FixAssetName(frontname) + ".assetbundle";
}
std::string contentFile(const std::string& frontname) {
    return fileIn("/asset/", frontname);
}
std::string dateFile(const std::string& frontname) {
    return fileIn("/datadate/", frontname);
}

// A missing date file compares unequal to every date, even an empty one, so the file is fetched.
bool isCurrent(const FileListModel& file) {
    return std::filesystem::exists(contentFile(file.frontname)) &&
           readFile(dateFile(file.frontname)) == file.extname;
}

bool isAllowed(const std::string& name) {
    if (!isInnerPath(name)) Logger::Error("[AssetDownLoad] bad name " + name);
    return isInnerPath(name);
}

void giveUp(const FileListModel& file) {
    startScreens().tell(GetLocale(99990140) + file.filename, startScreens().quit);
}

}  // namespace

struct AssetDownLoad::Run {
    Progress OnProgress;
    std::deque<FileListModel> waiting;
    size_t file_count = 0, localcount = 0;

    void reportFile() {
        // With 4 files the first to finish reports 0.25 and the last 1, followed by 3 from
        // reportEnd. A file that is given up is not counted, so that run does not reach 3.
        ++localcount;
        const std::string text =
            InGameEditor::instance()->FULL_BUILD ? "正在檢查遊戲資源" : GetLocale(99990149);
        OnProgress(float(localcount) / float(file_count),
                   formatText("{0} {1}/{2}", text, localcount, file_count));
        reportEnd();
    }
    void reportEnd() const {
        if (localcount == file_count) OnProgress(3, GetLocale(99990141));
    }
};

void AssetDownLoad::SetDownloadFileList(const std::vector<FileListModel>& files, Progress OnProgress) {
    auto run = std::make_shared<Run>();
    run->OnProgress = std::move(OnProgress);
    for (const FileListModel& file : files) {
        if (!isAllowed(file.frontname) || !isAllowed(file.filename)) return giveUp(file);
        if (!isCurrent(file)) run->waiting.push_back(file);
    }
    // Fixed before the routines start, since they shrink the queue. An empty queue reports 3 at
    // once and starts no routine; 3 files start 3 routines, 25 files start 10.
    run->file_count = run->waiting.size();
    run->reportEnd();
    for (size_t i = 0; i < std::min<size_t>(run->file_count, DownLimitCount); ++i)
        LoopUpdater::Instance->start(DownAssetFiles(run));
}

// Several of these share the files of a run.
Routine AssetDownLoad::DownAssetFiles(std::shared_ptr<Run> run) {
    while (!run->waiting.empty()) {
        // Moved into a local, as pop_front destroys the entry. No co_await stands between the
        // check for an empty queue and the pop, so no other routine can take the same file in
        // between.
        const FileListModel file = std::move(run->waiting.front());
        run->waiting.pop_front();
        std::error_code ignored;
        std::filesystem::remove(dateFile(file.frontname), ignored);
        std::filesystem::remove(contentFile(file.frontname), ignored);

        for (int tries = 1;; ++tries) {
            // A negative length becomes 0, which means not known, instead of a huge unsigned size.
            const WebRequest request({.address = Auth::instance().GetAssetUrl(ASSETS::assetbundle) +
                                                 escapeForAddress(file.filename),
                                      .file = contentFile(file.frontname),
                                      .size = uint64_t(std::max(file.length, 0)),
                                      .connectTimeout = 10,
                                      .idleTimeout = 10});
            co_await request;
            if (request.answer().ok()) break;
            if (tries == mostTries) co_return giveUp(file);
            co_await seconds(1);
        }
        writeFile(dateFile(file.frontname), file.extname);
        if (InGameEditor::instance()->TestMode)
            logMessage("새로운 어셋 파일 다운로드/저장 완료 : " + file.frontname + ".assetbundle");
        run->reportFile();
    }
}

void AssetDownLoad::LoadAssetFile(const std::string& fileName, const Action<Ref<SceneObject>>& callback) {
    // A reference into the map, so a bundle opened here is kept for later calls. After a failure
    // the entry stays null, and the next call tries the file again.
    Ref<AssetBundle>& bundle = CashAssetBundleDic[fileName];
    if (!bundle && isAllowed(fileName))
        if (auto file = Bundle::open(contentFile(fileName)))
            bundle = new AssetBundle(fileName, std::move(file));
    if (!bundle) logMessage("Failed to load AssetBundle!");
    auto made = bundle ? bundle->load<Template>(fileName) : nullptr;
    // The callback runs in either case, with null if the bundle or its template is missing.
    callback(made ? clone(made->root()) : nullptr);
}

void AssetDownLoad::AllClearAssetBundle() {
    for (auto& [name, bundle] : std::exchange(CashAssetBundleDic, {}))
        if (bundle) bundle->unload(true);
}

}  // namespace halvard
