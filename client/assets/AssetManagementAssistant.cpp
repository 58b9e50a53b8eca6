/*
 * Maps model names, unit types and stage groups to bundle names and levels of detail by fixed
 * rules. Detail comes from a table indexed by the chosen graphics quality; bundle names come from
 * marks and prefixes in the asset name or from the number of the stage group. It keeps no state of
 * its own: the quality is looked up at each call, so a changed setting counts from the next name
 * on.
 */
#include "client/assets/AssetManagementAssistant.h"

#include <algorithm>

#include "client/assets/ObjectPoolManager.h"
#include "client/game/rules/settings/Settings.h"

namespace halvard {
namespace {

constexpr int32_t boss = 3;  // among the unit types
constexpr std::string_view effects = "effect_prefabs";

struct Detail {
    int32_t lodLevel, modelQualityLevel;
};

Detail presentDetail() {
    // Indexed by the setting: 0 gives level of detail 2 and model quality 3, while 3 and 4 give
    // the highest of both.
    constexpr Detail byQuality[] = {{2, 3}, {2, 2}, {1, 1}, {0, 0}, {0, 0}};
    // The cast makes a negative value huge, so the single comparison below catches both ends of
    // the range.
    const auto quality = size_t(chosen(Setting::QualityBtn5));
    return quality < std::size(byQuality) ? byQuality[quality] : Detail{0, 3};
}

// Takes the one character after the last mark, trying the longer mark first: "plm_mc_a_mc_b" gives
// "a", not "b". A name without a mark, or one that ends with it, gives an empty string.
std::string group(std::string_view assetName) {
    const std::string name = ResourceHelper::FixAssetName(assetName);
    for (std::string_view mark : {"plm_mc_", "mc_"})
        if (const size_t found = name.rfind(mark); found != name.npos)
            return name.substr(found + mark.size(), 1);
    return {};
}

}  // namespace

std::string AssetManagementAssistant::GetAssetName(std::string_view assetName) {
    return std::string(assetName) + "_lod0";
}

std::string AssetManagementAssistant::GetAssetName(std::string_view assetName, int32_t unitType,
                                                   bool isMine) {
    return std::string(assetName) + "_lod" + std::to_string(GetLodLevel(unitType, isMine));
}

int32_t AssetManagementAssistant::GetLodLevel(int32_t unitType, bool isMine) {
    // With the lowest quality another player's unit gets 2, while the player's own or a boss gets
    // 0.
    return isMine || unitType == boss ? 0 : presentDetail().lodLevel;
}

int32_t AssetManagementAssistant::GetModelQualityLevel() {
    return presentDetail().modelQualityLevel;
}

std::string AssetManagementAssistant::GetAssetBundleNameForMonster(std::string_view assetName) {
    const std::string letter = group(assetName);
    // Groups 5 and 6 share one bundle; the others have their own, so "mc_b01" leads to
    // "monsters/b_types".
    return letter == "5" || letter == "6" ? std::string(PC_ASSETBUNDLE_NAME)
                                          : "monsters/" + letter + "_types";
}

std::string AssetManagementAssistant::GetAssetBundleNameForPet(std::string_view assetName) {
    return "pets/" + group(assetName) + "_types";
}

std::string AssetManagementAssistant::GetAssetBundleNameForWeapon(std::string_view assetName) {
    return ResourceHelper::FixAssetName(assetName).starts_with("new_em_") ? "new_weapons" : "weapons";
}

std::vector<std::string_view> AssetManagementAssistant::GetMapBundleNames(uint32_t StageGroup) {
    // Both ends belong to the range. Groups not listed here or below fall back to the dungeons. A
    // bundle added here also belongs in NotImportantAssetBundleNames, which now has all of them.
    if (StageGroup >= 901 && StageGroup <= 915) return {"mapsource_forgottenrelm"};
    switch (StageGroup) {
        case 100:
            return {"mapsource_baltisland", "map/bg_baltmap"};
        case 200:
            return {"mapsource_baltisland", "mapsource_outeryisland", "map/bg_outerymap"};
        case 260:
        case 1103:
            return {"mapsource_heathentemples"};
        case 800:
            return {"mapsource_dungeons", "mapsource_outeryisland"};
        case 1200:
            return {"mapsource_coloseum"};
        default:
            return {"mapsource_dungeons"};
    }
}

bool AssetManagementAssistant::CheckPersistentAssetBundle(std::string_view bundleName) {
    constexpr std::string_view persistent[] = {
        "shaders",    "ani_all", "sound_bgm",    "sound/bgm",       "monster/mc_dragon",
        "gachaevent", effects,   "effect_fbxes", "effect_textures", "gamesettings"};
    const std::string name = ResourceHelper::FixBundleName(bundleName);
    // "ui_" counts anywhere in the name, even inside "gui_"; the listed names must match as a
    // whole, so "effect_prefabs_2" would not be persistent. LoadAssetBundleAsync passes the result
    // to the handler of each bundle it has loaded.
    return name.find("ui_") != name.npos || std::ranges::find(persistent, name) != std::end(persistent);
}

void AssetManagementAssistant::SetLimitedInstantiationAssetBundle(std::string_view bundleName) {
    if (equalIgnoringCase(bundleName, effects))
        ObjectPoolManager::Instance().SetLimitedInstantiationCount(effects, true, 0);
}

}  // namespace halvard
