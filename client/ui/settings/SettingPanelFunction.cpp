/*
 * Carries settings over into the running game. A row or a preset calls change, which stores the
 * value, plans a save and then updates whatever depends on that setting: frame rate, textures,
 * shadows, pets or names. Other functions change the language, apply the stored qualities at the
 * start and give the alarms, which read their settings at the moment they are called.
 */
#include "client/services/SettingPanelFunction.h"

#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/rules/time/RefreshTime.h"
#include "client/game/store/NetData.h"
#include "client/services/HUDPanel.h"
#include "client/services/LoopUpdater.h"
#include "client/services/SoundMgr.h"
#include "client/ui/hud/CharacterDisplay.h"
#include "client/ui/login/StartChoices.h"
#include "client/widgets/layout/UILocale.h"
#include "client/world/motion/MotionManager.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/services/Device.h"
#include "engine/world/Environment.h"

namespace halvard::SettingPanelFunction {

// A higher quality means less reduction: 0 gives 2, 1 gives 1 and 2 gives 0. The clamp keeps other
// values within that range.
static void reduceTextures() {
    quality().textureReduction = std::clamp(2 - get(Setting::QualityBtn3), 0, 2);
}

// A lost connection, or the end of the program, closes no screen that would save.
static void saveSoon() {
    constexpr float untilItCounts = 2;
    const auto net = NetData::instance();
    // The save still waiting is cancelled first, so each change starts the wait anew and a slider
    // being dragged leads to one save after it rests.
    net->cancel("settings");
    net->after(untilItCounts, "settings", ServerSaveConfigLogic::SettingPanelSaveServerData);
}

// Changes of settings by the player go through here, because storing a value alone would leave the
// units and the engine as they were. Nothing happens if both the value in force and the chosen one
// are already the same; one of them alone is not enough.
void change(Setting setting, int32_t value) {
    if (get(setting) == value && chosen(setting) == value) return;
    set(setting, value);
    saveSoon();
    if (setting == Setting::QualityBtn2) SetQualityFrameRate(value);
    if (setting == Setting::QualityBtn3) reduceTextures();
    if (setting == Setting::QualityBtn6) MotionManager::Instance().IsPermissionEnable = value == 1;
    const auto units = CharacterMgr::instance();
    if (setting == Setting::QualityBtn4)
        for (const auto* kind :
             {&units->InstantiatedPlayers(), &units->InstantiatedEnemies(), &units->InstantiatedNpcs()})
            for (const auto& unit : *kind) {
                // The lists can hold empty entries, here as in the loop over the players below.
                if (!unit) continue;
                unit->look.followShadowSetting();
                unit->pet.followShadowSetting();
            }
    for (const auto& player : units->InstantiatedPlayers()) {
        if (!player) continue;
        if (setting == Setting::CharacterBtn6 || setting == Setting::CharacterBtn7)
            player->pet.CheckAndSummonPet();
        if (setting == Setting::CharacterBtn4)
            value ? player->marks.hideNameUnlessKept() : player->marks.ShowNameUI();
    }
}

bool changeLanguage(eLocaleLanguage language) {
    // The loader takes no language, so the new one must be in place before it runs. If loading
    // fails, the old one is put back and its tables are loaded again, since the failed attempt may
    // have replaced some of them.
    const eLocaleLanguage before = std::exchange(LowDataMgr::LocaleLanguage, language);
    if (!LowDataMgr::CurrentLoadLowData()) {
        LowDataMgr::LocaleLanguage = before;
        LowDataMgr::CurrentLoadLowData();
        return false;
    }
    UILogic::SetPlayerPrefabLanguageData(language);
    // Captions, HUD and quests are redrawn only now, when the new tables are loaded; earlier they
    // would fetch the old texts.
    showCaptionsAnew();
    HUDPanel::OnReconnectRefreshHudPanelEvents();
    fire(QuestUpdateEvent);  // quests and the names over units
    return true;
}

void InitQualityOption() {
    SetQualityFrameRate(get(Setting::QualityBtn2));
    reduceTextures();
}

void SetQualityFrameRate(int32_t choice) {
    constexpr int rates[] = {30, 40, 60, 60};
    // The cast turns a negative choice into a huge number, so this one test refuses both ends and
    // leaves the rate as it is.
    if (size_t(choice) >= std::size(rates)) return;
    quality().targetFrameRate = rates[choice];
    LoopUpdater::enableFrameInterval = choice >= 2;
}

// Presets count from 1. Preset 4 sets 3 for the first group and 2 for the second, preset 2 sets 1
// for all five. Each goes through change, so it takes effect and is saved like a choice in a row.
void SetQualityAllLevel(int32_t preset) {
    for (const auto detail : {Setting::QualityBtn1, Setting::QualityBtn4, Setting::QualityBtn5})
        change(detail, preset - 1);
    for (const auto speed : {Setting::QualityBtn2, Setting::QualityBtn3})
        change(speed, std::min(preset - 1, 2));  // these have three steps
}

// By the bits of an alarm's setting.
static void alarm(Setting setting) {
    constexpr int32_t sounds = 1, vibrates = 2;
    constexpr int milliseconds = 400;
    // With 1 it only sounds, with 2 it only vibrates, with 3 it does both and with 0 nothing.
    const int32_t ways = get(setting);
    if (ways & sounds)
        SoundMgr::PlayTableSound_DualLayout("UI_Warning", eSoundLayer::InGame, eSoundLayer::UI);
    if (ways & vibrates) vibrate(milliseconds);
}

static void alarmUnlessRecent(Setting setting, std::string_view key) {
    // The setting is tested first, so an alarm that is off does not ask for the time. Each alarm
    // has its own key and so its own interval.
    if (get(setting) && UILogic::GetRefreshTime(10, key).isFlag) alarm(setting);
}

void HPAlarmNotice() {
    // The fill amount is a fraction and the setting a percentage: with the setting at 30, a
    // quarter of the hit points gives 25 and sounds the alarm.
    if (UILogic::CharacterHpFillAmount() * 100 < float(get(Setting::HPAlarmValue)))
        alarmUnlessRecent(Setting::HPAlarm, "SettingPanelHPAlarmNotice");
}

void InvenAlarmNotice() {
    // Unlike the alarm for hit points, this one already sounds when the limit is just reached.
    if (UILogic::InventoryWeightPercent() >= get(Setting::InvenAlarmValue))
        alarmUnlessRecent(Setting::InvenAlarm, "SettingPanelInvenAlarmNotice");
}

void DamageAlarmNotice() {
    alarmUnlessRecent(Setting::DamageAlarm, "SettingPanelDamageAlarmNotice");
}

// Has no interval of its own, so each call sounds the alarm if it is on.
void HPPotionCountAlarmNotice() {
    alarm(Setting::HPPotionAlarm);
}

}  // namespace halvard::SettingPanelFunction
