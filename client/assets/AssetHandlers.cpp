/*
 * Caches the assets of one bundle by name and counts who uses them. The base class does the
 * caching, counting and dropping; its subclasses supply read, which fetches an asset on a miss,
 * and hooks for letting go of assets and bundles. GetAsset adds a reference through LoadAsset, and
 * Unload takes one away. Assets that were loaded without a reference stay until
 * CheckAndUnloadUnusedAsset, Unload or UnloadAll removes them. A persistent handler ignores all
 * three.
 */
#include "client/assets/AssetHandlers.h"

#include "client/assets/AssetSetting.h"
#include "client/base/Logger.h"
#include "engine/audio/Audio.h"
#include "engine/content/Assets.h"
#include "engine/content/Texture.h"
#include "engine/objects/Time.h"
#include "engine/ui/DefaultTemplate.h"
#include "engine/world/Animator.h"
#include "engine/world/Material.h"

namespace halvard {
namespace {

using Loader = Ref<Asset> (*)(AssetBundle&, std::string_view name);

// Gives the typed loads of a bundle one common signature, so that they fit into the table below.
template <class T>
Ref<Asset> load(AssetBundle& bundle, std::string_view name) {
    return bundle.load<T>(name);
}

// A model, its material and its texture may share a name, and be packed under other extensions than these.
constexpr std::pair<std::string_view, Loader> kinds[] = {
    {"", load<Asset>},        {".prefab", load<Template>}, {".fbx", load<Template>},
    {".png", load<Texture>},  {".psd", load<Texture>},     {".tga", load<Texture>},
    {".exr", load<Texture>},  {".mp3", load<AudioClip>},   {".ogg", load<AudioClip>},
    {".mat", load<Material>}, {".shader", load<Shader>},   {".controller", load<AnimationController>},
    {".json", load<Data>},    {".ttf", load<Data>},        {".shadervariants", load<Asset>},
    {".asset", load<Asset>},
};

// The extension must match exactly, with its dot and in lower case. An unknown one is logged and
// loaded as a plain Asset.
Loader GetTypeWithExtension(std::string_view extension) {
    for (const auto& [known, loader] : kinds)
        if (known == extension) return loader;
    Logger::WarningFormat("[BaseResourceHandler::GetTypeWithExtension] Type is not found.({0})", extension);
    return load<Asset>;
}

// Tries the full name first and the bare one second, both with the type of the extension. "hero"
// and "hero.png" with ".png" both look for "hero.png" and then "hero". Without an extension only
// the name as given is tried.
Ref<Asset> loadAs(AssetBundle& bundle, std::string_view name, std::string_view extension) {
    if (name.ends_with(extension)) name.remove_suffix(extension.size());
    const Loader loader = GetTypeWithExtension(extension);
    auto exact = extension.empty() ? nullptr : loader(bundle, std::string(name).append(extension));
    return exact ? exact : loader(bundle, name);
}

}  // namespace

// The cache goes by name alone: once a name is loaded, a call with another extension gets the same
// asset. A failed read leaves no entry, so the next call tries again.
Ref<Asset> BaseAssetHandler::LoadAsset(const std::string& assetName, std::string_view assetExtension) {
    if (IsAssetLoaded(assetName)) return assets_.find(assetName)->second.asset;
    auto asset = read(assetName, assetExtension);
    if (!asset) return nullptr;
    asset->setName(std::string(ResourceHelper::GetShortName(assetName)));
    auto [cached, isNew] = assets_.try_emplace(assetName);
    // Counts only new entries; ReleasedAssetCount relies on this when it subtracts those still
    // held.
    loadedAssetCount_ += isNew;
    return cached->second.asset = asset;
}

Ref<Asset> BaseAssetHandler::GetAsset(const std::string& assetName, std::string_view assetExtension) {
    auto asset = LoadAsset(assetName, assetExtension);
    if (!asset) return nullptr;
    CachingAsset& cached = assets_.find(assetName)->second;
    ++cached.refCount;
    // Only taking a reference sets the time, not giving one back.
    cached.lastRefTime = Time::now();
    return asset;
}

std::string BaseAssetHandler::scenePath(std::string_view sceneName) const {
    for (const std::string& path : GetAllScenePaths())
        if (equalIgnoringCase(ResourceHelper::GetShortcutName(path), sceneName)) return path;
    return {};
}

void BaseAssetHandler::LoadAllAssets() {
    // Without an extension the assets are read as plain Asset. They get no reference, so they are
    // open to CheckAndUnloadUnusedAsset.
    for (const std::string& name : assetNamesToLoad_.empty() ? allNames() : assetNamesToLoad_)
        LoadAsset(name, {});
}

bool BaseAssetHandler::IsAssetLoaded(std::string_view assetName) const {
    auto found = assets_.find(assetName);
    return found != assets_.end() && found->second.asset;
}

int32_t BaseAssetHandler::GetRefCount(std::string_view assetName) const {
    auto found = assets_.find(assetName);
    return found == assets_.end() ? 0 : found->second.refCount;
}

// The assets stay. Each can then be removed once MaxTimeToUnload has passed since its last
// GetAsset, or by the next Unload of its name.
void BaseAssetHandler::ResetRefCount() {
    for (auto& [name, cached] : assets_) cached.refCount = 0;
}

std::vector<Ref<Asset>> BaseAssetHandler::AllAssets() const {
    std::vector<Ref<Asset>> all;
    for (const auto& [name, cached] : assets_) all.push_back(cached.asset);
    return all;
}

void BaseAssetHandler::Unload(std::string_view assetName) {
    auto found = assets_.find(assetName);
    // The order matters: a persistent handler returns before the count is touched. An asset
    // without references goes below zero here and is dropped as well.
    if (IsPersistentHandler || found == assets_.end() || --found->second.refCount > 0) return;
    dropped(found->second.asset);
    assets_.erase(found);
}

void BaseAssetHandler::CheckAndUnloadUnusedAsset() {
    // Removes one asset per call at most, and must return right away because Unload erases the
    // entry the loop stands on. An asset that came through LoadAsset alone has time 0, so it is
    // due as soon as the clock reaches 60.
    for (const auto& [name, cached] : assets_)
        if (cached.refCount <= 0 && cached.lastRefTime + MaxTimeToUnload <= Time::now()) return Unload(name);
}

void BaseAssetHandler::UnloadAll(bool isLoadedObjectUnload) {
    if (IsPersistentHandler) return;
    forgetAssets();
    unloadBundle(isLoadedObjectUnload);
}

void BaseAssetHandler::forgetAssets() {
    assets_.clear();
    loadedAssetCount_ = 0;
}

// The bundle must not be null, as its paths are read at once. The cached assets are forgotten even
// if the same bundle is set again, but only a different one is unloaded. This also holds for
// persistent handlers.
void AssetBundleHandler::SetAssetBundle(Ref<AssetBundle> bundle) {
    forgetAssets();
    if (bundle_ && bundle_ != bundle) bundle_->unload(true);
    bundle_ = std::move(bundle);
    assetNames_.clear();
    for (const std::string& path : bundle_->assetPaths())
        assetNames_.insert(ResourceHelper::FixAssetName(ResourceHelper::GetShortcutName(path)));
}

std::vector<std::string> AssetBundleHandler::GetAllScenePaths() const {
    return bundle_ ? bundle_->scenePaths() : std::vector<std::string>();
}

bool AssetBundleHandler::loadScene(std::string_view path, const Ref<SceneObject>& parent) const {
    return bundle_ && bundle_->loadScene(path, parent);
}

Ref<Asset> AssetBundleHandler::read(const std::string& assetName, std::string_view assetExtension) {
    constexpr std::string_view origin = "[CustomMsg] [AssetBundleHandler::LoadAssetWithExtension] ";
    if (!bundle_) {
        logError(std::string(origin) + "AssetBundle is not loaded yet(" + HandlerName + ")");
        return nullptr;
    }
    auto asset = loadAs(*bundle_, assetName, assetExtension);
    if (!asset)
        logError(std::string(origin) + "Failed to load Asset(" + HandlerName + ", " + assetName + ")");
    return asset;
}

void AssetBundleHandler::unloadBundle(bool isLoadedObjectUnload) {
    // The member is emptied before the unloading, so the handler already counts as not loaded. The
    // asset names are kept, and HasAsset goes on answering from them.
    if (bundle_) return std::exchange(bundle_, nullptr)->unload(isLoadedObjectUnload);
    logMessage("[AssetBundleHandler::UnloadAll] There is no loaded AssetBundle(" + HandlerName + ")");
}

bool UIPrefabHandler::HasAsset(std::string_view assetName) const {
    return AssetBundleHandler::HasAsset(assetName) || templateOf(assetName);
}

Ref<Asset> UIPrefabHandler::read(const std::string& assetName, std::string_view assetExtension) {
    // The names outlive the bundle, so both are checked; after an unload a generated template can
    // step in for a drawn one.
    const bool isDrawn = bundle() && AssetBundleHandler::HasAsset(assetName);
    auto generated = isDrawn ? nullptr : templateOf(assetName);
    if (!generated) return AssetBundleHandler::read(assetName, assetExtension);
    // A clone is wrapped, so the generated original is not handed out itself. If there is no
    // template either, the base class reads and logs the failure.
    return new Template(assetName, clone(generated, templateRoot()));
}

bool InternalResourceHandler::loadScene(std::string_view path, const Ref<SceneObject>& parent) const {
    return resources()->loadScene(path, parent);
}

Ref<Asset> InternalResourceHandler::read(const std::string& assetName, std::string_view assetExtension) {
    auto asset = loadAs(*resources(), assetName, assetExtension);
    if (!asset) Logger::Error("[SystemResourceHandler::LoadAsset] Failed to load a asset(" + assetName + ")");
    return asset;
}

// There is no bundle of its own to unload here, so each dropped asset is given back to the
// resources one by one.
void InternalResourceHandler::dropped(const Ref<Asset>& asset) {
    resources()->release(asset);
}

}  // namespace halvard
