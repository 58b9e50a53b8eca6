#pragma once

// In which bundle a model lies, and in how much detail it is loaded.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace halvard::AssetManagementAssistant {

inline constexpr std::string_view PC_ASSETBUNDLE_NAME = "pc_all";

// The name of a model with its level of detail, which follows the graphics quality; the player's own unit
// and bosses always have the highest.
std::string GetAssetName(std::string_view assetName);  // the highest
std::string GetAssetName(std::string_view assetName, int32_t unitType, bool isMine = false);
int32_t GetLodLevel(int32_t unitType, bool isMine = false);  // 0 (highest) to 2
int32_t GetModelQualityLevel();                              // of shaders: 0 (highest) to 3

// By the group letter in the model's name: "mc_b01" is in group "b".
std::string GetAssetBundleNameForMonster(std::string_view assetName);
std::string GetAssetBundleNameForPet(std::string_view assetName);
std::string GetAssetBundleNameForWeapon(std::string_view assetName);

// The map bundles: loaded for the stage that needs them, and deleted when it is left.
inline constexpr std::string_view NotImportantAssetBundleNames[]{
    "mapsource_dungeons",   "mapsource_heathentemples", "mapsource_forgottenrelm", "mapsource_coloseum",
    "mapsource_baltisland", "mapsource_outeryisland",   "map/bg_baltmap",          "map/bg_outerymap"};

// Those of a stage, in the order in which they are loaded.
std::vector<std::string_view> GetMapBundleNames(uint32_t StageGroup);

// Whether the bundle stays loaded when scenes change.
bool CheckPersistentAssetBundle(std::string_view bundleName);
// Limits the pool of the effects' bundle; others have no limit.
void SetLimitedInstantiationAssetBundle(std::string_view bundleName);

}  // namespace halvard::AssetManagementAssistant
