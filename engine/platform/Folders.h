#pragma once

// Where the client's files are. Folders are given without a "/" at the end.

#include <string>

namespace halvard {

// The one writable folder: preferences, downloads, movies and logs.
const std::string& dataFolder();
// Read-only files that came with the application.
const std::string& packageFolder();
// A font of the system that has Korean and Chinese.
std::string fontFile();

// At the start, before other threads ask.
void setDataFolder(const std::string& folder);
void setPackageFolder(const std::string& folder);

}  // namespace halvard
