/*
 * Holds asset names and tells from them what an asset is. The setters of AssetSetting take a
 * bundle and an asset name; InternalType and GetAssetType then look up an extension or a bundle
 * prefix in fixed tables. The ResourceHelper functions bring names to lower case and cut paths
 * into folder, name and extension. The path functions return views into the caller's text, so that
 * text must outlive the result.
 */
#include "client/assets/AssetSetting.h"

#include "client/base/Logger.h"
#include "engine/text/LowerCase.h"
#include "engine/text/Trimmed.h"

namespace halvard {
namespace {

constexpr std::pair<std::string_view, std::string_view> types[] = {
    {".prefab", "SceneObject"}, {".fbx", "SceneObject"}, {".png", "Texture"},   {".psd", "Texture"},
    {".tga", "Texture"},        {".mp3", "AudioClip"},   {".ogg", "AudioClip"}, {".ttf", "Font"},
};

constexpr std::pair<std::string_view, AssetBundleType> bundleTypes[] = {
    {"map_", AssetBundleType::MAP},   {"ch_", AssetBundleType::CHARACTER},  {"snd_", AssetBundleType::SOUND},
    {"fx_", AssetBundleType::EFFECT}, {"tex_", AssetBundleType::TEXTURE},   {"lvl_", AssetBundleType::LEVEL},
    {"fnt_", AssetBundleType::FONT},  {"gui_", AssetBundleType::UI_WIDGET}, {"mix_", AssetBundleType::MIXED},
};

// Keys are compared exactly, so a key must already be in lower case to match: ".PNG" gets the
// fallback.
template <class Value, size_t size>
Value lookUp(const std::pair<std::string_view, Value> (&table)[size], std::string_view key, Value fallback) {
    for (const auto& [name, value] : table)
        if (name == key) return value;
    return fallback;
}

// With the dot; empty if there is none.
std::string_view extensionOf(std::string_view name) {
    // A dot before a slash belongs to a folder: "v1.2/row" has no extension, while "ui/row.prefab"
    // has ".prefab".
    const size_t dot = name.rfind('.');
    return dot == name.npos || name.find('/', dot) != name.npos ? "" : name.substr(dot);
}

}  // namespace

std::string_view AssetSetting::AssetNameForShortcut() const {
    return ResourceHelper::GetShortcutName(AssetName);
}

std::string_view AssetSetting::InternalType() const {
    if (!TypeString.empty()) return TypeString;
    // The value type is spelled out because the literal "Object" would be deduced as a const char*
    // and clash with the table's string_view.
    return lookUp<std::string_view>(types, AssetExtension, "Object");
}

std::string AssetSetting::ToString() const {
    return formatText("[AssetSettings: BundleName={0}, AssetName={1}, Extension={2} Path={3}, Type={4}]",
                      AssetBundleName, AssetName, AssetExtension, AssetFullPath, TypeString);
}

// Each setter checks its own argument, so with an empty asset name the bundle name still changes
// and the old asset name stays.
void AssetSetting::Set(std::string_view bundleName, std::string_view assetName) {
    SetAssetBundleName(bundleName);
    SetAssetName(assetName);
}

void AssetSetting::SetAssetBundleName(std::string_view name) {
    if (name.empty()) return Logger::Error("[AssetSettings::Set] AssetBundleName is null or empty.");
    AssetBundleName = name;
}

void AssetSetting::SetAssetName(std::string_view name) {
    if (name.empty()) return Logger::Error("[AssetSettings::Set] AssetName is null or empty.");
    AssetName = name;
}

void AssetSetting::Clear() {
    for (std::string* text : {&AssetBundleName, &AssetName, &AssetFullPath, &TypeString}) text->clear();
}

AssetBundleType AssetSetting::GetAssetType(std::string_view bundleName) {
    // Without an underscore rfind gives npos, and adding 1 wraps it to 0: the prefix is empty and
    // the type is NONE.
    const std::string_view prefix = bundleName.substr(0, bundleName.rfind('_') + 1);
    return lookUp(bundleTypes, ResourceHelper::FixBundleName(prefix), AssetBundleType::NONE);
}

bool AssetSetting::operator==(const AssetSetting& other) const {
    return equalIgnoringCase(trimmed(AssetBundleName), trimmed(other.AssetBundleName)) &&
           equalIgnoringCase(trimmed(AssetName), trimmed(other.AssetName));
}

std::string ResourceHelper::FixAssetName(std::string_view name) {
    return lowerCase(name);
}

std::string ResourceHelper::FixAssetExtension(std::string_view assetName, std::string_view extension) {
    return extension.empty() ? std::string(extensionOf(assetName)) : FixAssetName(extension);
}

void ResourceHelper::FixNaming(std::string& bundleName, std::string& assetName) {
    bundleName = FixBundleName(bundleName);
    assetName = FixAssetName(assetName);
}

void ResourceHelper::FixNaming(std::string& bundleName, std::string& assetName, std::string& extension) {
    // The name goes to lower case first, so an extension taken from it is too: "Row.PREFAB"
    // becomes "row.prefab" and yields ".prefab".
    FixNaming(bundleName, assetName);
    extension = FixAssetExtension(assetName, extension);
}

std::string_view ResourceHelper::GetShortName(std::string_view path) {
    return path.substr(path.rfind('/') + 1);
}

std::string_view ResourceHelper::GetShortcutName(std::string_view path) {
    const std::string_view name = GetShortName(path);
    // For "ui/Row.prefab" the name is "Row.prefab"; its 10 characters less the 7 of ".prefab"
    // leave "Row".
    return name.substr(0, name.size() - extensionOf(name).size());
}

}  // namespace halvard
