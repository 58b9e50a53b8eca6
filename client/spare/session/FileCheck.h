#pragma once

// Finds out which listed files must be downloaded. A cached file that looks unchanged is trusted unread, but
// for a few samples; when one digest disagrees, none is trusted any more.

#include <functional>
#include <optional>
#include <string>
#include <unordered_set>
#include <vector>

#include "client/spare/session/DownloadList.h"
#include "client/spare/session/MD5Async.h"

namespace halvard {

class FileCheck {
public:
    struct Result {
        DownloadList cached;                // what is there and good
        DownloadList missing;               // what must be downloaded
        std::vector<std::string> obsolete;  // full paths of files that are bad or no longer listed
    };

    // The folder ends in "/". `verified` hears the full path of each file that was digested.
    FileCheck(std::string folder, DownloadList listed, DownloadList cached,
              std::function<void(const std::string&)> verified);
    FileCheck(const FileCheck&) = delete;

    // Once per frame, until it gives the result.
    std::optional<Result> Update();

private:
    void digest(const DownloadFileInfo& file);

    const std::string folder_;
    const DownloadList listed_, cached_;
    const std::function<void(const std::string&)> verified_;
    std::unordered_set<std::string> good_;  // paths, as far as is known
    MD5Async md5_;
    bool mismatch_ = false;
    bool sampled_ = false;  // the first pass is over
};

}  // namespace halvard
