#pragma once

// How assets are named: by bundle, name and extension, compared in lower case.

#include <string>
#include <string_view>

#include "engine/objects/Fields.h"

namespace halvard {

enum class AssetBundleType {
    NONE,
    MAP,
    CHARACTER,
    SOUND,
    EFFECT,
    TEXTURE,
    LEVEL,
    FONT,
    UI_WIDGET,
    MIXED,
    INTERNAL,
    ETC
};
NAMES(AssetBundleType, NONE, MAP, CHARACTER, SOUND, EFFECT, TEXTURE, LEVEL, FONT, UI_WIDGET, MIXED, INTERNAL,
      ETC)

// One asset, as content names it.
struct AssetSetting {
    std::string AssetBundleName;  // "effect_prefabs"
    std::string AssetName;        // may have a folder part
    std::string AssetExtension;   // ".prefab"
    std::string AssetFullPath;
    std::string TypeString;
    FIELDS(AssetSetting, AssetBundleName, AssetName, AssetExtension, AssetFullPath, TypeString)

    bool IsOk() const { return !AssetBundleName.empty() && !AssetName.empty(); }
    std::string GetPath() const { return AssetBundleName + "/" + AssetName; }
    std::string_view AssetNameForShortcut() const;  // without folder and extension
    // TypeString, or else by the extension: "SceneObject", "Texture", "AudioClip", "Font" or "Object".
    std::string_view InternalType() const;
    std::string ToString() const;

    // An empty name is refused, with an error in the log.
    void Set(std::string_view bundleName, std::string_view assetName);
    void SetAssetBundleName(std::string_view name);
    void SetAssetName(std::string_view name);
    void Clear();

    static AssetBundleType GetAssetType(std::string_view bundleName);  // by the prefix: "fx_hit" is an EFFECT

    // By the two names alone, ignoring case and surrounding blanks.
    bool operator==(const AssetSetting& other) const;
};

// What every request for an asset has.
struct AssetRequest {
    std::string bundleName, assetName;
    // For requesters that keep their requests
    bool success = false;
    float requestTime = 0;  // on the game clock

    void Clear() { *this = {}; }
    static std::string CreateKey(std::string_view bundleName, std::string_view assetName) {
        return std::string(bundleName).append("_").append(assetName);
    }
};

namespace ResourceHelper {

std::string FixAssetName(std::string_view name);  // in lower case
inline std::string FixBundleName(std::string_view name) {
    return FixAssetName(name);
}
// That of the asset's name if none is given.
std::string FixAssetExtension(std::string_view assetName, std::string_view extension);
void FixNaming(std::string& bundleName, std::string& assetName);
void FixNaming(std::string& bundleName, std::string& assetName, std::string& extension);

std::string_view GetShortName(std::string_view path);     // without folder
std::string_view GetShortcutName(std::string_view path);  // without folder and extension

}  // namespace ResourceHelper

}  // namespace halvard
