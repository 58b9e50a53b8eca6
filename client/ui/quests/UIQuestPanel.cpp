/*
 * Runs the quest screen: four tabs over four stacked groups, of which one shows. CurrentTab is the
 * shared state that picks the group to show and refresh. Init() prepares the groups and subscribes
 * to quest and inventory events, LateInit() draws for the first time, and after that a tab change
 * refreshes at once while events go through RefreshSoon(). Hidden groups are not refreshed by
 * events, so choosing a tab has to do it.
 */
#include "client/ui/quests/UIQuestPanel.h"

#include "client/base/EventListner.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/store/MyCharacter.h"
#include "client/services/Hud.h"
#include "client/services/RedDotManager.h"
#include "client/ui/quests/UIQuestGroup_Line.h"
#include "client/ui/quests/UIQuestGroup_Rewards.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/UIObjects.h"
#include "client/widgets/parts/UIToggleTab.h"

namespace halvard {

constexpr uint32_t questsTitle = 91250011, mainTab = 10000615, subTab = 10000708, achievementsTab = 91250013,
                   dailyTab = 91250014;

// Main and Sub share one group class, and Line tells the two apart. It is set while the layout is
// built.
static UiBox questLine(std::string_view name, eQuestGroup line) {
    return hint::part<UIQuestGroup_Line>(name).as("Groups").with<UIQuestGroup_Line>(
        [line](UIQuestGroup_Line& group) { group.Line = line; });
}

SCREEN(UIQuestPanel, "Popup/Quest/UIQuestPanel")
HINTS(UIQuestPanel, page(title(questsTitle), "CloseButton",
                         {tabs("ToggleTab", {mainTab, subTab, achievementsTab, dailyTab},
                               ERedDotPoints::HUD_MENU_QUEST_TAB),
                          stack({questLine("Main", eQuestGroup::Main), questLine("Sub", eQuestGroup::Sub),
                                 part<UIQuestGroup_Achieve>("Achieve").as("Groups"),
                                 part<UIQuestGroup_DailyMission>("DailyMission").as("Groups")})
                              .fill()}))

void UIQuestPanel::Init() {
    closeSound = "UI_CloseBtn";
    onClick(CloseButton, bind<&UIQuestPanel::Close>(this));
    // Every group is prepared here, also those of hidden tabs, since OnEventToggleTab() refreshes
    // a group without preparing it.
    for (const auto& group : Groups) group->Init();
    ToggleTab->Init(int32_t(CurrentTab), bind<&UIQuestPanel::OnEventToggleTab>(this));
    onEvent<&UIQuestPanel::RefreshSoon>(this, QuestUpdateEvent, QuestCompleteEvent, InventoryUpdateEvent,
                                        InventoryItemInfoUpdateEvent);
}

void UIQuestPanel::LateInit() {
    UIPage::LateInit();
    Refresh();
}

void UIQuestPanel::Refresh() {
    constexpr uint32_t dailyMissionLevel = 40;
    // Checked at each refresh, so the tab opens as soon as the level is reached: at 39 it is
    // inactive, at 40 active.
    ToggleTab->ActiveTab(int32_t(eTab::DailyMission), UILogic::CharacterLv() >= dailyMissionLevel);
    // CurrentTab doubles as the index into Groups, so tabs and groups in the layout must keep the
    // order of eTab.
    UILogic::showOnly(Groups, CurrentTab);
    Groups.at(size_t(CurrentTab))->Refresh();
}

void UIQuestPanel::RefreshSoon() {
    // Dropping the pending refresh before setting a new one turns a burst of events, say a
    // completed quest and its three new items, into a single Refresh().
    cancel("Refresh");
    after(0, "Refresh", [this] { Refresh(); });
}

void UIQuestPanel::OnEventToggleTab(int32_t tab) {
    // Choosing the tab that already shows neither refreshes nor touches the red dots.
    if (eTab(tab) == CurrentTab) return;
    CurrentTab = eTab(tab);
    RedDotManager::OnEventQuestTab(uint32_t(tab));
    Refresh();
}

void UIQuestPanel::Close() {
    RedDotManager::OnEventQuestPanelClose();
    UIPage::Close();
}

}  // namespace halvard
