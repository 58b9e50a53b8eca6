/*
 * Brings the listed tables into memory, from the device where the kept date matches and from the
 * content host otherwise, and then has LowDataMgr load them. Download gets the list, fills
 * LoadedJsonDataDic file by file and hands over to LowDataLoadStart through endMiniGame. That
 * repeats the load until no table is damaged, then empties the dictionary. The progress callback
 * is kept in a member because it is used across both routines.
 */
#include "client/spare/assets/JsonLoader.h"

#include <filesystem>

#include "client/data/Des.h"
#include "client/data/Locale.h"
#include "client/data/LowDataMgr.h"
#include "client/game/boot/Auth.h"
#include "client/services/LoopUpdater.h"
#include "client/services/StartScreens.h"
#include "engine/data/Json.h"
#include "engine/objects/Routine.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"
#include "engine/services/WebRequest.h"

namespace halvard {
namespace {

constexpr int mostTableTries = 4;

// The binary sheets come in bundles.
std::vector<FileListModel> tablesIn(const std::string& list) {
    std::vector<FileListModel> files;
    for (const FileListInfoModel& entry : fromJson<std::vector<FileListInfoModel>>(list, "list of tables")
                                              .value_or(std::vector<FileListInfoModel>())) {
        if (entry.name.find("_Binary") != std::string::npos) continue;
        // "units#42.json" gives the front name "units" and the date "42". Without a "#" the mark
        // is the length of the name, so the front name is all of it and the date is empty; the
        // second min keeps substr from throwing there.
        const std::string name = entry.name.substr(0, entry.name.rfind(".json"));
        const size_t mark = std::min(name.find('#'), name.size());
        files.push_back(
            {name.substr(0, mark), name.substr(std::min(mark + 1, name.size())), entry.name, entry.size});
    }
    return files;
}

std::string pathOf(const char* folder, const FileListModel& file) {
    return dataFolder() + folder + file.frontname + ".json";
}

std::optional<std::string> BringDataFromStorage(const FileListModel& file) {
    // A missing date file differs from an empty date too. A kept file that is missing or cannot be
    // deciphered also gives nothing, and Download then fetches it.
    if (readFile(pathOf("/jsondatadate/", file)) != file.extname) return std::nullopt;
    auto kept = readFile(pathOf("/json/", file));
    return kept ? tableCipher().Decrypt(std::move(*kept)) : std::nullopt;
}

// The date goes first, so that it never stands beside an older file.
void SaveJsonFile(const FileListModel& file, const std::string& text) {
    std::error_code ignored;
    std::filesystem::remove(pathOf("/jsondatadate/", file), ignored);
    // The date is written only if the file was, so a failed write leads to a new fetch next time.
    if (writeFile(pathOf("/json/", file), tableCipher().Encrypt(text)))
        writeFile(pathOf("/jsondatadate/", file), file.extname);
}

}  // namespace

void JsonLoader::DownLoadAndCheckRoutine(const std::string& fileName, AssetDownLoad::Progress OnProgress) {
    OnProgress_ = std::move(OnProgress);
    // Emptied first, because Download takes the size of this dictionary as its count of finished
    // files.
    LoadedJsonDataDic.clear();
    LoopUpdater::Instance->start(Download(fileName));
}

// The name is taken by value, since the routine goes on after its caller has returned.
Routine JsonLoader::Download(std::string fileName) {
    const std::string folder = Auth::instance().GetAssetUrl(ASSETS::json);
    // Makes up to 4 tries with a second between them and leaves the text empty if all fail, so
    // callers check it afterwards. The text is a reference to a local of Download, which stays
    // alive because each fetch is awaited there.
    const auto fetch = [](std::string address, std::optional<std::string>& text) -> Routine {
        for (int tries = 0; tries < mostTableTries && !text; ++tries) {
            if (tries > 0) co_await seconds(1);
            const WebRequest request({.address = address, .connectTimeout = 10, .idleTimeout = 10});
            co_await request;
            if (request.answer().ok()) text = request.answer().body;
        }
    };
    const auto giveUp = [](const std::string& name) {
        startScreens().tell(GetLocale(99990140) + name, startScreens().quit);
    };

    std::optional<std::string> list;
    co_await fetch(freshAddress(folder + fileName), list);
    if (!list) co_return giveUp(fileName);

    const std::vector<FileListModel> files = tablesIn(*list);
    for (const FileListModel& file : files) {
        // Checked before the name becomes part of a path on the device.
        if (!isInnerPath(file.frontname)) co_return giveUp(file.filename);
        std::optional<std::string> text = BringDataFromStorage(file);
        // Chosen before the fetch, which fills the text and would hide where it came from.
        const uint32_t news = text ? 99990143 : 99990142;
        if (!text) {
            co_await fetch(folder + escapeForAddress(file.filename), text);
            if (!text) co_return giveUp(file.filename);
            // Saved before the next step moves the text away.
            SaveJsonFile(file, *text);
        }
        LoadedJsonDataDic[file.frontname + ".json"] = std::move(*text);
        OnProgress_(float(LoadedJsonDataDic.size()) / float(files.size()), GetLocale(news));
    }
    OnProgress_(1, GetLocale(99990141));
    // The tables are loaded only when endMiniGame calls back, not straight after the last file.
    startScreens().endMiniGame([this] { LoopUpdater::Instance->start(LowDataLoadStart()); });
}

Routine JsonLoader::LowDataLoadStart() {
    co_await seconds(0.3f);
    // The callback sets isWhole during the awaited load. Any damaged table leads to a wait in
    // untilRetry and another full load, with LoadedJsonDataDic still filled.
    for (bool isWhole = false;;) {
        co_await LowDataMgr::LoadLowData(startScreens().showGauge,
                                         [&](const auto& damaged) { isWhole = damaged.empty(); });
        if (isWhole) break;
        co_await untilRetry(Trouble::Content);
    }
    LoadedJsonDataDic.clear();
    // With an empty list there is nothing to fetch, so this call just reports 3, the sign that
    // everything is there.
    AssetDownLoad::instance().SetDownloadFileList({}, std::move(OnProgress_));
}

}  // namespace halvard
