#include "engine/content/Assets.h"

#include <filesystem>

#include "engine/content/Texture.h"
#include "engine/data/Bundle.h"
#include "engine/data/Json.h"
#include "engine/platform/Folders.h"

namespace halvard {
namespace {

constexpr std::string_view sceneEnding = ".scene";
constexpr size_t longestChain = 100;  // of assets, each of which refers to the next one

std::map<std::string, AssetReader>& kinds() {
    static std::map<std::string, AssetReader> readers;
    return readers;
}

const bool ownKinds = [] {
    addAssetKind(".png",
                 [](const std::string& name, const std::string& bytes, const AssetSource&) -> Ref<Asset> {
                     auto image = readImage(name, bytes);
                     return image ? new Texture(name, std::move(*image)) : nullptr;
                 });
    addAssetKind(
        ".template",
        [](const std::string& name, const std::string& text, const AssetSource& others) -> Ref<Asset> {
            auto root = readObject(text, name, templateRoot(), others);
            return root ? new Template(name, root) : nullptr;
        });
    return true;
}();

Ref<AssetBundle>& packaged() {
    static Ref<AssetBundle> bundle;
    return bundle;
}

}  // namespace

bool addAssetKind(const std::string& extension, AssetReader reader) {
    return kinds().insert_or_assign(extension, std::move(reader)).second;
}

AssetBundle::AssetBundle(std::string name, std::unique_ptr<Bundle> bundle)
    : Asset(std::move(name)), bundle_(std::move(bundle)) {}
AssetBundle::~AssetBundle() = default;

std::vector<std::string> AssetBundle::assetPaths() const {
    auto paths = bundle_->names();
    std::erase_if(paths, [](const std::string& path) { return path.ends_with(sceneEnding); });
    return paths;
}

std::vector<std::string> AssetBundle::scenePaths() const {
    auto paths = bundle_->names();
    std::erase_if(paths, [](const std::string& path) { return !path.ends_with(sceneEnding); });
    return paths;
}

std::vector<std::string> AssetBundle::find(std::string_view name) const {
    return usable("load") ? bundle_->find(name) : std::vector<std::string>();
}

Ref<Asset> AssetBundle::at(const std::string& path) {
    Ref<Asset>& asset = loaded_[path];
    if (asset) return asset;
    if (std::ranges::count(reading_, path)) {
        reportUnreadable(path, "it refers to itself");
        return nullptr;
    }
    if (reading_.size() >= longestChain) {
        reportUnreadable(path, "too many assets refer to one another");
        return nullptr;
    }
    auto bytes = bundle_->bytes(path);
    if (!bytes) return nullptr;
    std::filesystem::path file(path);
    AssetSource others = [this](std::string_view other) { return load<Asset>(other); };
    auto kind = kinds().find(file.extension());
    if (kind == kinds().end()) return asset = new Data(file.stem(), std::move(*bytes));
    reading_.push_back(path);
    guarded(this, [&] { asset = kind->second(file.stem(), std::move(*bytes), others); });
    reading_.pop_back();
    return asset;
}

bool AssetBundle::loadScene(std::string_view path, const Ref<SceneObject>& parent) {
    auto found = find(path);
    std::erase_if(found, [](const std::string& name) { return !name.ends_with(sceneEnding); });
    if (found.empty()) return false;
    auto text = bundle_->bytes(found.front());
    return text && readObject(*text, found.front(), parent,
                              [this](std::string_view other) { return load<Asset>(other); });
}

void AssetBundle::unload(bool destroyLoaded) {
    if (!usable("unload")) return;
    if (destroyLoaded)
        for (auto& [path, asset] : loaded_) destroyNow(asset);
    destroyNow(this);
}

void AssetBundle::release(const Ref<Asset>& asset) {
    for (auto& [path, loaded] : loaded_)
        if (loaded == asset) destroyNow(std::exchange(loaded, nullptr));
}

void setResources(std::unique_ptr<Bundle> bundle) {
    packaged() = new AssetBundle("resources", std::move(bundle));
    engine().atEnd([bundle = packaged()] { bundle->unload(true); });
}

Ref<AssetBundle> resources() {
    if (packaged()) return packaged();
    std::string file = packageFolder() + "/resources";
    auto bundle = std::filesystem::exists(file) ? Bundle::open(file) : nullptr;
    setResources(bundle ? std::move(bundle) : Bundle::fromBytes(Bundle::pack({}), "no resources"));
    return packaged();
}

}  // namespace halvard
