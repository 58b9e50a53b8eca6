#pragma once

// An empty folder that goes with everything in it.

#include <stdlib.h>

#include <filesystem>
#include <string>

namespace halvard {

struct TemporaryFolder {
    std::filesystem::path path;

    TemporaryFolder() {
        std::string name = std::filesystem::temp_directory_path() / "halvard-XXXXXX";
        path = mkdtemp(name.data());
    }
    ~TemporaryFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
};

}  // namespace halvard
