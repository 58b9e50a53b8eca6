/*
 * Plays quests through the real screens against the practice server: talks, popups, claims,
 * teleports and walks. Tests set the saved quest line with stand(), log in so that the client
 * receives it, then tap widgets and check the screens, the last request sent or the server's
 * player. QuestScreens runs in an empty world, QuestJourney adds creatures and is used with a
 * loaded scene, and JourneyToTheWolves starts each test with a teleport already confirmed. Server
 * answers take frames to arrive, which is why steps are separated by frames(), pass() or until().
 */
#include <set>

#include "client/base/EventListner.h"
#include "client/data/QuestLookups.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/net/protocol/quests.h"
#include "client/services/HUDPanel.h"
#include "client/ui/character/CharacterInfoPanel.h"
#include "client/ui/character/LevelUpPanel.h"
#include "client/ui/hud/field/UINpcTalkPanel.h"
#include "client/ui/hud/field/UIQuestAndParyPanel.h"
#include "client/ui/inventory/InventoryPanel.h"
#include "client/ui/iteminfo/UIItemPopupPanel.h"
#include "client/ui/quests/QuestLogic.h"
#include "client/ui/quests/QuestTravel.h"
#include "client/ui/quests/UIQuestDetail.h"
#include "client/ui/quests/UIQuestDirectPanel.h"
#include "client/ui/quests/UIQuestGroup_Line.h"
#include "client/ui/quests/UIQuestPanel.h"
#include "client/ui/quests/UIQuestSelectPopup.h"
#include "client/ui/shop/npc/NPCShopPanel.h"
#include "client/ui/teleport/UIFlorinPopupPanel.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/services/Preferences.h"
#include "engine/text/Format.h"
#include "practice/server/Combat.h"
#include "practice/server/features/Quests.h"
#include "tests/client/PlayTest.h"
#include "tests/client/data/TestRows.h"

namespace halvard {

// Holds the quest tabs alone, so that tests without a loaded scene can open them as a screen.
struct QuestTabs : UIBasePanel {
    QuestTabs() { LeavesPlayerFree = true; }  // as the HUD
    Ref<UIQuestAndParyPanel> Tabs;
    FIELDS(QuestTabs, Tabs)
};
SCREEN(QuestTabs, "Test/QuestTabs")
HINTS(QuestTabs, part("Tabs"))

namespace {

using PopupState = UIQuestSelectPopup::eState;

// The number 25011 is both maren here and the quest sharpEyes below. That is no clash, since one
// is passed as an NPC and the other as a quest.
constexpr uint32_t maren = 25011, wolfPelt = 902100062, scrollOfReturn = 901000003;
constexpr uint32_t welcome = 1, shadows = 25002, pelts = 25003, sharpEyes = 25011, provisions = 25106;

struct QuestScreens : PlayTest {
    explicit QuestScreens(practice::WorldSettings world = kEmptyWorld) : PlayTest({}, world) {
        preferences().clear();
        gallery::mountContent(UIMgr::UITexturesPrefabName);
        // Both lines must be saved before logIn(), which is when the client gets them.
        stand(eQuestGroup::Main, 1);
        stand(eQuestGroup::Sub, 1);
        logIn();
    }

