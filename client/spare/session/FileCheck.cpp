/*
 * Sorts the listed and the cached files into what stays, what must be fetched and what can go. The
 * constructor compares hashes and sizes and queues the first digests. Update works them off frame
 * by frame, queues a second pass over the good files if a digest failed, and builds the result
 * once no job is left. Both passes share good_, which is filled in the constructor and from then
 * on only loses paths.
 */
#include "client/spare/session/FileCheck.h"

#include <algorithm>
#include <filesystem>
#include <set>
#include <unordered_map>
#include <utility>

#include "client/net/protocol/OrvDebug.h"
#include "engine/services/Random.h"

namespace halvard {

namespace fs = std::filesystem;

// A tenth of the indices, but at least one and at most ten.
static std::set<size_t> drawSamples(size_t count) {
    // 35 files give 3 samples and 250 give 10. An index drawn twice leaves the set as it was, so
    // the loop draws again.
    std::set<size_t> samples;
    while (count > 0 && samples.size() < std::clamp<size_t>(count / 10, 1, 10))
        samples.insert(size_t(randomInt(0, int32_t(count))));
    return samples;
}

FileCheck::FileCheck(std::string folder, DownloadList listed, DownloadList cached,
                     std::function<void(const std::string&)> verified)
    : folder_(std::move(folder)),
      listed_(std::move(listed)),
      cached_(std::move(cached)),
      verified_(std::move(verified)) {
    std::unordered_map<std::string_view, const DownloadFileInfo*> byPath;
    // The keys are views into listed_, which is const and outlives the map. Of several entries
    // with one path, the first counts.
    for (const DownloadFileInfo& file : listed_) byPath.emplace(file.path, &file);

    std::error_code error;  // a missing file has no size that a list could name, and the earliest time
    const fs::file_time_type cacheTime = fs::last_write_time(folder_ + kCachedFileName, error);
    const std::set<size_t> samples = drawSamples(cached_.size());
    OrvDebug::LogDebug("[Downloader] {0} files are randomly selected for check.", samples.size());
    for (size_t i = 0; i < cached_.size(); ++i) {
        const auto found = byPath.find(cached_[i].path);
        if (found == byPath.end()) continue;
        const DownloadFileInfo& file = *found->second;
        const fs::path local = folder_ + file.path;
        if (file.hash != cached_[i].hash || fs::file_size(local, error) != file.size) {
            OrvDebug::LogDebug("'{0}' file has been changed or deleted.", file.path);
            continue;
        }

        // Good until a digest says otherwise, so a file that is not digested at all stays good.
        good_.insert(file.path);
        const bool alwaysChecked = local.filename().native().starts_with('_');
        // A file written after the cached list was saved may have changed since then, so it is
        // read as well.
        if (samples.contains(i) || alwaysChecked || fs::last_write_time(local, error) > cacheTime)
            digest(file);
    }
}

void FileCheck::digest(const DownloadFileInfo& file) {
    md5_.Compute(folder_ + file.path, file,
                 [this](const std::string& path, const DownloadFileInfo& digested, bool match) {
                     verified_(path);
                     if (match) return;
                     good_.erase(digested.path);
                     mismatch_ = true;
                 });
}

std::optional<FileCheck::Result> FileCheck::Update() {
    md5_.Update();
    // The exchange lets this block run once, so a mismatch in the second pass starts no third.
    // Jobs queued here make done() false again and hold the result back; if no good file is left,
    // it follows at once.
    if (md5_.done() && !std::exchange(sampled_, true)) {
        OrvDebug::LogDebug("[Downloader] Random validation has {0}", mismatch_ ? "failed" : "succeeded");
        if (mismatch_)
            for (const DownloadFileInfo& file : listed_)
                if (good_.contains(file.path)) digest(file);
    }
    if (!md5_.done()) return std::nullopt;

    Result result;
    // With a, b and c cached, b, c and d listed, and a new hash for c, b stays, a and c are
    // obsolete, and c and d are missing.
    for (const DownloadFileInfo& file : cached_)
        good_.contains(file.path) ? result.cached.push_back(file)
                                  : result.obsolete.push_back(folder_ + file.path);
    for (const DownloadFileInfo& file : listed_)
        if (!good_.contains(file.path)) result.missing.push_back(file);
    return result;
}

}  // namespace halvard
