/*
 * Shows the quest panel and the popups around quests, rewards and payments. Each state first
 * writes what it needs into the shared stores, then opens its panel, since the panels take their
 * contents from those stores or from the arguments given to open. The mission group gets a small
 * page made here, because it has no tab to appear on. Two states go on to click an item once their
 * popup has settled.
 */
#include "client/data/UnitLookups.h"
#include "client/data/tables/ExpLowData.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/quests.h"
#include "client/ui/quests/UIAchieveRewardPopup.h"
#include "client/ui/quests/UIMIssionItemSeletPopup.h"
#include "client/ui/quests/UIQuestDirectPanel.h"
#include "client/ui/quests/UIQuestDonationPanel.h"
#include "client/ui/quests/UIQuestGroup_Mission.h"
#include "client/ui/teleport/UIFlorinPopupPanel.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Touch.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {

// Two item ids shared by the states below: the gold pays for the trip and is also among the
// received items, and the chest is both opened and received.
constexpr uint32_t kGold = 101010001, kMerchantsChest = 902450002;

static void showQuestTab(UIQuestPanel::eTab tab) {
    constexpr uint32_t veteran = 40;
    // Each normal quest gets progress 10 and each repeated one 3, whatever its own goal is, so the
    // rows differ in how far along they look.
    for (const auto& line : QuestStore::instance()->QuestNormalInfos) line->quest_progress_1 = 10;
    for (const auto& mission : QuestStore::instance()->QuestRepeatInfos) mission->quest_progress_1 = 3;
    // Experience is stored as a total, so the level is reached by copying the total that the table
    // gives for level 40. This has to happen before the panel opens and reads it.
    NetData::instance()->MainUserInfo->ullExp = LowDataMgr::GetExpInfo_Level(veteran)->TotalExp;
    open<UIQuestPanel>()->ToggleTab->OnEventClickToggle(int32_t(tab));
}

// A page for the group that no tab shows.
struct MissionPage : UIBasePanel {
    Ref<SceneObject> CloseButton;
    Ref<UIQuestGroup_Mission> Group;
    // The fields named here are those that the screen's layout refers to as "CloseButton" and
    // "Group", so a renamed field must be changed in both places.
    FIELDS(MissionPage, CloseButton, Group)
};
SCREEN(MissionPage, "Gallery/MissionPage")
HINTS(MissionPage, page(title("TitleLabel", "Missions"), "CloseButton", {part("Group").fill()}))

static void addMission(uint32_t slot, uint32_t quest, uint32_t progress) {
    // Builds one mission record and hands it over as a list of one, the form in which the store
    // takes missions. Slots are given by the caller, who must keep them distinct.
    const auto mission = makeRec<QuestMissionInfo>();
    mission->slot_id = slot;
    mission->quest_id = quest;
    mission->quest_progress_1 = progress;
    QuestStore::instance()->AddQuestMissionInfo({mission});
}

static void showMissions() {
    // Two missions and one event go into the store before the page opens. The group isn't driven
    // by a tab here, so Init and then Refresh are called by hand to build it and fill it.
    constexpr uint32_t wolves = 24531, skeletons = 24532, market = 24533;
    addMission(1, wolves, 12);
    addMission(2, skeletons, 10);
    const auto event = makeRec<QuestEventInfo>();
    event->quest_id = market;
    QuestStore::instance()->AddQuestEventInfo({event});
    const auto group = open<MissionPage>()->Group;
    group->Init();
    group->Refresh();
}

static Routine pickFromChest() {
    const auto popup = open<UIMIssionItemSeletPopup>({kMerchantsChest});
    co_await seconds(0.1f);
    // Takes the third icon of the list, so the chest must offer at least three items. The pause
    // gives the list time to be filled.
    raiseClick(popup->RewardItemList->GetItemList<UIItemIcon>()[2]->object());
}

static Routine donate() {
    constexpr uint32_t guildQuest = 30001, ore = 40332;
    // The amount is written as uint64_t because the arguments carry their own types; a plain 4
    // would arrive as an int.
    const auto panel = open<UIQuestDonationPanel>({guildQuest, ore, uint64_t(4)});
    co_await seconds(0.1f);
    raiseClick(panel->Item->object());
}

static void showReceivedItems() {
    // Zero stands for no quest: this popup shows a plain list of items that is passed in, where
    // the "achievement" state passes a quest id and no list.
    constexpr uint32_t noQuest = 0;
    open<UIAchieveRewardPopup>({noQuest,
                                UIAchieveRewardPopup::PlainList,
                                {{.Tid = kGold, .Count = 50'000}, {.Tid = kMerchantsChest, .Count = 1}}});
}

GALLERY(
    Missions,
    state<UIQuestPanel>("achievements", [] { showQuestTab(UIQuestPanel::eTab::Achieve); })
        .in(practice::loggedIn),
    state<UIQuestPanel>("daily missions", [] { showQuestTab(UIQuestPanel::eTab::DailyMission); })
        .in(practice::loggedIn),
    state<MissionPage>("", showMissions).in(practice::loggedIn),
    state<UIMIssionItemSeletPopup>("", pickFromChest).in(practice::loggedIn),
    state<UIQuestDonationPanel>("", donate).in(practice::loggedIn),
    state<UIAchieveRewardPopup>("achievement",
                                [] {
                                    open<UIAchieveRewardPopup>({24501u, UIAchieveRewardPopup::Achievement});
                                })
        .in(practice::loggedIn),
    state<UIAchieveRewardPopup>("list", showReceivedItems).in(practice::loggedIn),
    state<UIQuestDirectPanel>("",
                              [] {
                                  // The u suffixes make both arguments unsigned, as with the quest
                                  // id of the achievement popup.
                                  open<UIQuestDirectPanel>({25001u, 1u});
                              })
        .in(village),
    state<UIFlorinPopupPanel>("", [] {
        // The text, the currency and the price are separate arguments. The empty Action means that
        // agreeing has no effect in the gallery.
        open<UIFlorinPopupPanel>({"Pay for the trip to the troll?", kGold, uint64_t(250), Action<>()});
    }).in(practice::loggedIn))

}  // namespace halvard::gallery