    // Changes the server's saved line of this group, adding it if there is none, and reopens it by
    // unsetting the completion date. A client that is already logged in needs another logIn()
    // afterwards. The returned reference is to the saved record itself, so a test can watch its
    // progress.
    QuestNormalInfo& stand(eQuestGroup group, uint32_t level, uint32_t progress = 0) {
        auto& lines = me.saved.listQuestNormalInfo;
        auto line = findBy(lines, &QuestNormalInfo::quest_group, uint32_t(group));
        if (!line) line = lines.emplace_back(makeRec<QuestNormalInfo>());
        line->quest_group = uint32_t(group);
        line->quest_level = level;
        line->quest_progress_1 = progress;
        line->quest_complete_dt = UILogic::unsetDate;
        return *line;
    }
};

TEST_F(QuestScreens, FirstQuestLeadsToTheNext) {
    auto& tabs = *open<QuestTabs>()->Tabs;
    tap(findOne<UIQuestDirectPanel>()->SkipButton);
    EXPECT_TRUE(shows(&tabs, "A warm welcome"));
    fire(NpcUpdateEvent, maren);
    pass(3);  // the reward offers itself after a talk
    auto popup = findOne<UIQuestSelectPopup>();
    ASSERT_TRUE(popup);
    tap(popup->CompleteButton);
    // The handle turns false once its popup is gone.
    EXPECT_FALSE(popup);
    EXPECT_EQ(me.level(), 2u);
    pass(3);
    // The level has risen, but the panel for it waits until the popup with the received items is
    // closed.
    EXPECT_FALSE(findOne<LevelUpPanel>());
    tap(findOne<UIItemPopupPanel>()->CloseButton);
    pass(3);
    EXPECT_TRUE(findOne<LevelUpPanel>());
    pass(12);
    EXPECT_FALSE(findOne<UIQuestSelectPopup>());  // while points are spent
    findOne<CharacterInfoPanel>()->Close();
    // Takes the popup inside the condition, so the lines below work on the one that ended the
    // wait.
    until([&] { return bool(popup = findOne<UIQuestSelectPopup>()); });  // and so does the next quest
    EXPECT_TRUE(shows(popup, "Grey shadows"));
    tap(popup->AcceptButton);
    EXPECT_TRUE(shows(&tabs, "Grey shadows"));
    EXPECT_TRUE(shows(&tabs, "Defeat grey wolves [ffff00](0/5)[-]"));
}

TEST_F(QuestScreens, ChosenRewardIsClaimed) {
    // Makes the quest a matter of handing over 4 pelts. The doubled braces come out of formatText
    // as single ones. The title is read from the existing row while the arguments are evaluated,
    // before the new row takes its place.
    const TestRows handOver(QuestLowData::QuestObjectiveInfoList,
                            formatText(R"([
        {{"TID_ui": 25003, "ObjectiveGroup_ui": 25003, "ObjectiveType_ui": 20, "Value_ui": 4, "Item_ui": {0},
          "ObjectiveTitle_ui": {1}}}])",
                                       wolfPelt, LowDataMgr::GetQuestObjectiveInfo(pelts)->ObjectiveTitle));
    stand(eQuestGroup::Main, 3);
    logIn();
    auto& tabs = *open<QuestTabs>()->Tabs;
    give(wolfPelt, 3);
    EXPECT_TRUE(shows(&tabs, "Collect wolf pelts [ffff00](3/4)[-]"));
    give(wolfPelt, 1);
    auto popup = open<UIQuestSelectPopup>({pelts, PopupState::GetReward, 0});
    tap(popup->CompleteButton);
    EXPECT_FALSE(lastSent<ReqQuestComplete>());  // nothing is chosen yet
    tap(popup->Detail->SelectRewardList->GetItemList<UIItemIcon>().at(0)->object());
    tap(popup->CompleteButton);
    EXPECT_EQ(lastSent<ReqQuestComplete>()->SelectRewardTid, scrollOfReturn);
    EXPECT_EQ(me.count(scrollOfReturn), 2u);
    // The claim takes the 4 pelts that were asked for.
    EXPECT_EQ(me.count(wolfPelt), 0u);
}

TEST_F(QuestScreens, ScreenListsTheLineAndClaims) {
    // Progress 5 fulfils the second quest, so it can be claimed at once. With the first quest
    // past, the panel reads (1/4), and (2/4) after the claim.
    stand(eQuestGroup::Main, 2, 5);
    logIn();
    auto panel = open<UIQuestPanel>();
    EXPECT_TRUE(shows(panel, "Wolves at the fence"));
    EXPECT_TRUE(shows(panel, "(1/4)"));
    auto line = cast<UIQuestGroup_Line>(panel->Groups.at(0));
    tap(line->RewardGetButton);
    EXPECT_EQ(lastSent<ReqQuestComplete>()->QuestId, shadows);
    EXPECT_TRUE(shows(panel, "(2/4)"));
    // The same line widget moves on to the next quest instead of being replaced.
    EXPECT_EQ(line->InfoTitleLabel->text(), "Pelts for the winter");
    panel->ToggleTab->OnEventClickToggle(1);
    frames(1);
    EXPECT_TRUE(shows(panel, "Sharp eyes"));
    EXPECT_FALSE(panel->ToggleTab->GetButtonArr().at(3)->activeSelf());  // below level 40
}

TEST_F(QuestScreens, TeleportTellsWhyNot) {
    // Neither case gets as far as the confirmation: sharpEyes has no destination, and for welcome
    // the player was given no gold to pay the 20.
    const struct {
        uint32_t quest;
        std::string_view reason;
    } cases[] = {{sharpEyes, "This quest doesn't lead anywhere."},
                 {welcome, "Not enough Gold: you need 20."}};
    for (const auto& test : cases) {
        UIQuestHelper::QuestTeleport(test.quest);
        frames(1);
        EXPECT_TRUE(shows(findOne<ToastErrorPanel>(), test.reason));
        EXPECT_FALSE(findOne<UIFlorinPopupPanel>());
    }
}

