/*
 * Reads and writes the two JSON lists of files. Both readers go through readFiles with their own
 * key names, and it notes faults in the JsonReader rather than returning them. The callers then
 * ask the reader: a published list hands the error on beside its files, while a cached list with
 * an error becomes nothing.
 */
#include "client/spare/session/DownloadList.h"

#include <filesystem>
#include <unordered_set>

#include "engine/data/Hash.h"
#include "engine/data/Json.h"
#include "engine/platform/Files.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

template <class T>
bool readMember(JsonReader& in, std::string_view name, T& value) {
    // A missing member leaves the value as it was. A null is still read, but counts as absent too.
    if (!in.enter(name)) return false;
    const bool present = !in.isNull();
    readJson(in, value);
    in.leave();
    return present;
}

// The two lists differ only in their keys.
struct Keys {
    const char *list, *hash, *front;
};

DownloadList readFiles(JsonReader& in, const Keys& keys) {
    if (!in.enter(keys.list)) {
        in.fail("there is no list of files");
        return {};
    }
    DownloadList files;
    std::unordered_set<std::string> paths;
    for (bool more = in.firstItem(); more; more = in.next()) {
        DownloadFileInfo file;
        readMember(in, "path", file.path);
        if (!readMember(in, "size", file.size)) in.fail("a size is expected");
        readMember(in, keys.hash, file.hash);
        readMember(in, keys.front, file.hash_front);

        // The normal form makes "a/./b" and "a/b" one path, so the second is dropped as a
        // duplicate. It also shows whether the first folder or file is the device's own list,
        // which a download must not overwrite.
        const std::string place = std::filesystem::path(file.path).lexically_normal();
        if (!namesInnerFile(file.path) || place.substr(0, place.find('/')) == kCachedFileName)
            in.fail("the path is not allowed");
        if (!Hash128::parse(file.hash)) in.fail("an MD5 digest is expected");
        if (paths.insert(place).second) files.push_back(std::move(file));
    }
    in.leave();
    return files;
}

}  // namespace

bool namesInnerFile(std::string_view path) {
    // Without a slash, rfind gives npos, and adding 1 wraps to 0, so the whole path is the name.
    // "a/" leaves an empty name and is refused.
    const std::string_view name = path.substr(path.rfind('/') + 1);
    return isInnerPath(path) && !name.empty() && name != "." && path.find('\0') == path.npos;
}

PublishedList readPublishedList(std::string_view json) {
    JsonReader in(json);
    PublishedList list;
    readMember(in, "url", list.url);
    list.files = readFiles(in, {.list = "data", .hash = "md5", .front = "md5_front"});
    // Files may be filled even when this is set, so look at the error first.
    list.error = in.error();
    return list;
}

std::string writeCachedList(const DownloadList& files) {
    std::string text = R"({ "list": [ )";
    for (const DownloadFileInfo& file : files) {
        if (&file != &files.front()) text += ", ";
        text += formatText(R"({{ "path":{0}, "size":{1}, )", toJson(file.path), file.size);
        // Left out when empty; readFiles then leaves it empty again, so the entry comes back
        // equal.
        if (!file.hash_front.empty()) text += formatText(R"("front":{0}, )", toJson(file.hash_front));
        text += formatText(R"("hash":{0} }})", toJson(file.hash));
    }
    return text + " ] }";
}

std::optional<DownloadList> readCachedList(std::string_view json) {
    JsonReader in(json);
    DownloadList files = readFiles(in, {.list = "list", .hash = "hash", .front = "front"});
    // An empty list is a valid result and differs from nothing.
    return in.error().empty() ? std::optional(std::move(files)) : std::nullopt;
}

}  // namespace halvard
