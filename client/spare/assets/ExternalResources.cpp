/*
 * Collects the assets that scene objects name in their libraries and loads them in one go. A
 * library refuses incomplete settings and duplicates; the loader merges several libraries into one
 * list, again without duplicates, and counts how far down that list it has come.
 */
#include "client/spare/assets/ExternalResources.h"

#include <algorithm>

#include "client/assets/UniversalAssetManager.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

void addOnce(std::vector<AssetSetting>& list, const AssetSetting& setting) {
    if (std::ranges::find(list, setting) == list.end()) list.push_back(setting);
}

}  // namespace

COMPONENT(ExternalResourceLibrary)

void ExternalResourceLibrary::Add(const AssetSetting& setting) {
    if (!setting.IsOk())
        return logError("[CustomMsg] [AssetResourceLibrary::Add] AssetSettings is null or wrong.");
    addOnce(ExternalAssets, setting);
}

void ExternalResourceLibrary::Add(std::string_view bundleName, std::string_view assetName) {
    if (bundleName.empty() || assetName.empty())
        return logError(formatText("[CustomMsg] [AssetResourceLibrary::Add] {0} Name is null or empty.",
                                   bundleName.empty() ? "AssetBundle" : "Asset"));
    AssetSetting setting;
    setting.Set(bundleName, assetName);
    Add(setting);
}

void ExternalResourceLoader::Add(const Ref<SceneObject>& gobject) {
    if (!gobject) return;
    if (auto library = gobject->get<ExternalResourceLibrary>()) AddResourceLibrary(*library);
}

void ExternalResourceLoader::AddResourceLibrary(const ExternalResourceLibrary& library) {
    // Checked again because ExternalAssets is public and can be filled without going through Add.
    for (const AssetSetting& setting : library.ExternalAssets)
        if (setting.IsOk()) addOnce(assets_, setting);
}

void ExternalResourceLoader::LoadExternalResource() {
    // The count outlives the call, so a second call loads only what was added since the first. New
    // assets must therefore go to the end of the list.
    for (; loadedCount_ < TotalResourceCount(); ++loadedCount_) {
        const AssetSetting& asset = assets_[size_t(loadedCount_)];
        UniversalAssetManager::Instance().LoadAsset(asset.AssetBundleName, asset.AssetName);
    }
}

float ExternalResourceLoader::LoadingProgress() const {
    // An empty list counts as done, which also avoids 0 / 0. After 4 of 4 assets, adding a fifth
    // lowers the progress from 1 to 0.8.
    return assets_.empty() ? 1 : float(loadedCount_) / float(assets_.size());
}

}  // namespace halvard
