/*
 * Brings a folder up to date with a published list. GetDownloadList requests the list, takeList
 * hands it to a FileCheck, and takeCheck deletes what is obsolete and waits in Ready for
 * StartDownload, which fetches the missing files one after another. OnUpdate drives all this:
 * advance moves the state under the lock and puts callbacks into events_, and deliverEvents calls
 * them without it. Methods that hold lock_ call others that take it again, so it has to be
 * recursive.
 */
#include "client/spare/session/OrvexHttpDownloader.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "client/net/protocol/OrvDebug.h"
#include "client/net/session/WebAddress.h"
#include "engine/platform/Files.h"

namespace halvard {
namespace {

constexpr const char* kRootPath = "client_data";
constexpr int32_t kRetryCountMax = 3;

std::string withSlash(const std::string& text) {
    return text.ends_with('/') ? text : text + "/";
}

std::string escapePath(const std::string& path) {
    std::string escaped;
    // Escaping goes name by name, so the slashes between the names stay: "a/b.dat" is built as
    // "/a/b.dat" and loses the first slash again. The path must not be empty, since substr(1)
    // throws on an empty string.
    for (const auto& name : std::filesystem::path(path)) escaped += "/" + escapeForAddress(name.native());
    return escaped.substr(1);
}

std::string getSizeString(uint64_t size) {
    // 1536 bytes are shown as 1.5 K, and from 1048576 bytes on the unit is M.
    return size < 1 << 20 ? formatText("{0:0.###}K", float(size) / (1 << 10))
                          : formatText("{0:0.###}M", float(size) / (1 << 20));
}

uint64_t sizeOfFirst(const std::deque<DownloadFileInfo>& files, size_t count) {
    uint64_t size = 0;
    // The count must not exceed the number of files.
    for (size_t i = 0; i < count; ++i) size += files[i].size;
    return size;
}

bool deleteFile(const std::string& file) {
    std::error_code ignored;  // what stays is in no list, and is replaced when it is needed again
    // False if there was no such file as well as on failure, so takeCheck logs just the files that
    // really went.
    return std::filesystem::remove(file, ignored);
}

DownloadList loadCachedList(const std::string& folder) {
    const std::optional<std::string> text = readFile(folder + kCachedFileName);
    // Without a readable list nothing counts as cached: FileCheck then reports every listed file
    // as missing and none as obsolete.
    if (!text) return {};
    if (std::optional<DownloadList> files = readCachedList(*text)) {
        OrvDebug::LogDebug("[Downloader] Cached list loaded : {0}", files->size());
        return std::move(*files);
    }
    OrvDebug::LogWarning("Downloader.loadCachedList - Failed to load a cached file list.");
    return {};
}

}  // namespace

std::shared_ptr<OrvexHttpDownloader> OrvexHttpDownloader::Create() {
    // The object has to belong to a shared pointer from the start, because listen() calls
    // shared_from_this().
    return std::shared_ptr<OrvexHttpDownloader>(new OrvexHttpDownloader);
}

// The list and the check

void OrvexHttpDownloader::GetDownloadList(const std::string& host, uint16_t port, bool https,
                                          const std::string& target_path, const std::string& file_path) {
    GetDownloadList(webAddress({host, port}, https), target_path, file_path);
}

void OrvexHttpDownloader::GetDownloadList(const std::string& url, const std::string& target_path,
                                          const std::string& file_path) {
    std::lock_guard lock(lock_);
    if (ReadyCallback.empty())
        return OrvDebug::LogError(
            "[CustomMsg] Downloader.GetDownloadList - You must register the ReadyCallback first.");
    // Ready counts as downloading here, so a run that waits for StartDownload has to be stopped
    // before a new list can be asked for. A paused run is simply replaced.
    if (IsDownloading())
        return OrvDebug::LogWarning(
            "The resource file is being downloaded. (Url: {0})\n"
            "Please try again after the download is completed.",
            url);

    state_ = State::Start;
    finished_ = false;
    host_url_ = withSlash(url);
    // The target "save" becomes "save/client_data/". FileCheck and the queries append relative
    // paths to it directly, so the slash at the end is needed.
    target_path_ = withSlash(target_path) + kRootPath + "/";
    current_ = total_ = {};
    listen();

    // host_url_ ends in a slash already, so one at the front of the path is dropped.
    const std::string address = host_url_ + file_path.substr(file_path.starts_with('/') ? 1 : 0);
    OrvDebug::Log("[Downloader] Download from {0}", host_url_);
    OrvDebug::Log("[Downloader] Save to {0}", target_path_);
    OrvDebug::Log("[Downloader] Getting list file from {0}", address);
    request_.emplace(patientQuery(address));
}

void OrvexHttpDownloader::takeList(const WebAnswer& answer) {
    if (!answer.ok()) {
        OrvDebug::LogError("[CustomMsg] [Downloader] Exception error: {0}", answer.error);
        // The state is still Start here, so Stop() ends the run with FAILED and not with a pause.
        return Stop();
    }
    PublishedList list = readPublishedList(answer.body);
    if (!list.error.empty()) {
        OrvDebug::LogError("[CustomMsg] Failure in Downloader.downloadDataCompleteCb: {0}", list.error);
        return Stop();
    }
    if (list.files.empty()) {
        OrvDebug::LogWarning("Invalid list data. List count is 0.");
        return Stop();
    }
    // A list may name another host for its files; the list itself is not asked for again.
    if (!list.url.empty()) {
        host_url_ = withSlash(list.url);
        OrvDebug::Log("[Downloader] Redirect Url: {0}", host_url_);
    }
    check_time_ = 0;
    // The state stays Start during the check. The verified paths become events because a handler
    // that called Stop() at once would destroy the check in the middle of its own Update.
    check_.emplace(
        target_path_, std::move(list.files), loadCachedList(target_path_),
        [this](const std::string& path) { events_.push_back([this, path] { VerifyCallback(path); }); });
}

void OrvexHttpDownloader::takeCheck(FileCheck::Result result) {
    check_.reset();
    OrvDebug::Log("[Downloader] Took {0:F2}s to check local files.", check_time_);
    cached_list_ = std::move(result.cached);
    download_list_.assign(result.missing.begin(), result.missing.end());
    // This covers all missing files, even if StartDownload later picks just some of them by
    // prefix.
    total_ = {int32_t(download_list_.size()), sizeOfFirst(download_list_, download_list_.size())};

    if (!result.obsolete.empty())
        OrvDebug::Log("[Downloader] Try to delete {0} local files.", result.obsolete.size());
    for (const std::string& file : result.obsolete)
        if (deleteFile(file))
            OrvDebug::LogDebug("'{0}' file deleted.\npath: {1}", file.substr(file.rfind('/') + 1), file);

    if (download_list_.empty()) {
        // The list is saved even though nothing was fetched: entries may have been dropped, and
        // its new time is what FileCheck compares the files with in the next run. ReadyCallback is
        // not called in this case.
        saveCachedList();
        OrvDebug::Log("[Downloader] All resources are up to date.");
        return finish(State::Completed, DownloadResult::SUCCESS);
    }
    state_ = State::Ready;
    events_.push_back([this, total = total_] {
        // A handler before may have stopped the run.
        if (std::lock_guard lock(lock_); state_ != State::Ready) return;
        OrvDebug::Log("[Downloader] Ready to download.");
        ReadyCallback(total.count, total.size);
    });
}

// The files

void OrvexHttpDownloader::StartDownload() {
    StartDownload("");
}

void OrvexHttpDownloader::StartDownload(const std::string& prefix) {
    std::lock_guard lock(lock_);
    if (state_ != State::Ready)
        return OrvDebug::LogWarning(
            "Downloader.StartDownload - You must call GetDownloadList() first or wait until ready to "
            "download.");

    // The wanted files move to the front and keep their order, so the download can work on front()
    // and count wanted_ down. With the prefix "a/", the files a/1, b/1, a/2 become a/1, a/2, b/1,
    // and wanted_ is 2. An empty prefix matches every path.
    const auto others =
        std::stable_partition(download_list_.begin(), download_list_.end(),
                              [&](const DownloadFileInfo& file) { return file.path.starts_with(prefix); });
    wanted_ = size_t(others - download_list_.begin());
    if (wanted_ == 0) {
        OrvDebug::Log("[Downloader] There's no '{0}' file to download.", prefix);
        // The state is Ready, so a prefix that matches nothing ends the whole run with FAILED, and
        // a new list is needed.
        return Stop();
    }
    OrvDebug::Log("[Downloader] Ready to download {0} file(s) ({1})", wanted_,
                  getSizeString(sizeOfFirst(download_list_, wanted_)));
    partial_downloading_ = !prefix.empty();
    resume();
}

void OrvexHttpDownloader::ContinueDownload() {
    std::lock_guard lock(lock_);
    // wanted_ and the order of the files have outlasted the pause. The file that was interrupted
    // is fetched again from its beginning.
    if (state_ == State::Paused) resume();
}

void OrvexHttpDownloader::resume() {
    state_ = State::Downloading;
    finished_ = false;
    retry_download_count_ = 0;
    // The last finish may have ended the frame updates, and without them the new request would not
    // be followed.
    listen();
    downloadNext();
}

void OrvexHttpDownloader::downloadNext() {
    if (wanted_ == 0) {
        saveCachedList();
        OrvDebug::Log("[Downloader] Took {0:F2}s for downloading all files.", download_time_);
        OrvDebug::Log(partial_downloading_ ? "[Downloader] Partial downloading completed."
                                           : "[Downloader] Download completed.");
        // After a partial download the other files are still queued, so the state goes back to
        // Ready and StartDownload can be called with another prefix.
        return finish(download_list_.empty() ? State::Completed : State::Ready, DownloadResult::SUCCESS);
    }
    const DownloadFileInfo& file = download_list_.front();
    WebQuery query = patientQuery(host_url_ + escapePath(file.path));
    query.file = target_path_ + file.path;
    query.hash = Hash128::parse(file.hash);
    query.digest = Digest::Md5;
    query.fileLimit = file.size;
    // A file that lies in the folder but was not in the cached list is not among the obsolete
    // ones, so it is removed here.
    deleteFile(query.file);
    OrvDebug::LogDebug("Download a file - {0}\nSave to {1}\n", query.address, query.file);
    reported_ = 0;
    request_.emplace(std::move(query));
}

void OrvexHttpDownloader::followDownload() {
    const DownloadFileInfo& file = download_list_.front();
    if (!request_->done()) {
        // The end is told only once the file has passed, and an error page may be of any length.
        const uint64_t received = request_->received();
        // For a file of 1000 bytes, 400 received in two frames running are reported once, and 1000
        // are held back until the request has succeeded.
        if (received < file.size && received > std::exchange(reported_, received)) reportProgress(received);
        return;
    }
    // The request leaves the member first, because Stop() and downloadNext() below reset or
    // replace it. An empty request_ also tells advance to count down the wait before a retry.
    const WebRequest request = *std::exchange(request_, std::nullopt);
    if (!request.answer().ok()) {
        OrvDebug::LogError("[CustomMsg] [Downloader] Exception error: {0}", request.answer().error);
        if (retry_download_count_ == kRetryCountMax) return Stop();
        // The waits are 2, 4 and 8 seconds, so a file gets four attempts in all. After the last
        // one the run is paused, and ContinueDownload starts the count afresh.
        retry_wait_ = float(1 << ++retry_download_count_);
        return;
    }
    // This must come before pop_front, since reportProgress takes the file from the front of the
    // queue. The reference used in the next lines ends there too.
    reportProgress(file.size);
    retry_download_count_ = 0;
    ++current_.count;
    current_.size += file.size;
    cached_list_.push_back(file);
    download_list_.pop_front();
    --wanted_;
    downloadNext();
}

void OrvexHttpDownloader::reportProgress(uint64_t received) {
    // The event keeps its own copy of the file, which may have left the queue by the time the
    // handlers run.
    events_.push_back([this, file = download_list_.front(), received] {
        // 400 of 1000 bytes give 40. An empty file counts as complete, which also avoids a
        // division by zero.
        const auto percentage = int32_t(file.size == 0 ? 100 : received * 100 / file.size);
        UpdateCallback(file.path, int64_t(received), file.size, percentage);
    });
}

void OrvexHttpDownloader::saveCachedList() const {
    // It is written after the files it names, so a file with a later time has been touched since,
    // and FileCheck will read it.
    writeFile(target_path_ + kCachedFileName, writeCachedList(cached_list_));
    OrvDebug::LogDebug("[Downloader] Updates cached list : {0}", cached_list_.size());
}

// The run

void OrvexHttpDownloader::Stop() {
    std::lock_guard lock(lock_);
    // A running download can be continued, so it is paused. Start, Ready and Paused end in None,
    // which means that a second Stop() gives up a paused run. In None and Completed there is
    // nothing to end, and no callback follows.
    if (state_ == State::Downloading) {
        saveCachedList();  // the application may never continue
        OrvDebug::Log("[Downloader] Paused.");
        finish(State::Paused, DownloadResult::PAUSED);
    } else if (state_ != State::None && state_ != State::Completed) {
        OrvDebug::Log("[Downloader] Stopped.");
        finish(State::None, DownloadResult::FAILED);
    }
}

void OrvexHttpDownloader::finish(State state, DownloadResult result) {
    state_ = state;
    finished_ = true;
    request_.reset();
    check_.reset();
    // A paused or partly finished run may have left the frame updates already, yet the event below
    // needs one more to be delivered.
    listen();
    events_.push_back([this, result] {
        OrvDebug::Log("[Downloader] Finished.");
        FinishedCallback(result);
    });
}

void OrvexHttpDownloader::listen() {
    // The exchange adds the object once, however often this is called.
    if (!std::exchange(listening_, true)) OrvexMono::add(shared_from_this());
}

void OrvexHttpDownloader::OnUpdate(float seconds) {
    advance(seconds);
    deliverEvents();
}

void OrvexHttpDownloader::advance(float seconds) {
    std::lock_guard lock(lock_);
    // This is tested before the state, which is still Start while the check runs but has no
    // request any more.
    if (check_) {
        check_time_ += seconds;
        if (std::optional<FileCheck::Result> result = check_->Update()) takeCheck(std::move(*result));
    } else if (state_ == State::Start) {
        // The answer is taken out of request_ first and lives until takeList returns, even if a
        // failure in there resets the member.
        if (request_->done()) takeList(std::exchange(request_, std::nullopt)->answer());
    } else if (state_ == State::Downloading) {
        download_time_ += seconds;
        if (request_)
            followDownload();
        else if ((retry_wait_ -= seconds) <= 0)
            downloadNext();
    }
}

void OrvexHttpDownloader::OnQuit() {
    // Stop() saves the list of a running download, and its last event is delivered right away
    // because no further frame may come.
    Stop();
    deliverEvents();
}

void OrvexHttpDownloader::deliverEvents() {
    std::unique_lock lock(lock_);
    // The events are taken out under the lock and called without it, so handlers can call any
    // method and other threads are not held up. What a handler adds waits for the next delivery.
    const auto events = std::exchange(events_, {});
    lock.unlock();
    for (const auto& event : events) event();
    lock.lock();
    // A handler may have started a new run, which clears finished_, or added events; in both cases
    // the updates must go on.
    if (finished_ && events_.empty() && std::exchange(listening_, false)) OrvexMono::remove(this);
}

// Queries

bool OrvexHttpDownloader::IsDownloading() const {
    std::lock_guard lock(lock_);
    return state_ == State::Start || state_ == State::Ready || state_ == State::Downloading;
}

bool OrvexHttpDownloader::IsPaused() const {
    std::lock_guard lock(lock_);
    return state_ == State::Paused;
}

std::string OrvexHttpDownloader::DownloadPath() const {
    std::lock_guard lock(lock_);
    return target_path_;
}

int32_t OrvexHttpDownloader::CurrentDownloadFileCount() const {
    std::lock_guard lock(lock_);
    return current_.count;
}

int32_t OrvexHttpDownloader::TotalDownloadFileCount() const {
    std::lock_guard lock(lock_);
    return total_.count;
}

uint64_t OrvexHttpDownloader::CurDownloadFileSize() const {
    std::lock_guard lock(lock_);
    // Counts whole files only. The bytes of the file under way are told by UpdateCallback.
    return current_.size;
}

uint64_t OrvexHttpDownloader::TotalDownloadFileSize() const {
    std::lock_guard lock(lock_);
    return total_.size;
}

}  // namespace halvard
