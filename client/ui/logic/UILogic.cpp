/*
 * Small answers and switches for screens, drawn from the preferences, the tables and the player's
 * character. The functions stand alone; what lasts between calls is the camera that
 * OnMainCameraEnable remembers.
 */
#include "client/ui/logic/UILogic.h"

#include "client/data/ConfigLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/shared/Dates.h"
#include "client/game/settings/InGameEditor.h"
#include "client/ui/hud/field/HUDNpcCitizenPanel.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/services/Preferences.h"
#include "engine/world/Camera.h"

namespace halvard {

uint32_t UILogic::GetLastRegionType() {
    return uint32_t(preferences().getInt("CurrentRegionTypeInfo"));
}

eLocaleLanguage UILogic::GetPlayerPrefabLanguageData() {
    const std::string& version = InGameEditor::instance()->GameVersion;
    // The default language only: a choice stored in the preferences wins over it.
    const bool isTest = version.find("9.9.9") != version.npos || version.find("9.9.8") != version.npos;
    const auto usual = isTest ? eLocaleLanguage::KR : eLocaleLanguage::EN;
    return eLocaleLanguage(preferences().getInt("PlayerPrefabLanguage", int32_t(usual)));
}

void UILogic::OnMainCameraEnable(bool enable) {
    // Switching on goes back to this camera and does not ask mainCamera() again. Switching off
    // without a main camera keeps the one remembered before.
    static Ref<Camera> switchedOff;
    if (enable && switchedOff) switchedOff->setEnabled(true);
    if (enable || !mainCamera()) return;
    switchedOff = mainCamera();
    switchedOff->setEnabled(false);
}

uint32_t UILogic::GetDungeonCoinDevideValue() {
    constexpr uint32_t pointsPerCoin = 1007;
    return uint32_t(LowDataMgr::GetConfigValue(pointsPerCoin, 1));
}

uint64_t UILogic::ConvertDungeonCoinValue(uint64_t count) {
    const uint32_t perCoin = GetDungeonCoinDevideValue();
    // Parts of a coin are dropped: at 100 per coin, 250 shows as 2. A configured 0 gives 0 instead
    // of a division by zero.
    return perCoin ? count / perCoin : 0;
}

void UILogic::EndNpcFunction() {
    if (const auto hero = CharacterMgr::instance()->MainPlayer) hero->NpcFunctionDelete();
    endWalkToNpc();
}

bool UILogic::isExpiredEndDate(Row<ItemLowData::ItemInfoInfo> item) {
    // An empty date and "0" both stand for an item without an end.
    if (!item || item->UseEndDate.empty() || item->UseEndDate == "0") return false;
    return GetDate(item->UseEndDate) < serverTime();
}

}  // namespace halvard
