/*
 * Fetches film files into the data folder in the background, and plays the teleport clip in front
 * of the main camera. The load functions pass file names to one shared object, which skips files
 * that are already there or on their way. Its map holds the running requests, which is also how
 * the character creation films are cancelled.
 */
#include "client/ui/start/Movies.h"

#include <filesystem>
#include <map>

#include "client/data/UIConstants.h"
#include "client/game/boot/Auth.h"
#include "engine/content/Assets.h"
#include "engine/objects/Routine.h"
#include "engine/platform/Folders.h"
#include "engine/services/WebRequest.h"
#include "engine/world/Camera.h"
#include "engine/world/VideoPlayer.h"

namespace halvard {
namespace {

struct Movies : Immortal<Movies> {
    // Holds a request by file name only while it runs. The transparent comparison lets find take a
    // string_view without building a string.
    std::map<std::string, WebRequest, std::less<>> downloads;

    void DownloadMovieFromURL(std::string_view filename) {
        const std::string name(filename), file = dataFolder() + "/" + name;
        if (Auth::instance().MoviePath.empty()) return;
        std::error_code missing;
        // On failure file_size returns the largest value, which is above zero, so the error code
        // has to be checked as well. An empty file counts as absent and is fetched again.
        const bool isThere = std::filesystem::file_size(file, missing) > 0 && !missing;
        if (!isThere && !downloads.contains(name)) start(Download(name, file));
    }

    // Both strings are taken by value, because the coroutine goes on after the caller's locals are
    // gone.
    Routine Download(std::string name, std::string file) {
        WebQuery query;
        query.address = Auth::instance().MoviePath + "/" + name;
        query.file = file;
        query.connectTimeout = query.idleTimeout = 60;
        const WebRequest request(query);
        // Entered before the wait, so that a second call for the same name finds it and starts
        // nothing. It is erased before the answer is checked, so a failed film can be asked for
        // again.
        downloads.emplace(name, request);
        co_await request;
        downloads.erase(name);
        if (!request.answer().ok()) logMessage("Request = " + name + ": " + request.answer().error);
    }

    Ref<VideoPlayer> player() { return object()->getOrAdd<VideoPlayer>(); }
};

}  // namespace

void UIMgr::InitUIVideoPlayer() {
    LoadLoginMovieFromURL();
    LoadCharacterCreateMovieFromURL();
    if (Auth::instance().HideMenu) LoadIntroStageMovieFromURL();
}
void UIMgr::LoadLoginMovieFromURL() {
    Movies::instance()->DownloadMovieFromURL(UIConstants::uiLoginPanelMovieName);
}
void UIMgr::LoadCharacterCreateMovieFromURL() {
    for (std::string_view name : UIConstants::uiCharacterCreateMovieName)
        Movies::instance()->DownloadMovieFromURL(name);
}

void UIMgr::StopCharacterCreateMovieDownloads() {
    auto& downloads = Movies::instance()->downloads;
    // Cancelling leaves the entry in the map; Download erases it once its wait returns.
    for (std::string_view name : UIConstants::uiCharacterCreateMovieName)
        if (auto found = downloads.find(name); found != downloads.end()) found->second.cancel();
}

void UIMgr::LoadIntroStageMovieFromURL() {
    Movies::instance()->DownloadMovieFromURL(UIConstants::uiIntroStageMovieName);
}
void UIMgr::LoadTeleportMovieFromURL() {
    Movies::instance()->DownloadMovieFromURL(UIConstants::uiTeleportMovieName);
}

void UIMgr::PlayTeleportMovie() {
    // The clip is looked up as a resource, so playing it doesn't depend on the file that
    // LoadTeleportMovieFromURL fetches.
    auto clip = resource<VideoClip>("Video/Video_Area_movement01");
    if (!clip) return logError("[UIMgr.PlayTeleportMovie()] Teleport Clip is Not Found Data");
    auto player = Movies::instance()->player();
    player->setClip(clip);
    player->camera = mainCamera();
    player->play();
}
void UIMgr::StopTeleportMovie() {
    auto player = Movies::instance()->player();
    player->camera = nullptr;
    player->stop();
}

}  // namespace halvard
