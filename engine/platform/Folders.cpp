#include "engine/platform/Folders.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

namespace halvard {
namespace {

std::filesystem::path take(char* path) {
    std::filesystem::path folder = path ? path : ".";
    SDL_free(path);
    return folder;
}

std::filesystem::path& data() {
    static std::filesystem::path folder = take(SDL_GetPrefPath(nullptr, "halvard"));
    return folder;
}

std::filesystem::path& package() {
    static std::filesystem::path folder = take(SDL_GetBasePath());
    return folder;
}

}  // namespace

const std::filesystem::path& dataFolder() {
    return data();
}
const std::filesystem::path& packageFolder() {
    return package();
}
void setDataFolder(std::filesystem::path folder) {
    data() = std::move(folder);
}
void setPackageFolder(std::filesystem::path folder) {
    package() = std::move(folder);
}

}  // namespace halvard