TEST_F(QuestScreens, NobodyPaysForTheWayToWhatIsDoneMeanwhile) {
    stand(eQuestGroup::Main, 2);
    logIn();
    give(practice::kMoney, 100);
    UIQuestHelper::QuestTeleport(shadows);
    frames(6);
    // The five kills are counted while the confirmation is open. The frames after it let the news
    // reach the client, so the tap finds the quest done and must send no request.
    practice::countForQuests(me, practice::eQuestCompleteType_MonsterKill, 0, 5);
    frames(2);
    tap(findOne<UIFlorinPopupPanel>()->ConfirmButton);
    EXPECT_FALSE(lastSent<ReqQuestTeleport>());
    EXPECT_EQ(toast(), "Completed");
}

TEST_F(QuestScreens, SampleLinesLeadToTheirEnds) {
    // High enough for the sample quests to be accepted in turn.
    setLevel(10);
    for (const auto group : {eQuestGroup::Main, eQuestGroup::Sub}) {
        bool isLast = false;
        // Walks a line from its first quest to the row marked QuestGroupLast. The assertion on the
        // quest also ends the loop if the line breaks off earlier.
        for (int number = 1; !isLast; ++number) {
            const auto quest = UIQuestHelper::GetLineQuest(group).quest;
            ASSERT_TRUE(quest) << number;
            // Noted before the claim, because afterwards the line no longer stands at this quest.
            isLast = quest->QuestGroupLast;
            // The first quest is already under way from the fixture's stand(); the later ones have
            // to be accepted.
            if (number > 1) UILogic::ServerQuestAccept(quest->TID, {});
            frames(5);
            for (const auto& objective : UIQuestHelper::GetQuestObjectiveInfos(quest->TID)) {
                // Item objectives are met from the inventory and the others by counting, so both
                // are done without asking which kind it is.
                if (const uint32_t item = objective.QuestObjectiveInfo->Item) give(item, 9);
                for (uint32_t i = 0; i < objective.QuestObjectiveInfo->Value; ++i)
                    practice::countForQuests(me, [](const auto&) { return true; });
            }
            frames(5);
            EXPECT_EQ(UIQuestHelper::GetQuestState(quest->TID), eQuestState::NowComplete) << quest->TID;
            UILogic::ServerQuestComplete(quest->TID, 0, 0, {});
            frames(5);
        }
        EXPECT_FALSE(UIQuestHelper::GetLineQuest(group).quest);
    }
}

TEST_F(QuestScreens, OfAnAreaTheLatestQuestIsActive) {
    const TestRows quests(QuestLowData::QuestInfoList, R"([
        {"TID_ui": 1, "QuestType_b": 62, "QuestSubGroup_ui": 5, "RepeatCnt_ui": 1},
        {"TID_ui": 2, "QuestType_b": 62, "QuestSubGroup_ui": 5, "RepeatCnt_ui": 1},
        {"TID_ui": 3, "QuestType_b": 1}])");
    // Held by reference, so the records added below land in the store itself.
    auto& records = QuestStore::instance()->QuestAreaInfos;
    const auto activate = [&](uint32_t quest, const char* date) {
        const auto record = records.emplace_back(makeRec<QuestAreaInfo>());
        record->quest_id = quest;
        record->quest_active_dt = date;
        record->quest_complete_cnt = 1;
    };
    activate(1, "2024-03-04 10:00:00");
    EXPECT_TRUE(UIQuestHelper::IsActiveAreaQuest(1));
    EXPECT_TRUE(UIQuestHelper::IsOtherActiveAreaQuest(*LowDataMgr::GetQuestInfo(1)));
    // Both quests are of sub group 5, so the later date takes the active place from quest 1.
    activate(2, "2024-03-05 10:00:00");
    EXPECT_FALSE(UIQuestHelper::IsActiveAreaQuest(1));
    EXPECT_TRUE(UIQuestHelper::IsActiveAreaQuest(2));
    EXPECT_FALSE(UIQuestHelper::IsOtherActiveAreaQuest(*LowDataMgr::GetQuestInfo(1)));
    // Without a date quest 2 drops out, and quest 1 is the latest again.
    records.back()->quest_active_dt = UILogic::unsetDate;
    EXPECT_TRUE(UIQuestHelper::IsActiveAreaQuest(1));
    EXPECT_FALSE(UIQuestHelper::IsAreaQuestTid(3));
}

