/*
 * Finds the content of a build by where the running program lies, and hands it to the client's own
 * managers. mountContent() sets the resources, loads their texts and then mounts the bundles.
 * Tables go another way: loadBuiltTables() installs a function that opens a table's bundle
 * whenever it is asked for one.
 */
#include "practice/gallery/BuiltContent.h"

#include "client/assets/UniversalAssetManager.h"
#include "client/data/Locale.h"
#include "client/data/LowDataMgr.h"
#include "client/data/TableFiles.h"
#include "client/data/Tables.h"
#include "engine/content/Assets.h"
#include "engine/data/Bundle.h"
#include "engine/text/LowerCase.h"

namespace halvard::gallery {

std::filesystem::path buildFolder() {
    // On Linux this link leads to the program: build/bin/program gives build after two steps up.
    return std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path();
}

static std::filesystem::path builtBundles() {
    return buildFolder() / "content/host/1.0.0/AssetBundles" / UniversalAssetManager::GetPlatformName();
}

void mountContent(std::string_view names) {
    setResources(Bundle::open(buildFolder() / "client/resources"));
    LowDataMgr::LoadResourcesLowData();
    mountBundles(names);
}

void mountBundles(std::string_view names) {
    const auto folder = builtBundles();
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
        const std::string name = file.path().lexically_relative(folder);
        const bool isList = name == UniversalAssetManager::GetPlatformName() || name.ends_with(".json");
        // The platform's own list and the JSON files are no bundles to mount, and tables are left
        // to loadBuiltTables().
        if (file.is_directory() || isList || name.starts_with("json/") || !name.starts_with(names)) continue;
        auto& assets = UniversalAssetManager::Instance();
        assets.InitializeHandler(Ref<AssetBundle>(new AssetBundle(name, Bundle::open(file.path()))));
        assets.SetPersistentHandler(name, true);
    }
}

void loadBuiltTables() {
    // Keeps its own copy of the folder, as the function stays in tableFiles() after this call.
    tableFiles().asset = [folder = builtBundles()](const std::string& name, const std::string& asset) {
        const auto bundle = Bundle::open(folder / lowerCase(name));
        const auto found = bundle ? bundle->find(asset) : std::vector<std::string>();
        return found.empty() ? std::nullopt : bundle->bytes(found.front());
    };
    for (const DataTable& table : allTables()) LowDataMgr::LoadTable(table.word);
}

}  // namespace halvard::gallery
