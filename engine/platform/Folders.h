#pragma once

// Where the client's files are.

#include <filesystem>

namespace halvard {

// The one writable folder: preferences, downloads, movies and logs.
const std::filesystem::path& dataFolder();
// Read-only files that came with the application.
const std::filesystem::path& packageFolder();

// At the start, before other threads ask.
void setDataFolder(std::filesystem::path folder);
void setPackageFolder(std::filesystem::path folder);

}  // namespace halvard
