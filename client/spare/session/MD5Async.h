#pragma once

// Compares files with their listed digests, a little in each frame.

#include <deque>
#include <functional>
#include <optional>
#include <string>

#include "client/spare/session/DownloadList.h"
#include "engine/data/Hash.h"

namespace halvard {

class MD5Async {
public:
    static constexpr size_t kBlockSize = 1 << 20;  // also the length of a file's front
    static constexpr size_t kSleepCountMax = 5;    // blocks in a frame, of all files together

    using OnResult = std::function<void(const std::string& path, const DownloadFileInfo& file, bool match)>;

    // Reports once, from a later Update, in the order of asking. A file that cannot be read does not match.
    void Compute(std::string path, DownloadFileInfo file, OnResult on_result);
    void Update();  // once per frame
    bool done() const { return jobs_.empty(); }

private:
    struct Job {
        std::string path;
        DownloadFileInfo file;
        OnResult on_result;
    };

    std::optional<bool> digestBlock(const Job& job, size_t& work);

    std::deque<Job> jobs_;
    // Of the first job
    std::optional<Hasher> hasher_;
    uint64_t offset_ = 0;
};

}  // namespace halvard
