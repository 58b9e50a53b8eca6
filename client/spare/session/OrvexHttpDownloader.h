#pragma once

// Keeps a folder in step with the list of files that a web server publishes:
//
//     auto downloader = OrvexHttpDownloader::Create();
//     downloader->ReadyCallback.add(...);     // asks the player, then calls StartDownload
//     downloader->FinishedCallback.add(...);
//     downloader->GetDownloadList("https://files.example.com", dataFolder(), "list.json");
//
// Handlers run inside OrvexMono::Update; everything here may be called from them, and from any thread. A file
// takes its name only when it is complete and its digest is the listed one.

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "client/net/session/Handlers.h"
#include "client/net/session/OrvexMono.h"
#include "client/spare/session/FileCheck.h"
#include "engine/core/Reflect.h"
#include "engine/services/WebRequest.h"

namespace halvard {

enum class DownloadResult : int32_t { SUCCESS = 0, PAUSED = 1, FAILED = 2 };
NAMES(DownloadResult, SUCCESS, PAUSED, FAILED)

class OrvexHttpDownloader : public OrvexMono::Listener,
                            public std::enable_shared_from_this<OrvexHttpDownloader> {
public:
    // It stays alive by itself until its FinishedCallback.
    static std::shared_ptr<OrvexHttpDownloader> Create();

    // Begins a run: fetches the list and checks the files in "client_data" below the target path. Then
    // ReadyCallback tells what is missing, or FinishedCallback that nothing is, or that the list is of no
    // use. Refused without a ReadyCallback, and while IsDownloading.
    void GetDownloadList(const std::string& url, const std::string& target_path,
                         const std::string& file_path = {});
    void GetDownloadList(const std::string& host, uint16_t port, bool https, const std::string& target_path,
                         const std::string& file_path = {});

    // Once ready: all that is missing, or only the paths with this beginning, after which it is ready for the
    // rest. If no path begins so, the run has FAILED. A file that fails four times in a row pauses it.
    void StartDownload();
    void StartDownload(const std::string& prefix);
    void ContinueDownload();
    // Pauses while files are being downloaded; at other times the run has FAILED.
    void Stop();

    bool IsDownloading() const;  // a run is under way and not paused
    bool IsPaused() const;
    std::string DownloadPath() const;  // ends in "/"
    // Of this run: the files that have arrived, and all that were missing.
    int32_t CurrentDownloadFileCount() const;
    int32_t TotalDownloadFileCount() const;
    uint64_t CurDownloadFileSize() const;
    uint64_t TotalDownloadFileSize() const;

    Handlers<const std::string&> VerifyCallback;  // the full path of a local file that was digested
    Handlers<int32_t, uint64_t> ReadyCallback;    // how many files and bytes are missing
    // The listed path of the file that is arriving, its bytes so far and in all, and the percentage.
    Handlers<const std::string&, int64_t, int64_t, int32_t> UpdateCallback;
    Handlers<DownloadResult> FinishedCallback;

    void OnUpdate(float seconds) override;
    void OnQuit() override;

private:
    enum class State { None, Start, Ready, Downloading, Paused, Completed };

    struct Amount {
        int32_t count = 0;
        uint64_t size = 0;
    };

    OrvexHttpDownloader() = default;

    void advance(float seconds);
    void takeList(const WebAnswer& answer);
    void takeCheck(FileCheck::Result result);
    void resume();
    void downloadNext();
    void followDownload();
    void reportProgress(uint64_t received);
    void saveCachedList() const;
    void finish(State state, DownloadResult result);
    void listen();
    void deliverEvents();

    mutable std::recursive_mutex lock_;  // guards what follows; never held while a handler is called
    State state_ = State::None;
    bool listening_ = false;
    bool finished_ = false;  // nothing more happens unless the application asks for it
    // Handlers hear of a step after it is complete, so that they find the downloader in order.
    std::vector<std::function<void()>> events_;
    std::string host_url_, target_path_;

    std::optional<WebRequest> request_;  // for the list, or for the first file of download_list_
    std::optional<FileCheck> check_;
    DownloadList cached_list_;
    std::deque<DownloadFileInfo> download_list_;
    size_t wanted_ = 0;  // how many of its first files StartDownload has asked for
    bool partial_downloading_ = false;
    Amount current_, total_;

    uint64_t reported_ = 0;  // bytes of the file that is arriving
    int32_t retry_download_count_ = 0;
    float retry_wait_ = 0;
    float check_time_ = 0, download_time_ = 0;
};

}  // namespace halvard
