/*
 * Lists, deletes, renames and copies files and folders through std::filesystem. The listings share
 * one loop, list, which takes the kind of iterator and a test for each entry; listTree adds the
 * rules for searches through all levels. DeleteFile and DeleteDirectory check their argument and
 * then share deleteWithCompanion. Most failures are logged or give an empty result, but
 * CopyDirectory throws.
 */
#include "client/spare/assets/IOHelper.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "client/base/Logger.h"

namespace halvard {

namespace fs = std::filesystem;

namespace {

constexpr const char* companion = ".meta";

// A folder that cannot be opened sets the error before the first round, so the result is empty. An
// error on the way ends the loop and keeps what was found so far. The order is the one the file
// system gives.
template <class Iterator, class Matches>
IOHelper::Paths list(const std::string& folder, Matches matches) {
    IOHelper::Paths found;
    std::error_code error;
    for (Iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
        if (matches(*entry)) found.push_back(entry->path());
    return found;
}

// The ".svn" test looks at the whole path, so files at any depth below such a folder drop out,
// while the caller's test sees the bare file name.
template <class Matches>
IOHelper::Paths listTree(const std::string& folder, Matches matches) {
    return list<fs::recursive_directory_iterator>(folder, [&](const fs::directory_entry& entry) {
        const std::string& path = entry.path().native();
        return entry.is_regular_file() && !path.ends_with(companion) && path.find(".svn") == path.npos &&
               matches(entry.path().filename().native());
    });
}

IOHelper::Paths withoutFolders(IOHelper::Paths paths) {
    for (std::string& path : paths) path = fs::path(path).filename();
    return paths;
}

// The companion goes only after its owner is gone, so a failed deletion leaves the pair together.
// Its own error is dropped, since many entries have no companion.
void deleteWithCompanion(const std::string& path) {
    std::error_code error;
    fs::remove_all(path, error);
    if (error) return Logger::Error("[IOHelper] cannot delete " + path + ": " + error.message());
    fs::remove(path + companion, error);
}

}  // namespace

IOHelper::Paths IOHelper::GetDirectoryNames(const std::string& path) {
    return withoutFolders(list<fs::directory_iterator>(
        path, [](auto& entry) { return entry.is_directory() && entry.path().filename() != ".svn"; }));
}

IOHelper::Paths IOHelper::FindFilePathWithExtension(const std::string& path, std::string_view extension) {
    return list<fs::directory_iterator>(path, [&](const fs::directory_entry& entry) {
        // Compares the last extension as a whole: ".json" takes "a.json" but neither "a.json.bak"
        // nor the companion "a.json.meta".
        return entry.is_regular_file() && entry.path().extension() == extension;
    });
}

IOHelper::Paths IOHelper::FindFileNamesWithExtension(const std::string& path, std::string_view extension) {
    Paths names = FindFilePathWithExtension(path, extension);
    // Only the last extension is cut: "a.b.json" becomes "a.b".
    for (std::string& name : names) name = fs::path(name).stem();
    return names;
}

IOHelper::Paths IOHelper::FindAllFilesWithExtension(const std::string& path, std::string_view extension) {
    if (!fs::is_directory(path))
        Logger::Warning("[IOHelper::FindAllFilesWithExtension] Directory to try to search is not found.");
    // Tests the end of the name, so an extension of several parts such as ".tar.gz" works here,
    // and an empty one matches every file, which DeleteAllFiles relies on.
    Paths paths = listTree(path, [&](const std::string& name) { return name.ends_with(extension); });
    std::ranges::sort(paths);
    return paths;
}

IOHelper::Paths IOHelper::FindFilePath(const std::string& path, std::string_view matchName) {
    // The dot keeps longer names out: "hero" finds "hero.png" and "hero.a.png", but not
    // "hero2.png" or a file named just "hero".
    const std::string start = std::string(matchName) + ".";
    return listTree(path, [&](const std::string& name) { return name.starts_with(start); });
}

IOHelper::Paths IOHelper::FindFiles(const std::string& path, std::string_view matchName) {
    return withoutFolders(FindFilePath(path, matchName));
}

void IOHelper::DeleteFile(const std::string& filePath) {
    if (filePath.empty()) return Logger::Error("[IOHelper::DeleteFile] filePath is null or empty.");
    if (!fs::is_regular_file(filePath))
        return Logger::Warning("[IOHelper::DeleteFile] File is not found(" + filePath + ")");
    deleteWithCompanion(filePath);
}

void IOHelper::DeleteAllFiles(const std::string& directoryPath) {
    if (directoryPath.empty()) return Logger::Error("[IOHelper::DeleteFile] directoryPath is null or empty.");
    if (!fs::is_directory(directoryPath))
        return Logger::Warning("[IOHelper::DeleteFile] Directory is not found(" + directoryPath + ")");
    // The list is complete before the first deletion, so the folder is not changed while it is
    // being walked. Companions are not in the list; they go along with their files.
    for (const std::string& file : FindAllFilesWithExtension(directoryPath, "")) DeleteFile(file);
}

void IOHelper::DeleteDirectory(const std::string& path) {
    if (!fs::is_directory(path))
        return Logger::Warning("[IOHelper::DeleteDirectory] Directory is not found(" + path + ")");
    deleteWithCompanion(path);
}

void IOHelper::RenameDirectory(const std::string& path, const std::string& sourceName,
                               const std::string& targetName) {
    const fs::path source = path + "/" + sourceName, target = path + "/" + targetName;
    if (!fs::is_directory(source)) return;
    // Needed before the rename, because on POSIX systems a folder can be renamed over an existing
    // empty one without an error.
    if (fs::exists(target))
        return Logger::Error("Failed to delete directory because destination directory has been existed.");
    std::error_code error;
    fs::rename(source, target, error);
    if (error) Logger::Error("[IOHelper::RenameDirectory] " + source.native() + ": " + error.message());
}

void IOHelper::CopyDirectory(const std::string& source, const std::string& target, bool withSubFolders) {
    if (!fs::is_directory(source))
        throw std::runtime_error("Source directory does not exist or could not be found: " + source);
    fs::create_directories(target);
    // Without the recursive option only the files directly in the folder are copied. A file that
    // already exists in the target throws, and those copied before it stay there.
    fs::copy(source, target, withSubFolders ? fs::copy_options::recursive : fs::copy_options::none);
}

// The result is a view into the argument and is valid only as long as that text. "a/b/c.png" gives
// "a/b".
std::string_view IOHelper::GetParentPath(std::string_view path) {
    const size_t end = path.rfind('/');
    return end == path.npos ? std::string_view() : path.substr(0, end);
}

std::string IOHelper::GetLastDirectoryName(const std::string& path) {
    // A path that is not an existing folder is taken for a file, so both "x/units" as a folder and
    // "x/units/a.png" give "units".
    return (fs::is_directory(path) ? fs::path(path) : fs::path(path).parent_path()).stem();
}

// Cuts at the first "Assets" found: "/work/Assets/ui/a.png" gives "Assets/ui/a.png". This too is a
// view into the argument.
std::string_view IOHelper::ConvertRelativePath(std::string_view absolutePath) {
    const size_t begin = absolutePath.find("Assets");
    return begin == absolutePath.npos ? std::string_view() : absolutePath.substr(begin);
}

}  // namespace halvard
