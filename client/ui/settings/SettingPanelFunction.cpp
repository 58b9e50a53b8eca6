#include "client/services/SettingPanelFunction.h"

#include "client/data/Locale.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/shared/RefreshTime.h"
#include "client/game/settings/Settings.h"
#include "client/services/HUDPanel.h"
#include "client/services/LoopUpdater.h"
#include "client/services/SoundMgr.h"
#include "client/ui/hud/CharacterDisplay.h"
#include "client/ui/layout/UILocale.h"
#include "client/ui/login/StartChoices.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/world/Environment.h"

namespace halvard::SettingPanelFunction {

void change(Setting setting, int32_t value) {
    if (get(setting) == value) return;
    set(setting, value);
    if (setting == Setting::QualityBtn2) SetQualityFrameRate(value);
    const auto units = CharacterMgr::instance();
    if (setting == Setting::QualityBtn4)
        for (const auto* kind :
             {&units->InstantiatedPlayers(), &units->InstantiatedEnemies(), &units->InstantiatedNpcs()})
            for (const auto& unit : *kind)
                if (unit) unit->look.castShadow();
    for (const auto& player : units->InstantiatedPlayers()) {
        if (!player) continue;
        if (setting == Setting::CharacterBtn6 || setting == Setting::CharacterBtn7)
            player->pet.CheckAndSummonPet();
        if (setting == Setting::CharacterBtn4)
            value ? player->marks.hideNameUnlessKept() : player->marks.ShowNameUI();
    }
}

bool changeLanguage(eLocaleLanguage language) {
    const eLocaleLanguage before = std::exchange(LowDataMgr::LocaleLanguage, language);
    if (!LowDataMgr::CurrentLoadLowData()) {
        LowDataMgr::LocaleLanguage = before;
        LowDataMgr::CurrentLoadLowData();
        return false;
    }
    UILogic::SetPlayerPrefabLanguageData(language);
    showCaptionsAnew();
    HUDPanel::OnReconnectRefreshHudPanelEvents();
    return true;
}

void InitQualityOption() {
    SetQualityFrameRate(get(Setting::QualityBtn2));
}

void SetQualityFrameRate(int32_t choice) {
    constexpr int rates[] = {30, 40, 60, 60};
    if (size_t(choice) >= std::size(rates)) return;
    quality().targetFrameRate = rates[choice];
    LoopUpdater::enableFrameInterval = choice >= 2;
}

void SetQualityAllLevel(int32_t preset) {
    for (const auto detail : {Setting::QualityBtn1, Setting::QualityBtn4, Setting::QualityBtn5})
        change(detail, preset - 1);
    change(Setting::QualityBtn2, std::min(preset - 1, 2));  // the last two are the same
}

static void soundAlarm() {
    SoundMgr::PlayTableSound_DualLayout("UI_Warning", eSoundLayer::InGame, eSoundLayer::UI);
}

static void soundAlarmUnlessRecent(std::string_view key) {
    if (UILogic::GetRefreshTime(10, key).isFlag) soundAlarm();
}

void HPAlarmNotice() {
    if (get(Setting::HPAlarm) && UILogic::CharacterHpFillAmount() * 100 < float(get(Setting::HPAlarmValue)))
        soundAlarmUnlessRecent("SettingPanelHPAlarmNotice");
}

void InvenAlarmNotice() {
    if (get(Setting::InvenAlarm) && UILogic::InventoryWeightPercent() >= get(Setting::InvenAlarmValue))
        soundAlarmUnlessRecent("SettingPanelInvenAlarmNotice");
}

void DamageAlarmNotice() {
    if (get(Setting::DamageAlarm)) soundAlarmUnlessRecent("SettingPanelDamageAlarmNotice");
}

void HPPotionCountAlarmNotice() {
    if (get(Setting::HPPotionAlarm)) soundAlarm();
}

}  // namespace halvard::SettingPanelFunction
