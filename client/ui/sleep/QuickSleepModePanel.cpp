/*
 * Lets the player check a few options and the mana potion, then moves on to the sleep screen or to
 * the full settings. Init binds the buttons and the saving of settings, and LateInit switches the
 * sound and fills the rows. The way out matters for the sound: a plain close brings the world
 * back, while a close that follows the start of sleep mode leaves it silent. Each entry into sleep
 * mode from here opens the new screen first and closes this one a moment later.
 */
#include "client/ui/sleep/QuickSleepModePanel.h"

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "client/services/SoundMgr.h"
#include "client/ui/hud/field/HudItemSlot.h"
#include "client/ui/settings/SettingPanel.h"
#include "client/ui/settings/SettingRows.h"
#include "client/ui/sleep/SleepModePanel.h"
#include "client/ui/sleep/SleepStatus.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/AnimatedTemplate.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Scroll.h"

namespace halvard {

constexpr uint32_t sleepTitle = 91330001, settingsText = 10000044, beginText = 91330005;

SCREEN(QuickSleepModePanel, "Popup/SleepMode/QuickSleepModePanel")
HINTS(QuickSleepModePanel, states({{"FadeIn", 0, 1}}),
      popup({1200, 660}, {header(title(sleepTitle), "CloseButton"),
                          row({column({part<SleepStatus>("Status"), row({space(), part("MpPotionItem")}),
                                       space(), button("SettingButton", settingsText).width(0),
                                       mainButton("ConfirmButton", beginText).width(0)})
                                   .width(360),
                               scroll("OptionView", {list("Options", settingRow(4))}).fill()})
                              .gap(20)
                              .fill()}))

// Those of the settings screen, but with thresholds to the percent.
static const std::vector<SettingEntry>& sleepOptions() {
    using enum Setting;
    // Built on the first call and shared by later ones, so the rows can refer to the same entries
    // for as long as the program runs.
    static const std::vector<SettingEntry> options = [] {
        std::vector<SettingEntry> chosen;
        // The order here is the order of the rows on the screen.
        for (const Setting setting :
             {HPPotionAutoUseValue, MPPotionAutoUseValue, MPPotionBuffSkillUse, MPPotionPvpSkillUse,
              QuickSlotAutoBuff, SavePowerMode, MannerMode, MannerModePartyGuildExcept}) {
            // Each setting listed above must have an entry in settingEntries(), because the result
            // of the search is dereferenced straight away. What is pushed is a copy, so the finer
            // step below leaves the entry of the settings screen untouched.
            chosen.push_back(*std::ranges::find(settingEntries(), setting, &SettingEntry::setting));
            chosen.back().control.step = 1;
        }
        return chosen;
    }();
    return options;
}

void QuickSleepModePanel::Init() {
    using enum CallBackConditionFunction;
    IsNotOpenSleepPanel = true;
    HUDPanel::OnEnableTargetSelect(false);
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseNpcFunction, OnCloseHUDFrondPanels});
    onClick(CloseButton, eUISoundCommon::Close, bind<&QuickSleepModePanel::Close>(this));
    onClick(SettingButton, eUISoundCommon::Confirm, bind<&QuickSleepModePanel::OpenSettings>(this));
    onClick(ConfirmButton, "UI_MapClose", bind<&QuickSleepModePanel::OnEnterSleepModePanel>(this));
    onEvent<&QuickSleepModePanel::ShowManaPotions>(this, ItemDataUpdateEvent);
    // Saving hangs on both hiding and closing, so changed options are handed over whichever way
    // the panel goes.
    onHide.push_back(ServerSaveConfigLogic::SettingPanelSaveServerData);
    onClose.push_back(ServerSaveConfigLogic::SettingPanelSaveServerData);
}

void QuickSleepModePanel::LateInit() {
    UIBasePanel::LateInit();
    SoundMgr::SetLayer(eSoundLayer::Direction, false, true);
    // Sleep mode keeps the world silent.
    OnCloseEventCBList.push_back([] {
        // Asked at the moment of closing, not when the callback is added. After
        // OnEnterSleepModePanel the sleep screen is already open and is found, so the sound stays
        // off; after the close button none is found and the layer comes back.
        if (!findOne<SleepModePanel>()) SoundMgr::SetLayer(eSoundLayer::InGame, true, false);
    });
    ShowManaPotions();
    Options->Show(sleepOptions(), &SettingRowItem::SetData);
}

void QuickSleepModePanel::ShowManaPotions() {
    constexpr uint32_t manaPotions = 301020010;
    const auto potion = LowDataMgr::GetItemInfo_ItemGroup(manaPotions);
    // Without a row for the group the slot is given 0 in place of an item.
    MpPotionItem->SetData(potion ? potion->TID : 0, false);
}

void QuickSleepModePanel::OpenSettings() {
    Close();
    UIMgr::Open<SettingPanel>();
}

void QuickSleepModePanel::OnEnterSleepModePanel() {
    constexpr float untilItIsDark = 0.2f;
    UILogic::OnMainCameraEnable(false);
    UIMgr::Open<SleepModePanel>();
    // This panel stays for 0.2 seconds more, so that it covers the change until the sleep screen
    // has come up. Closing it first would also make the check in the close callback find no sleep
    // screen and turn the sound on.
    after(untilItIsDark, [this] { Close(); });
}

}  // namespace halvard
