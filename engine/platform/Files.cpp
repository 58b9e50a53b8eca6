/*
 * Reads files whole or in part, and writes them by way of a temporary file next to the target.
 * FileWriter opens that file, write() fills it, and commit() syncs it and renames it over the
 * target; without a commit the destructor deletes it. The temporary name carries the process
 * number, by which removeUnfinishedFiles() recognizes what ended processes left behind.
 */
#include "engine/platform/Files.h"

#include <fcntl.h>
#include <signal.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <charconv>
#include <cstring>
#include <filesystem>
#include <fstream>

#include "engine/core/Log.h"

namespace halvard {
namespace {

// Among all files being written now, also by other processes.
std::string uniqueName() {
    static std::atomic<int> count;
    return std::to_string(getpid()) + "-" + std::to_string(++count);
}

// Whether the file's writer has ended. Another process with this one's number was before it.
bool isAbandoned(std::string_view file) {
    const size_t mark = file.rfind(FileWriter::unfinished);
    if (mark == file.npos) return false;
    file.remove_prefix(mark + FileWriter::unfinished.size());
    pid_t writer = 0;
    // Parsing stops at the second dash: "save.unfinished-812-3" gives 812. Without a number the
    // writer stays 0 and the file counts as abandoned.
    std::from_chars(file.data(), file.data() + file.size(), writer);
    // Signal 0 only asks whether the process exists. Errors other than ESRCH, such as a lack of
    // permission, mean that it may still run, so its file stays.
    return writer <= 0 || writer == getpid() || (kill(writer, 0) != 0 && errno == ESRCH);
}

}  // namespace

std::optional<std::string> readFile(const std::string& file) {
    std::error_code error;
    const auto size = std::filesystem::file_size(file, error);
    return error ? std::nullopt : readFile(file, 0, size);
}

std::optional<std::string> readFile(const std::string& file, uint64_t offset, size_t size) {
    std::ifstream in(file, std::ios::binary);
    std::string bytes(size, '\0');
    in.seekg(std::streamoff(offset));
    in.read(bytes.data(), std::streamsize(size));
    // A read that comes up short sets the stream's fail state, so a part reaching past the end
    // gives nothing instead of fewer bytes.
    return in ? std::optional(std::move(bytes)) : std::nullopt;
}

bool isInnerPath(std::string_view path) {
    const std::filesystem::path parts(path);
    // Compares whole parts: "a..b" passes, while "a/../b" is refused even though it would stay
    // inside.
    return !path.empty() && parts.is_relative() && std::find(parts.begin(), parts.end(), "..") == parts.end();
}

bool writeFile(const std::string& file, std::string_view bytes) {
    FileWriter writer(file);
    if (writer.write(bytes) && writer.commit()) return true;
    logError(writer.error());
    return false;
}

void removeUnfinishedFiles(const std::string& folder) {
    namespace fs = std::filesystem;
    std::error_code error;
    for (fs::recursive_directory_iterator entry(folder, error), end; !error && entry != end;
         entry.increment(error))
        if (std::error_code ignored; isAbandoned(entry->path().filename().native()))
            fs::remove(entry->path(), ignored);
}

FileWriter::FileWriter(std::string file)
    : file_(std::move(file)), unfinished_(file_ + std::string(unfinished) + uniqueName()) {
    std::error_code ignored;  // open tells it too
    std::filesystem::create_directories(std::filesystem::path(file_).parent_path(), ignored);
    descriptor_ = open(unfinished_.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0666);
    if (descriptor_ < 0) fail("create");
}

FileWriter::~FileWriter() {
    // Negative after a commit or a failed open; either way there is no temporary file to delete.
    if (descriptor_ < 0) return;
    close(descriptor_);
    unlink(unfinished_.c_str());
}

bool FileWriter::write(std::string_view bytes) {
    while (error_.empty() && !bytes.empty()) {
        // The system may take fewer bytes than offered, so the loop goes on with the rest; a call
        // interrupted by a signal is repeated.
        const ssize_t written = ::write(descriptor_, bytes.data(), bytes.size());
        if (written >= 0)
            bytes.remove_prefix(size_t(written));
        else if (errno != EINTR)
            fail("write");
    }
    return error_.empty();
}

bool FileWriter::commit() {
    if (!error_.empty()) return false;
    // Must come before the rename, or a power cut could leave the final name on a file whose bytes
    // never reached the disk.
    if (fsync(descriptor_) != 0) return fail("write");
    if (rename(unfinished_.c_str(), file_.c_str()) != 0) return fail("replace");
    close(descriptor_);
    descriptor_ = -1;
    return true;
}

bool FileWriter::fail(const char* action) {
    error_ = std::string("cannot ") + action + " " + file_ + ": " + std::strerror(errno);
    return false;
}

}  // namespace halvard