TEST_F(QuestScreens, EverySpeechHasAFaceAndFitsIntoItsBox) {
    // A speech has several rows with the same DirectGroup; the set opens each speech once.
    std::set<uint32_t> speeches;
    for (const auto line : QuestLowData::DirectInfoList) speeches.insert(line->DirectGroup);
    for (const uint32_t speech : speeches) {
        SCOPED_TRACE(speech);
        const auto panel = open<UIQuestDirectPanel>({speech, 0u});
        // Each tap brings the next line, and the panel's handle turns false when the speech is
        // over. The limit of 20 keeps a speech that doesn't end from hanging the test. Faults are
        // looked for before the tap, while the line is still on screen.
        for (size_t line = 0; panel && line < 20; ++line) {
            expectNoFaults();
            tap(panel->NextSprite);
            pass(0.6f);
        }
    }
}

struct QuestJourney : QuestScreens {
    QuestJourney() : QuestScreens({.gifts = false, .creatures = true, .companion = false}) {}
};

TEST_F(QuestJourney, LeadsToTheElderAndTalks) {
    loadScene();
    tap(findOne<UIQuestDirectPanel>()->SkipButton);
    tap(HUDPanel::part<UIQuestAndParyPanel>()->GetQuestItemHud(welcome)->ClickObject);
    until([] { return bool(findOne<UINpcTalkPanel>()); });
}

TEST_F(QuestJourney, NobodySpeaksOnWithWhoFallsOrIsTakenAway) {
    loadScene();
    // The first ending takes all of the hero's hit points, the second moves him to another stage.
    // Being revived after each round lets the second talk begin with a living hero.
    const std::function<void()> ends[] = {[&] { practice::hurt(me, me, me.hp); },
                                          [&] { me.teleport(outerStage, practice::startOf(outerStage)); }};
    for (const auto& end : ends) {
        const auto talk = open<UINpcTalkPanel>({maren});
        ASSERT_TRUE(talk);
        end();
        pass(3);
        EXPECT_FALSE(talk);
        me.revive();
    }
}

TEST_F(QuestJourney, LeadsToAMerchantAndOpensHisShop) {
    stand(eQuestGroup::Main, 13);
    logIn();
    loadScene();
    open<InventoryPanel>();  // makes way for him
    tap(HUDPanel::part<UIQuestAndParyPanel>()->GetQuestItemHud(provisions)->ClickObject);
    until([] { return bool(findOne<NPCShopPanel>()); });
}

TEST_F(QuestJourney, TellsWhoIsThereAlready) {
    constexpr uint32_t hildaIsDone = 1, salvage = 25103;
    // With the first progress already at 1, the way leads to a place where the hero stands at the
    // start.
    stand(eQuestGroup::Main, 10, hildaIsDone);
    logIn();
    loadScene();
    tap(HUDPanel::part<UIQuestAndParyPanel>()->GetQuestItemHud(salvage)->ClickObject);
    pass(0.5f);
    EXPECT_EQ(toast(), "You're already there.");
}

TEST_F(QuestJourney, TurnsBackForAnotherQuest) {
    constexpr uint32_t hildaIsDone = 1, salvage = 25103;
    stand(eQuestGroup::Main, 10, hildaIsDone);
    logIn();
    loadScene();
    const auto net = NetData::instance();
    const auto hero = CharacterMgr::instance()->MainPlayer;
    // Sets up a walk to another NPC by hand, with a move target, a target type and an NPC. Tapping
    // the quest must drop all three: the hero ends below x = 2 instead of near 11, and the NPC is
    // 0 again.
    MClient::SetMoveTarget({11, 0, -6}, false);
    net->SetSelectQuestTargetType(eQuestNextStateType::NpcTalk);
    hero->FunctionNPCTargetSuid = 1;
    tap(HUDPanel::part<UIQuestAndParyPanel>()->GetQuestItemHud(salvage)->ClickObject);
    until([&] { return net->SelectQuestTargetType() == eQuestNextStateType::None; });
    EXPECT_LT(hero->position().x, 2);
    EXPECT_EQ(hero->FunctionNPCTargetSuid, 0u);
}

