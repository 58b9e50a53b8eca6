/*
 * Packs a source folder into a folder of bundles. The files are first read into memory, grouped by
 * bundle; each group passes through prepare, is packed and written, and goes into the manifest and
 * the size list. The result is built in a folder beside the target and swapped in at the end, so a
 * failure before the swap leaves the present output as it was.
 */
#include "engine/data/Pack.h"

#include <filesystem>
#include <map>
#include <vector>

#include "engine/core/Log.h"
#include "engine/data/Bundle.h"
#include "engine/data/BundleManifest.h"
#include "engine/data/Json.h"
#include "engine/platform/Files.h"

namespace halvard {
namespace {

struct SizeEntry {
    std::string name;
    uint64_t size = 0;
    FIELDS(SizeEntry, name, size)
};

struct SizeList {
    std::vector<SizeEntry> items;
    FIELDS(SizeList, items)
};

// Bundles by name
bool readSources(const std::string& source, std::map<std::string, AssetBytes>& bundles) {
    static constexpr std::string_view ending = ".bundle/";
    std::error_code error;
    std::filesystem::recursive_directory_iterator files(source, error);
    for (; !error && files != end(files); files.increment(error)) {
        if (!files->is_regular_file()) continue;
        const std::string path = files->path().lexically_relative(source).generic_string();
        // "ui/main.bundle/icons/a.png" becomes asset "icons/a.png" of bundle "ui/main". The first
        // match counts, so a further .bundle folder is part of the asset's name.
        const size_t end = path.find(ending);
        if (end == path.npos) {
            logError(path + " lies in no folder that ends in .bundle");
            return false;
        }
        auto bytes = readFile(files->path());
        if (!bytes) {
            logError("cannot read " + files->path().native());
            return false;
        }
        // The maps sort by name, so the order in which the folder is walked does not reach the
        // output.
        bundles[path.substr(0, end)][path.substr(end + ending.size())] = std::move(*bytes);
    }
    // An error ends the loop just as the end of the folder does, so the two are told apart here.
    if (error) logError("cannot read " + source + ": " + error.message());
    return !error;
}

}  // namespace

bool packFolder(const std::string& source, const std::string& output,
                const std::function<bool(AssetBytes&)>& prepare) {
    std::map<std::string, AssetBytes> bundles;
    if (!readSources(source, bundles)) return false;

    // "out/res" and "out/res/" both become "out/res", so that filename() below gives "res".
    const auto folder = (std::filesystem::path(output) / "").parent_path();
    const std::string beside = folder.native() + ".new";
    std::error_code error;
    std::filesystem::remove_all(beside, error);
    BundleManifest manifest;
    SizeList sizes;
    for (auto& [name, assets] : bundles) {
        if (!prepare(assets)) return false;
        const std::string bytes = Bundle::pack(assets);
        if (!writeFile(beside + "/" + name, bytes)) return false;
        manifest.add(name, Hash128::of(bytes), bytes.size());
        sizes.items.push_back({name, bytes.size()});
    }
    if (!writeFile(beside + "/AssetBundleSize.json", toJson(sizes)) ||
        !writeFile(beside + "/" + folder.filename().native(), manifest.pack()))
        return false;
    const std::string old = folder.native() + ".old";
    std::filesystem::remove_all(old, error);
    // A rename cannot replace a folder that has content, so the present one moves away first.
    if (std::filesystem::exists(folder)) std::filesystem::rename(folder, old, error);
    if (!error) std::filesystem::rename(beside, folder, error);
    if (error) {
        logError("cannot replace " + folder.native() + ": " + error.message());
        return false;
    }
    std::filesystem::remove_all(old, error);
    return true;
}

}  // namespace halvard
