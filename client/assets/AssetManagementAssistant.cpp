#include "client/assets/AssetManagementAssistant.h"

#include <algorithm>

#include "client/assets/ObjectPoolManager.h"
#include "client/assets/SimpleGameObjectPool.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/items/GameLogic.h"
#include "client/game/settings/SettingPanelData.h"
#include "client/game/store/NetData.h"
#include "client/services/Hud.h"
#include "client/services/SoundMgr.h"
#include "client/ui/frame/Opening.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/hits/ProjectileManager.h"
#include "client/world/scenery/SceneEnvironmentManager.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/world/Environment.h"
#include "engine/world/Navigation.h"

namespace halvard {
namespace {

constexpr int32_t boss = 3;  // among the unit types
constexpr std::string_view effects = "effect_prefabs";

struct Detail {
    int32_t lodLevel, modelQualityLevel;
};

Detail presentDetail() {
    constexpr Detail byQuality[] = {{2, 3}, {2, 2}, {1, 1}, {0, 0}, {0, 0}};
    const auto quality = size_t(SettingPanelData::QualityAverage);
    return quality < std::size(byQuality) ? byQuality[quality] : Detail{0, 3};
}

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
    return isMine || unitType == boss ? 0 : presentDetail().lodLevel;
}

int32_t AssetManagementAssistant::GetModelQualityLevel() {
    return presentDetail().modelQualityLevel;
}

std::string AssetManagementAssistant::GetAssetBundleNameForMonster(std::string_view assetName) {
    const std::string letter = group(assetName);
    return letter == "5" || letter == "6" ? std::string(PC_ASSETBUNDLE_NAME)
                                          : "monsters/" + letter + "_types";
}

std::string AssetManagementAssistant::GetAssetBundleNameForPet(std::string_view assetName) {
    return "pets/" + group(assetName) + "_types";
}

std::string AssetManagementAssistant::GetAssetBundleNameForWeapon(std::string_view assetName) {
    return ResourceHelper::FixAssetName(assetName).starts_with("new_em_") ? "new_weapons" : "weapons";
}

bool AssetManagementAssistant::CheckPersistentAssetBundle(std::string_view bundleName) {
    constexpr std::string_view persistent[] = {
        "shaders",    "ani_all", "sound_bgm",    "sound/bgm",       "monster/mc_dragon",
        "gachaevent", effects,   "effect_fbxes", "effect_textures", "gamesettings"};
    const std::string name = ResourceHelper::FixBundleName(bundleName);
    return name.find("ui_") != name.npos || std::ranges::find(persistent, name) != std::end(persistent);
}

void AssetManagementAssistant::SetLimitedInstantiationAssetBundle(std::string_view bundleName) {
    if (equalIgnoringCase(bundleName, effects))
        ObjectPoolManager::Instance().SetLimitedInstantiationCount(effects, true, 0);
}

void AssetManagementAssistant::ClearUsedAssets() {
    if (const auto game = findOne<GameInfoBase>())
        game->object()->setActive(false);  // it may still be getting its stage ready
    MonsterBattleMgr::LeaveMonsterBattle();
    SoundMgr::OnDefaultSoundDestroy();
    UIMgr::DestroyHUDPanel();
    UIMgr::ResetReadyUI();
    CameraManager::instance()->ClearOldData();
    CharacterMgr::instance()->ClearAll();
    if (auto scenery = SceneEnvironmentManager::staticRef()) scenery->Clear();
    ObjectPoolManager::Instance().Clear();
    ProjectileManager::Instance().Clear();
    SimpleGameObjectPool<Light>::Instance().Clear();
    SimpleGameObjectPool<NavAgent>::Instance().Clear();
    NetData::instance()->ClearSyncData();
    GameLogic::instance().ClearLowMainObjPool();
    engine().collect();
}

}  // namespace halvard
