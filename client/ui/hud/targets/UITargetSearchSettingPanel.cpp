/*
 * Lets the player choose the order of the target search and the monsters and players it lists. The
 * check boxes are built from the same filter tables that the search asks, so both agree on which
 * bit belongs to which box. While the popup is open, the choice lives only in its widgets:
 * LateInit sets tabs and ticks from the settings, clicks switch them, and OnClickCloseButton turns
 * them back into settings and saves them.
 */
#include "client/ui/hud/targets/UITargetSearchSettingPanel.h"

#include "client/game/rules/relics/WarPossessionHelper.h"
#include "client/game/rules/settings/ServerSaveConfigLogic.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/StageStore.h"
#include "client/ui/settings/SettingPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"

namespace halvard {

// Makes one box for each row of the table, so a new filter gets its box without a change here. The
// column's name is the one under which the panel later finds the boxes.
static UiBox filterBoxes(std::string_view name, uint32_t heading, std::span<const ScanFilter> filters) {
    using namespace hint;
    UiBoxes boxes;
    for (const ScanFilter& filter : filters)
        boxes.push_back(checkBox(filter.checkBox, filter.caption, "CheckOn"));
    return card({caption(heading).tint(theme::gold).height(30), column(name, boxes).gap(4)})
        .align(Pivot::Top)
        .fill();
}

static UiBox searchSettings() {
    using namespace hint;
    constexpr uint32_t titleText = 91300002, byDistance = 91300003, byPriority = 91300004,
                       monsters = 91300005, players = 91300006, allSettings = 91300007;
    return popup(
        720,
        {header(title(titleText), "CloseButton"),
         row("Tab_ScanTargetSelect", {tabButton("ButtonDistance", byDistance).width(0),
                                      tabButton("ButtonPriority", byPriority).width(0)}),
         row({filterBoxes("Tab_ScanExceptMonster", monsters, monsterFilters()),
              filterBoxes("Tab_ScanExceptPlayer", players, playerFilters())}),
         footer({button("PreferencesButton", allSettings), mainButton("CloseButton2", texts::confirm)})});
}

SCREEN(UITargetSearchSettingPanel, "Popup/HUD/UITargetSearchSettingPanel")
HINTS(UITargetSearchSettingPanel, searchSettings())

static Ref<SceneObject> tickOf(const Ref<SceneObject>& boxes, const ScanFilter& filter) {
    // The active state of this child is the tick itself; nothing else records it until the popup
    // closes. The name must match the one given to checkBox.
    return boxes->child(filter.checkBox)->child("CheckOn");
}

// Ties each column of boxes to its table and its setting. Init, LateInit and OnClickCloseButton
// all go through these groups, so that clicking, loading and saving cannot mix them up.
auto UITargetSearchSettingPanel::groups() const -> std::array<Group, 2> {
    return {{{Tab_ScanExceptMonster, monsterFilters(), Setting::ScanMonster},
             {Tab_ScanExceptPlayer, playerFilters(), Setting::ScanPlayer}}};
}

void UITargetSearchSettingPanel::Init() {
    IsNotOpenSleepPanel = true;
    // A click only switches the tick and leaves the setting as it was.
    for (const Group& group : groups())
        for (const ScanFilter& filter : group.filters)
            onClick(group.boxes->child(filter.checkBox), eUISoundCommon::CheckBox,
                    [tick = tickOf(group.boxes, filter)] { tick->setActive(!tick->activeSelf()); });
    for (bool isDistance : {true, false})
        onClick(Tab_ScanTargetSelect->child(isDistance ? "ButtonDistance" : "ButtonPriority"),
                eUISoundCommon::Confirm,
                bind(this, [this, isDistance] { OnClickButtonScanTargetSelect(isDistance); }));
    onClick(PreferencesButton, bind<&UITargetSearchSettingPanel::OnClickPreferencesButton>(this));
    // Both buttons do the same: neither closes the popup without saving.
    for (const auto& button : {CloseButton, CloseButton2})
        onClick(button, eUISoundCommon::Confirm, bind<&UITargetSearchSettingPanel::OnClickCloseButton>(this));
}

void UITargetSearchSettingPanel::LateInit() {
    using enum CallBackConditionFunction;
    UIBasePanel::LateInit();
    AddCallBackConditionFunction(CallBackConditionType::Immediately,
                                 {OnCloseTargetSelect, OnCloseNpcFunction, OnCloseHudFrontSimple});
    AddCallBackConditionFunction(CallBackConditionType::Close, {OnCloseToolTip});

    // 0 is the search by distance, as in scanTargets; any other value shows as priority.
    OnClickButtonScanTargetSelect(get(Setting::ScanTarget) == 0);
    for (const Group& group : groups()) {
        // Reads the lowest bit for the first box and shifts once per box. With 5 among the
        // monsters, the first and third boxes are ticked: current battle and aggressive.
        int32_t chosen = get(group.setting);
        for (const ScanFilter& filter : group.filters) {
            tickOf(group.boxes, filter)->setActive(chosen & 1);
            chosen >>= 1;
        }
    }
    // Hides the box but leaves its tick as loaded, so closing the popup writes the same bit back.
    Tab_ScanExceptMonster->child("CheckBoxHolything")->setActive(WarPossessionHelper::isContentsOpen());
    // Grey only shows that the button is out of use; the click itself is refused in
    // OnClickPreferencesButton.
    if (StageStore::instance()->isInfinityTowerPlaying)
        for (const auto& widget : PreferencesButton->allInChildren<Widget>(true))
            widget->color = rgb(150, 150, 150);
}

// Keeps exactly one of the two marks active. OnClickCloseButton reads the distance mark alone and
// takes its absence as priority.
void UITargetSearchSettingPanel::OnClickButtonScanTargetSelect(bool isDistance) {
    Tab_ScanTargetSelect->child("ButtonDistance/Select")->setActive(isDistance);
    Tab_ScanTargetSelect->child("ButtonPriority/Select")->setActive(!isDistance);
}

void UITargetSearchSettingPanel::OnClickPreferencesButton() {
    if (StageStore::instance()->isInfinityTowerPlaying) return;
    // Played here and not by onClick, so that a refused click stays silent.
    SoundMgr::PlayUISound(eUISoundCommon::Confirm);
    UIMgr::Open<SettingPanel>();
    // Closes without going through OnClickCloseButton, so this way out writes no settings.
    Close();
}

void UITargetSearchSettingPanel::OnClickCloseButton() {
    const bool isDistance = Tab_ScanTargetSelect->child("ButtonDistance/Select")->activeSelf();
    set(Setting::ScanTarget, isDistance ? 0 : 1);
    for (const Group& group : groups()) {
        // The reverse of the loop in LateInit: ticks on the first and fifth boxes give 1 + 16 =
        // 17. The bit moves on for empty boxes too, to stay in step with the table.
        int32_t chosen = 0, bit = 1;
        for (const ScanFilter& filter : group.filters) {
            if (tickOf(group.boxes, filter)->activeSelf()) chosen |= bit;
            bit <<= 1;
        }
        set(group.setting, chosen);
    }
    Close();
    // Comes after all three settings are written, since it is given no values of its own.
    ServerSaveConfigLogic::SettingPanelSaveServerData();
}

}  // namespace halvard
