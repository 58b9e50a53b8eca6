#pragma once

// The downloader's lists of files: the one that a server publishes, and the one of what is on the device.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace halvard {

struct DownloadFileInfo {
    std::string path;        // below the download folder and the download address
    uint32_t size = 0;       // bytes
    std::string hash;        // MD5, in lower-case hexadecimal digits
    std::string hash_front;  // the same of the first MiB; may be empty

    bool operator==(const DownloadFileInfo&) const = default;
};
using DownloadList = std::vector<DownloadFileInfo>;

// The list of what is on the device lies in the download folder itself.
constexpr const char* kCachedFileName = "cached_files";

// Whether a name that a server sent is that of a file, and one below the folder that it is added to.
bool namesInnerFile(std::string_view path);

struct PublishedList {
    std::string url;     // where the files are, if not beside the list
    DownloadList files;  // of several with one path, the first
    std::string error;   // one entry without a safe path, a size or a digest spoils the whole list
};
PublishedList readPublishedList(std::string_view json);

std::string writeCachedList(const DownloadList& files);
std::optional<DownloadList> readCachedList(std::string_view json);  // nothing if it is damaged

}  // namespace halvard