TEST_F(QuestJourney, ALateAnswerLeadsNobodyAcrossAnotherMap) {
    loadScene();
    tap(findOne<UIQuestDirectPanel>()->SkipButton);
    // Must come before the tap. The answer is held back for 3 seconds, so the hero is on the other
    // map when it arrives.
    delay<ReqQuestMove>(3);
    tap(HUDPanel::part<UIQuestAndParyPanel>()->GetQuestItemHud(welcome)->ClickObject);
    me.teleport(outerStage, practice::startOf(outerStage));
    until([&] { return refusal() == "That's on another map."; });
    EXPECT_EQ(NetData::instance()->SelectQuestTargetType(), eQuestNextStateType::None);
}

struct JourneyToTheWolves : QuestJourney {
    // Initialised after the base class has logged in at level 1 but before the constructor's body,
    // so the second logIn() already sees level 2.
    const QuestNormalInfo& line = stand(eQuestGroup::Main, 2);
    JourneyToTheWolves() {
        logIn();
        loadScene();
        give(practice::kMoney, 100);
        teleport();
    }
    void teleport() {
        UIQuestHelper::QuestTeleport(shadows);
        frames(6);
        tap(findOne<UIFlorinPopupPanel>()->ConfirmButton);
    }
};

TEST_F(JourneyToTheWolves, EndsInAHunt) {
    until([&] { return me.stage && me.stage->tid == outerStage; });
    // The fare of 20 from the 100 given has been paid once.
    EXPECT_EQ(me.count(practice::kMoney), 80u);
    until([&] { return line.quest_progress_1 > 0; });

    const auto net = NetData::instance();
    // On the same stage the teleport leads straight to the target, so the wait is for a target
    // type first and for the automatic hunt after it.
    teleport();  // within the stage
    until([&] { return net->SelectQuestTargetType() != eQuestNextStateType::None; });
    until([&] { return net->AutoGameMode(); });
}

TEST_F(JourneyToTheWolves, GoesOnThoughTheConfirmationIsTappedTwice) {
    // The last touch was on the confirm button. Its place is touched again directly, since the
    // popup may already be gone.
    const Vec2 place = currentTouch().position;
    touchDown(0, place);
    touchUp(0, place);
    until([&] { return me.stage && me.stage->tid == outerStage; });
}

TEST_F(JourneyToTheWolves, IsPaidOnceByTheImpatient) {
    // Waits for the cast, so that the second attempt falls into the middle of the first. Two fares
    // would leave 60 instead of 80.
    until([] { return CharacterMgr::instance()->IsMainPlayerCastingQuestTeleport(); });
    teleport();
    EXPECT_EQ(toast(), "You're on your way.");
    until([&] { return me.stage && me.stage->tid == outerStage; });
    EXPECT_EQ(me.count(practice::kMoney), 80u);
    until([&] { return line.quest_progress_1 > 0; });
}

TEST_F(JourneyToTheWolves, EndsWhereItBeganIfTheFareIsGone) {
    const uint32_t home = me.stage->tid;
    until([] { return CharacterMgr::instance()->IsMainPlayerCastingQuestTeleport(); });
    // Leaves 10, less than the fare, while the cast is still running. That exactly 10 remain at
    // the end shows that nothing was charged.
    me.take(practice::kMoney, 90);
    pass(5);
    EXPECT_FALSE(CharacterMgr::instance()->IsMainPlayerCastingQuestTeleport());
    EXPECT_EQ(me.stage->tid, home);
    EXPECT_EQ(me.count(practice::kMoney), 10u);
}

TEST_F(JourneyToTheWolves, DoesNotBeginOnFootWhenTheTeleportIsBrokenOff) {
    const auto heroes = CharacterMgr::instance();
    const Vec3 place = heroes->MainPlayer->position();
    // The goal for the walk after arrival is set by now, so breaking off the cast must also
    // discard it, or the hero would set out on foot.
    until([] { return NetData::instance()->SelectQuestTargetType() != eQuestNextStateType::None; });
    heroes->MainPlayerCancelCasting();
    pass(2);
    EXPECT_EQ(heroes->MainPlayer->position(), place);

    constexpr uint32_t cave = 3;
    me.teleport(cave, practice::startOf(cave));  // nor where somebody else has taken him
    // Waits for the scene itself, because a leftover goal could only take effect once the new map
    // is there.
    until([&] { return engine.activeScene().name == "Cave"; });
    pass(2);
    EXPECT_EQ(NetData::instance()->SelectQuestTargetType(), eQuestNextStateType::None);
}

}  // namespace
}  // namespace halvard
