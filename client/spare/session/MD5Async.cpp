/*
 * Digests queued files block by block, so that a large one is spread over several frames. Compute
 * only queues a job; Update works on the first one until the frame's budget is spent or the queue
 * is empty. Between frames, offset_ and hasher_ keep the state of a half-read file.
 */
#include "client/spare/session/MD5Async.h"

#include <algorithm>
#include <filesystem>

#include "client/net/protocol/OrvDebug.h"
#include "engine/platform/Files.h"

namespace halvard {

// Opening a file takes about as long as digesting this many bytes.
constexpr size_t kOpeningWork = 16 << 10;

void MD5Async::Compute(std::string path, DownloadFileInfo file, OnResult on_result) {
    jobs_.push_back({std::move(path), std::move(file), std::move(on_result)});
}

void MD5Async::Update() {
    // A block is charged with at least 16 KiB, even if the file cannot be opened, so the 5 MiB of
    // a frame are used up after 320 small files.
    for (size_t work = 0; work < kSleepCountMax * kBlockSize && !jobs_.empty();) {
        const std::optional<bool> match = digestBlock(jobs_.front(), work);
        if (!match) continue;
        // The job leaves the queue before its handler runs, so the handler may queue more, and
        // done() no longer counts this one.
        const Job job = std::move(jobs_.front());
        jobs_.pop_front();
        offset_ = 0;
        job.on_result(job.path, job.file, *match);
    }
}

// Whether the file matches, once that is known.
std::optional<bool> MD5Async::digestBlock(const Job& job, size_t& work) {
    std::error_code error;
    const uint64_t size = std::filesystem::file_size(job.path, error);
    std::optional<std::string> block;
    // The size is asked anew for each block. A file that has shrunk below offset_ must not get to
    // the subtraction, which would wrap around.
    if (!error && offset_ <= size)
        block = readFile(job.path, offset_, std::min<uint64_t>(size - offset_, kBlockSize));
    work += std::max(block ? block->size() : 0, kOpeningWork);
    if (!block) {
        OrvDebug::LogWarning("MD5Async.Compute - Can't find a file.\npath: {0}", job.path);
        return false;
    }

    // A wrong front settles a large file after one block. An empty file has no front to compare
    // and goes straight to the full digest.
    if (offset_ == 0) {
        const std::string& front = job.file.hash_front;
        if (size > 0 && !front.empty() && Hash128::of(*block, Digest::Md5).text() != front) return false;
        hasher_.emplace(Digest::Md5);
    }
    hasher_->add(*block);
    offset_ += block->size();
    if (offset_ < size) return std::nullopt;
    return hasher_->finish().text() == job.file.hash;
}

}  // namespace halvard
