/*
 * Holds the data and package folders, each looked up through SDL on first use and kept until a
 * setter replaces it.
 */
#include "engine/platform/Folders.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <filesystem>

namespace halvard {
namespace {

std::string complete(const std::string& folder) {
    // The added empty part ends the path in "/", and parent_path() takes just that off: "/a/b" and
    // "/a/b/" both give "/a/b".
    return (std::filesystem::absolute(folder) / "").parent_path();
}

std::string take(char* folder) {
    // Without an answer from SDL the working directory serves.
    std::string result = complete(folder ? folder : ".");
    SDL_free(folder);
    return result;
}

std::string& data() {
    static std::string folder = take(SDL_GetPrefPath(nullptr, "halvard"));
    return folder;
}

std::string& package() {
    static std::string folder = take(SDL_GetBasePath());
    return folder;
}

}  // namespace

const std::string& dataFolder() {
    return data();
}
const std::string& packageFolder() {
    return package();
}
std::string fontFile() {
    return "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";
}
void setDataFolder(const std::string& folder) {
    data() = complete(folder);
}
void setPackageFolder(const std::string& folder) {
    package() = complete(folder);
}

}  // namespace halvard
