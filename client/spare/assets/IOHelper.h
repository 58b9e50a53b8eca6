#pragma once

// Content folders on disk. Any file or folder may have a companion, named like it with ".meta" behind, that
// goes with it; listings show no companions and nothing of version control.

#include <string>
#include <string_view>
#include <vector>

namespace halvard::IOHelper {

using Paths = std::vector<std::string>;

// Empty for a folder that does not exist. An extension is given with its dot.
Paths GetDirectoryNames(const std::string& path);
inline Paths GetCategoryNames(const std::string& path) {
    return GetDirectoryNames(path);
}
Paths FindFileNamesWithExtension(const std::string& path, std::string_view extension);  // without it
Paths FindFilePathWithExtension(const std::string& path, std::string_view extension);

// The same with all folders below; sorted.
Paths FindAllFilesWithExtension(const std::string& path, std::string_view extension);
// Files of this name with any extension.
Paths FindFiles(const std::string& path, std::string_view matchName);  // only their names
Paths FindFilePath(const std::string& path, std::string_view matchName);

void DeleteFile(const std::string& filePath);
void DeleteAllFiles(const std::string& directoryPath);  // the folders stay
void DeleteDirectory(const std::string& path);
// Within one folder. If it fails, or there is a folder of the new name, everything stays as it was.
void RenameDirectory(const std::string& path, const std::string& sourceName, const std::string& targetName);
// Raises an error if there is no such folder, or a file of it exists in the target.
void CopyDirectory(const std::string& source, const std::string& target, bool withSubFolders);

std::string_view GetParentPath(std::string_view path);  // empty without a "/"
std::string GetLastDirectoryName(const std::string& path);
std::string_view ConvertRelativePath(std::string_view absolutePath);  // from "Assets" on; else empty

}  // namespace halvard::IOHelper
