/*
 * Tests the quest panel's achievements and daily missions, with the rewards, badges, chests and
 * guild donations around them. The character's quests are written into the practice server's saved
 * data before the login, which carries them to the client; later changes arrive as messages. Tests
 * compare a one-line summary of the rows with the expected text, claim a reward through its button
 * and then count the items. Several depend on the daily reset at five o'clock and set the server's
 * time themselves.
 */
#include "client/base/EventListner.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/quests.h"
#include "client/services/RedDotManager.h"
#include "client/spare/ui/quests/UIQuestGroup_Mission.h"
#include "client/ui/quests/UIAchieveRewardPopup.h"
#include "client/ui/quests/UIMIssionItemSeletPopup.h"
#include "client/ui/quests/UIQuestDonationPanel.h"
#include "client/ui/quests/UIQuestGroup_Rewards.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Tween.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Quests.h"
#include "tests/client/PlayTest.h"

namespace halvard {

// The group that no tab shows.
struct MissionTestPage : UIBasePanel {
    Ref<UIQuestGroup_Mission> Group;
    FIELDS(MissionTestPage, Group)
};
// Gives the group a screen of its own, since open() works with panels and not with groups.
SCREEN(MissionTestPage, "Test/MissionTestPage")

namespace {

constexpr uint32_t kGold = 101010001, kOre = 902100061, kPelt = 902100062, kManaPotion = 901000002;

struct Missions : PlayTest {
    // Passes its arguments on to questLine: the quest, its step, its progress and the date of the
    // last claim. The last ones may be left out. Call it before logIn.
    void addLine(auto... state) { me.saved.listQuestNormalInfo.push_back(practice::questLine(state...)); }
    // Without a date the reward counts as not yet taken. The update date is the server's present
    // one, so the progress belongs to today and is not reset as old.
    void addDaily(uint32_t quest, uint32_t progress, const std::string& taken = UILogic::unsetDate) {
        const auto mission = me.saved.listQuestRepeatInfo.emplace_back(makeRec<QuestRepeatInfo>());
        mission->quest_id = quest;
        mission->quest_progress_1 = progress;
        mission->quest_complete_dt = taken;
        mission->last_upd_dt = practice::Server::date();
    }
    // Raises the tab's event directly, so a test need not know where the button lies. The frame
    // lets the rows appear before they are read.
    Ref<UIQuestPanel> openTab(UIQuestPanel::eTab tab) {
        const auto panel = open<UIQuestPanel>();
        panel->ToggleTab->OnEventClickToggle(int32_t(tab));
        frames(1);
        return panel;
    }
    static bool isCelebrated() { return bool(findOne<UIAchieveRewardPopup>()); }
    // What the rows of a tab say and offer, from top to bottom.
    static std::string listed() {
        std::string all;
        for (const auto& row : findAll<UIQuestGroup_RewardItem>()) {
            // The button wins over the mark, so a row that showed both would read as waiting.
            const char* state = row->GetRewardButton->activeSelf()     ? "waits"
                                : row->IsGetRewardObject->activeSelf() ? "taken"
                                                                       : "open";
            all += row->TitleLabel->text() + " " + state + " ";
        }
        return all;
    }
    // Returns null when no row has the title. The rows change after a claim, so tests look them up
    // again instead of keeping them.
    static Ref<UIQuestGroup_RewardItem> row(std::string_view title) {
        for (const auto& row : findAll<UIQuestGroup_RewardItem>())
            if (row->TitleLabel->text() == title) return row;
        return nullptr;
    }
};

TEST_F(Missions, AchievementsGoFromLevelToLevel) {
    constexpr uint32_t wolves = 24501, smith = 24503, talk = 24504;
    addLine(wolves, 1, 10);
    addLine(smith, 1, 0, "2030-03-04 12:00:00");  // the last level, long claimed
    addLine(talk, 1, 0);
    logIn();
    const auto panel = openTab(UIQuestPanel::eTab::Achieve);
    // The smith's achievement is finished and claimed, so it has no row at all.
    EXPECT_EQ(listed(), "Wolf hunter waits Well acquainted open ");
    EXPECT_EQ(row("Wolf hunter")->ProgressValueLabel->text(), "[ffff00]10/10[-]");

    tap(row("Wolf hunter")->GetRewardButton);
    until(isCelebrated);
    const auto popup = findOne<UIAchieveRewardPopup>();
    EXPECT_TRUE(shows(popup, "Achievement"));
    EXPECT_TRUE(shows(popup, "Defeat grey wolves [ffff00](10/10)[-]"));
    EXPECT_EQ(popup->RewardList->GetItemList<UIItemIcon>().size(), 2u);
    EXPECT_EQ(me.count(kGold), 50'000u);
    // The next level takes the place of the claimed one. Its slider stands at 0.2 and not at zero,
    // because the progress made so far carries over.
    EXPECT_EQ(listed(), "Wolf hunter II open Well acquainted open ");
    EXPECT_FLOAT_EQ(row("Wolf hunter II")->ProgressSlider->value(), 0.2f);
}

TEST_F(Missions, WhoAskedForATalkGivesTheReward) {
    constexpr uint32_t talk = 24504;
    addLine(talk, 1, 1);
    logIn();
    loadScene();
    // Tells whether tapping the button sent the claim. The old requests are cleared first, so that
    // an earlier claim cannot be taken for this one.
    const auto claim = [&] {
        sent.clear();
        openTab(UIQuestPanel::eTab::Achieve);
        tap(row("Well acquainted")->GetRewardButton);
        return lastSent<ReqQuestComplete>() != nullptr;
    };
    // Too far from the giver to claim: the client asks whether to travel there instead. From the
    // place at 9 further down, the claim goes through.
    CharacterMgr::instance()->MainPlayer->object()->setPosition({11, 0, -6});
    EXPECT_FALSE(claim());
    // Makes the first journey fail. The panel must then stay open, as the player has not gone
    // anywhere.
    refuse<ReqQuestMove>();
    confirm();
    EXPECT_TRUE(findOne<UIQuestPanel>());
    EXPECT_FALSE(claim());
    confirm();
    EXPECT_TRUE(lastSent<ReqQuestMove>());
    EXPECT_FALSE(findOne<UIQuestPanel>()) << "the giver would wait behind it";
    EXPECT_EQ(refusal(), "Your reward is waiting at the end of the road.");
    CharacterMgr::instance()->MainPlayer->object()->setPosition({9, 0, -6});
    EXPECT_TRUE(claim());
}

TEST_F(Missions, DailyMissionsBeginAnewAtTheResetHour) {
    constexpr uint32_t boars = 24511, skeletons = 24512, potions = 24513, achievement = 24501;
    setLevel(40);
    addDaily(potions, 3);
    // One minute apart, on either side of the reset. At 04:59 on 6 March the day that began on the
    // 5th at 05:00 still runs, so the first date belongs to the day before and its reward waits
    // again, while the second counts as taken.
    addDaily(boars, 5, "2030-03-05 04:59:00");
    addDaily(skeletons, 8, "2030-03-05 05:00:00");
    // An achievement among the daily missions must not get a row on this tab.
    addDaily(achievement, 10);
    logIn();
    NetData::instance()->SetServerTime(DateTime(2030, 3, 6, 4, 59));
    openTab(UIQuestPanel::eTab::DailyMission);
    EXPECT_EQ(listed(), "Meadow patrol waits Bones to dust taken To your health waits ");
    NetData::instance()->SetServerTime(DateTime(2030, 3, 6, 5));
    // The clock already stands at five for both events, so the difference comes from the event's
    // hour: the rows are refreshed when the reset hour is announced, not at the one before.
    for (int32_t hour : {4, 5}) {
        fire(UpdateTimeEvent, hour);
        EXPECT_EQ(row("Bones to dust")->GetRewardButton->activeSelf(), hour == 5);
    }
    tap(row("To your health")->GetRewardButton);
    until(isCelebrated);
    EXPECT_TRUE(shows(findOne<UIAchieveRewardPopup>(), "Daily mission"));
    EXPECT_EQ(me.count(kManaPotion), 10u);
}

// Also for a character that plays on.
TEST_F(Missions, AreCountedAnewEachDay) {
    constexpr uint32_t potions = 24513, healingPotion = 901000001;
    // Fixes the server's clock before the mission is added, because addDaily stamps it with the
    // present date.
    setUtcNow(DateTime(2030, 3, 5, 12));
    addDaily(potions, 2);
    logIn();
    const auto drink = [&] {
        practice::countForQuests(me, practice::eQuestCompleteType_UseItem, healingPotion);
        return uint32_t(me.saved.listQuestRepeatInfo[0]->quest_progress_1);
    };
    EXPECT_EQ(drink(), 3u);
    setUtcNow(DateTime(2030, 3, 6, 12));
    // The three from the day before are dropped first, then this drink is counted.
    EXPECT_EQ(drink(), 1u);
    // Lets the real time run again; the fixed clock would otherwise carry over into later tests.
    setUtcNow({});
}

TEST_F(Missions, TheWorldsMissionIsAnotherOneEachDay) {
    const auto world = me.saved.QuestWorldDailyMissioninfo = makeRec<QuestWorldDailyMissionInfo>();
    world->mission_id = 24521;
    world->mission_start_dt = practice::Server::date();
    world->mission_complete_dt = UILogic::unsetDate;
    setLevel(40);
    give(kPelt, 7);
    logIn();
    openTab(UIQuestPanel::eTab::DailyMission);
    // Looks the row up at every call, so it also works after a claim has refreshed the list.
    const auto glows = [](const char* title) {
        return row(title)
            ->RewardList->GetItemList<UIItemIcon>()[0]
            ->object()
            ->child("DailyItemEffect")
            ->activeSelf();
    };
    EXPECT_EQ(listed(), "Pelts for the garrison waits ");
    EXPECT_TRUE(glows("Pelts for the garrison"));
    tap(row("Pelts for the garrison")->GetRewardButton);
    until(isCelebrated);
    // Handing in the mission costs 5 of the 7 pelts.
    EXPECT_EQ(me.count(kPelt), 2u);
    EXPECT_TRUE(shows(findOne<UIAchieveRewardPopup>(), "Bring wolf pelts [ffff00](5/5)[-]"));
    EXPECT_EQ(listed(), "Pelts for the garrison taken ");
    EXPECT_FALSE(glows("Pelts for the garrison"));
}

TEST_F(Missions, BadgesShowWhileARewardWaits) {
    using enum ERedDotPoints;
    // Lists the lit tabs by number and adds "menu" for the badge that leads to the panel. Here 2
    // is the tab of the achievements and 3 that of the daily missions.
    const auto lit = [] {
        std::string tabs;
        for (uint64_t tab = 0; tab < 4; ++tab)
            if (RedDotManager::IsShowRedDot(HUD_MENU_QUEST_TAB, tab)) tabs += std::to_string(tab) + " ";
        return tabs + (RedDotManager::IsShowRedDot(HUD_MENU_QUEST, 0) ? "menu" : "");
    };
    setLevel(40);
    addLine(24503, 1);                            // asks for ore
    // One short of the 10 needed, so it lights nothing yet. The date belongs to the level before
    // and must not make this one count as claimed.
    addLine(24501, 1, 9, "2026-03-04 12:00:00");  // when the level before was claimed
    addDaily(24511, 5);
    logIn();
    RedDotManager::Init();
    EXPECT_EQ(lit(), "3 menu");
    give(kOre, 50);
    // The ore in the bag is itself the progress: 50 fulfil the achievement, and taking away a
    // single one puts the badge out again.
    EXPECT_EQ(lit(), "2 3 menu");
    me.take(kOre, 1);
    frames(1);
    EXPECT_EQ(lit(), "3 menu");
    // Changes a copy, so the client can learn of the tenth wolf only through the message. The
    // record is the last one because it was added last.
    const auto wolves = makeRec<QuestNormalInfo>(*me.saved.listQuestNormalInfo.back());
    wolves->quest_progress_1 = 10;
    me.send(NotiQuestUpdate{.listQuestNormalInfo = {wolves}});
    pass(0.1f);
    EXPECT_EQ(lit(), "2 3 menu");
    openTab(UIQuestPanel::eTab::DailyMission);
    tap(row("Meadow patrol")->GetRewardButton);
    until(isCelebrated);
    EXPECT_EQ(lit(), "2 menu");
    // The badges are shared by all tests, so what was set up here is removed again.
    RedDotManager::Clear();
}

TEST_F(Missions, OfSlotsAndEvents) {
    constexpr uint32_t wolves = 24531, skeletons = 24532, market = 24533;
    const auto addMission = [&](uint32_t slot, uint32_t quest, uint32_t progress) {
        const auto mission = me.saved.listQuestMissionInfo.emplace_back(makeRec<QuestMissionInfo>());
        mission->slot_id = slot;
        mission->quest_id = quest;
        mission->quest_progress_1 = progress;
    };
    const auto group = open<MissionTestPage>()->Group;
    // Init has to come before the first Refresh. Without missions the group shows its notice
    // instead of rows.
    group->Init();
    group->Refresh();
    EXPECT_TRUE(group->EmptyNoticeLabel->object()->activeSelf());

    addMission(1, wolves, 3);
    addMission(2, skeletons, 25);
    me.saved.listQuestEventInfo.emplace_back(makeRec<QuestEventInfo>())->quest_id = market;
    logIn();
    group->Refresh();
    EXPECT_FALSE(group->EmptyNoticeLabel->object()->activeSelf());
    EXPECT_EQ(group->ListCountLabel->text(), "MISSION : [ffffff]2/3[-]");
    EXPECT_TRUE(group->AutoMove_Button->activeInHierarchy());
    const auto rows = findAll<UIQuestGroup_MissionItem>();
    // Selecting one row deselects the other, and the buttons below then act for the selected
    // mission.
    tap(rows[1]->ClickButton);
    EXPECT_FALSE(rows[0]->SelectSprite->activeSelf());
    EXPECT_TRUE(rows[1]->SelectSprite->activeSelf());
    tap(group->RewardGet_Button);
    const auto request = lastSent<ReqQuestComplete>();
    ASSERT_TRUE(request);
    // The claim names the slot of the selected mission; zero says that no reward was chosen.
    EXPECT_EQ(request->QuestSlot, 2u);
    EXPECT_EQ(request->SelectRewardTid, 0u);
}

TEST_F(Missions, OneThingOutOfAChest) {
    constexpr uint32_t armourers = 902450001, merchants = 902450002, bow = 902100008, jewel = 901000004,
                       jewelProduct = 5;
    give(armourers), give(merchants);
    // Opens the box and taps the thing at the given place, counted from zero, without confirming.
    const auto pick = [&](uint32_t box, size_t place) {
        const auto popup = open<UIMIssionItemSeletPopup>({box});
        tap(popup->RewardItemList->GetItemList<UIItemIcon>().at(place)->object());
        return popup;
    };
    auto popup = pick(armourers, 1);
    EXPECT_TRUE(popup->ItemNamePanel->object()->activeSelf());
    // The same popup now shows other contents. A pick kept from the first box would point at
    // something the player has not chosen, so confirming must send nothing.
    open<UIMIssionItemSeletPopup>({merchants});  // another box clears the pick
    tap(popup->ConfirmButton);
    EXPECT_FALSE(lastSent<ReqUseItem>());

    popup = pick(merchants, 2);
    tap(popup->ConfirmButton);
    until([&] { return me.count(jewel) == 1; });
    // The request carries the number of the product within the box, not that of the item it
    // contains.
    EXPECT_EQ(lastSent<ReqUseItem>()->SelectValue_1, jewelProduct);
    until([&] { return !popup; });
    tap(pick(armourers, 1)->ConfirmButton);
    // A bow is equipment and arrives as a piece in its own list, so it is looked for there and not
    // by a count.
    until([&] { return !me.saved.listEquipmentInfo.empty(); });
    EXPECT_EQ(me.saved.listEquipmentInfo.back()->Tid, bow);
}

TEST_F(Missions, DonationsNeverExceedTheNeed) {
    constexpr uint32_t quest = 30001, aim = 40332, goal = 20;
    // The most that can be given is the smaller of what is held and what is still missing: 20 less
    // 15 leaves 5. Beyond the goal the difference must not wrap round to a huge number, and a
    // progress of 2 to the power of 32 must not be cut to 32 bits, where it would read as zero and
    // ask for 20.
    const struct {
        uint64_t progress, held;
        int64_t most;
    } cases[] = {{0, 15, 15}, {15, 80, 5}, {goal, 80, 0}, {goal + 1, 80, 0}, {1ull << 32, 80, 0}};
    practice::admit(practice::foundGuild(server, "Oak"), me);
    for (const auto& test : cases) {
        // Empties the stock first, so that the character holds exactly the number of the case.
        me.take(kOre, me.count(kOre));
        give(kOre, test.held);
        pass(0.1f);
        const auto panel = open<UIQuestDonationPanel>({quest, aim, test.progress});
        const auto pad = panel->CalculatorPanel;
        sent.clear();
        // Confirming without a pick must send nothing. A stray request would show in the check for
        // one below, or in the final count.
        tap(pad->ConfirmButton);  // nothing is picked yet
        tap(panel->Item->object());
        tap(pad->AllButton);
        EXPECT_EQ(pad->GetValue(), test.most);
        tap(pad->ConfirmButton);
        EXPECT_EQ(lastSent<ReqGuildQuestAdditem>() != nullptr, test.most > 0);
        pass(0.5f);
        EXPECT_EQ(me.count(kOre), test.held - uint64_t(test.most));
        // The panel may have closed by itself after a donation; otherwise it would stay open under
        // the next case.
        if (panel) panel->Close();
    }
    // Goes straight to the server, past the limits of the panel. The first two cases have already
    // given 15 and 5, which is the whole goal, so the server must turn this down and leave all 80
    // ores.
    me.client->receive(ReqGuildQuestAdditem{.QuestTid = quest, .ItemTid = kOre, .ItemCnt = 5});
    EXPECT_EQ(me.count(kOre), 80u) << "others have given the rest, and his ore is lost";
}

}  // namespace
}  // namespace halvard
