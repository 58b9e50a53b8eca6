// The monster war against the practice server, by touches.

#include "client/game/rules/arena/MonsterWar.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/store/ArenaStore.h"
#include "client/net/protocol/arena_war.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/arena/ArenaFighter.h"
#include "client/ui/arena/war/UIFIghtBattlePanel_New.h"
#include "client/ui/arena/war/UIFIghtResultPanel_New.h"
#include "client/ui/arena/war/UIFIghtTicketPanel_New.h"
#include "client/ui/arena/war/UIFightBattleEntryPanel_New.h"
#include "client/ui/arena/war/UIFightBattleRefundPanel_New.h"
#include "client/ui/hud/party/UIPartyNoticePopup.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "client/world/hero/UseItemRequests.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/input/Input.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Finger.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Camera.h"
#include "tests/client/ui/arena/HallTest.h"

namespace halvard {
namespace {

using namespace MonsterBattleMgr;

// Item numbers: two kinds of tickets that pay for a bet, and what a won bet with the silver one
// brings.
constexpr uint32_t paper = 205011011, silver = 205013011, silverPrize = 905000013;

// Takes the player through the hall by taps. A bet on blue is on the race's first monster, one on
// red on the second, which decides who must win for the result a test wants.
struct MonsterWarTest : HallTest {
    // Goes the player's way, with the question before entering. The frame in between lets the
    // question open, as confirm needs it. Tests that call ConfirmMonsterBattle directly skip the
    // question.
    Ref<UIFightBattleEntryPanel_New> enter() {
        EnterMonsterBattle();
        frames(1);
        confirm();
        return appears<UIFightBattleEntryPanel_New>();
    }
    // Needs a ticket in the bag, given beforehand, because the bet is placed without choosing one.
    Ref<UIFIghtBattlePanel_New> bet() {
        tap(enter()->TeamGroup_Blue->EnterButton);
        return appears<UIFIghtBattlePanel_New>();
    }
    // The key is held for one frame and released for two, so that both changes are seen and their
    // effects can follow.
    void press(Key key) {
        input().key(key, true);
        frames(1);
        input().key(key, false);
        frames(2);
    }
    // Being back takes three things: the battle is over, the field's interface camera is on again,
    // and the hall's own interface root is gone, leaving one.
    static bool isInField() {
        return !MonsterBattleActive() && UIMgr::UICamera()->enabled() && findAll<UiRoot>().size() == 1;
    }
};

TEST_F(MonsterWarTest, ABetIsPlacedHelpedAndWon) {
    loadScene();
    // Kept to prove that the hall uses another camera and that leaving gives back this very one.
    const auto field = mainCamera();
    give(silver);
    const auto entry = enter();
    EXPECT_NE(mainCamera(), field);
    tap(entry->TeamGroup_Red->TicketSelectButton);
    tap(findOne<UIFIghtTicketPanel_New>()->Items[2]->object());
    EXPECT_EQ(preferences().getInt("MonsterWarSelectItdmTid_Team1"), int(silver)) << "crosswise, as ever";
    tap(entry->TeamGroup_Red->EnterButton);
    const auto battle = appears<UIFIghtBattlePanel_New>();
    // The ticket is spent when the bet is placed, not when the race ends.
    EXPECT_EQ(me.count(silver), 0u);
    EXPECT_TRUE(battle->Team2->MyTeamObject->activeSelf());
    EXPECT_EQ(battle->Team1->Fighter->NameLabel->text(),
              fighterName(race()->monster_id_1) + " (first bet: Nobody)");

    tap(battle->HelpButton);
    EXPECT_FALSE(lastSent<ReqMonsterWarBuffClick>()) << "the fight has not begun";
    // Jumps the clock to the start of the fight without drawing the time between; the half second
    // after it lets the fighters appear.
    advance(float(MonsterWar::secondsUntil(MonsterWar::RaceTimes(*race()).fight)));
    go(0.5f);
    // Stops the test here if a fighter is missing, as the help that follows is meant for a running
    // fight.
    ASSERT_TRUE(CharacterMgr::instance()->GetUnit(1) && CharacterMgr::instance()->GetUnit(2));
    for (int i = 0; i < 5; ++i) {
        tap(battle->HelpButton);
        go(0.1f);
    }
    // Each tap may stand in either of the two counts, so only their sum must be 5.
    EXPECT_EQ(ArenaStore::instance()->CurrentBuffCnt + ArenaStore::instance()->Team2_CurrentBuffValue, 5u);
    EXPECT_TRUE(battle->Effect_Button_Wait->activeSelf());
    // The server adds a hundred helps at once, which uses up what is possible without as many
    // taps.
    practice::helpFighter(server, 1, 100);
    go(4);
    EXPECT_FALSE(battle->Effect_Button_Wait->activeSelf()) << "no more help is possible";
    EXPECT_TRUE(battle->Team2->Effect_Use->activeSelf());

    practice::endRace(server, race()->monster_id_2);
    const auto result = appears<UIFIghtResultPanel_New>();
    EXPECT_TRUE(result->WinGroup->activeSelf());
    // The tap comes long before the panel would close by itself, so it is the tap that collects
    // the prize.
    go(1.1f);
    tap(result->BlackSprite);
    EXPECT_EQ(me.count(silverPrize), 1u);
    // Longer than the panel would have stayed open: the prize must not be collected a second time.
    go(7);
    EXPECT_EQ(me.count(silverPrize), 1u);
    tap(appears<UIFightBattleEntryPanel_New>()->CloseButton);
    EXPECT_TRUE(isInField());
    EXPECT_EQ(mainCamera(), field);
    // The fighters are removed a little after the hall, so they get half a second.
    go(0.5f);
    EXPECT_FALSE(CharacterMgr::instance()->GetUnit(1));
}

TEST_F(MonsterWarTest, ABetWhoseAnswerIsLostIsKnownAfterTheNextTry) {
    constexpr float untilNextTry = 3;
    give(paper);
    const auto entry = enter();
    // Holds the answer back for 0.3 seconds so that the line breaks before it arrives. The client
    // then does not know of its bet until the second tap, after the line is back.
    delay<ReqMonsterWarBatting>(0.3);
    tap(entry->TeamGroup_Blue->EnterButton);
    interruptLine(1);
    go(untilNextTry);
    tap(entry->TeamGroup_Blue->EnterButton);
    go(0.5f);
    EXPECT_TRUE(MonsterWar::betOn(*race()));
}

TEST_F(MonsterWarTest, WhatClosesByItselfIsCollectedUnseen) {
    give(paper);
    const auto battle = bet();
    // The bet was on the first monster, so the second one's victory makes it a lost one.
    practice::endRace(server, race()->monster_id_2);
    EXPECT_TRUE(appears<UIFIghtResultPanel_New>()->LoseGroup->activeSelf());
    // Nobody taps: within 6.5 seconds both the result and the battle screen close by themselves.
    // Even a lost bet brings an item, and it must be there shortly after.
    go(6.5f);
    EXPECT_FALSE(battle);
    EXPECT_FALSE(findOne<UIFIghtResultPanel_New>());
    go(0.5f);
    EXPECT_EQ(me.count(905000021), 1u);
}

// Its notice may come after that of the next race.
TEST_F(MonsterWarTest, TheResultIsThatOfTheRaceThatHasEnded) {
    give(paper);
    bet();
    // A copy, so that setting a winner changes only the notices sent here and not the server's own
    // race.
    const auto ended = makeRec<MonsterWarRaceInfo>(*race());
    ended->battle_complete_type = practice::Won;
    ended->win_monster_id = ended->monster_id_1;
    const auto& next = practice::racesOf(server).NextMonsterWarRaceInfos;
    // The notice of the next race comes first and already names the ended one as previous. The
    // result must still be found by the ended race: the player's bet on its first monster is
    // recognised, so it is a win and not watched only.
    me.send(
        NotiChangeMonsterWarBattingInfo{.NewMonsterWarRaceInfo = next[0], .PrevMonsterWarRaceinfo = ended});
    me.send(NotiMonsterWarEndGame{.PrevMonsterWarRaceinfo = ended});
    const auto result = appears<UIFIghtResultPanel_New>();
    EXPECT_FALSE(result->isWatchMode());
    EXPECT_TRUE(result->WinGroup->activeSelf());
}

TEST_F(MonsterWarTest, ARaceThatIsCalledOffGivesTheTicketBackOnce) {
    give(paper);
    bet();
    // A winner of 0 means that the race is called off.
    practice::endRace(server, 0);
    const auto refund = appears<UIFightBattleRefundPanel_New>();
    // Two more races bring further notices while the refund is open, and none of them may open a
    // second refund or a result.
    practice::beginRace(server);
    practice::beginRace(server);
    go(6);
    EXPECT_EQ(findAll<UIFightBattleRefundPanel_New>().size(), 1u);
    EXPECT_FALSE(findOne<UIFIghtResultPanel_New>()) << "nobody has won";
    // The back key must not leave the hall past an open refund; only its button gives the ticket
    // back. After that, neither the key nor three more seconds bring the refund up again.
    press(Key::Escape);
    EXPECT_TRUE(MonsterBattleActive());
    tap(refund->Btn);
    EXPECT_EQ(me.count(paper), 1u);
    press(Key::Escape);
    go(3);
    EXPECT_FALSE(findOne<UIFightBattleRefundPanel_New>());
}

// No ticket is given and no bet placed, so there is nothing to refund and no result to show, only
// the way back to the entry panel.
TEST_F(MonsterWarTest, WhoWatchesAFightThatIsCalledOffReturnsToTheBets) {
    tap(enter()->BtnWatch);
    const auto battle = appears<UIFIghtBattlePanel_New>();
    practice::endRace(server, 0);
    appears<UIFightBattleEntryPanel_New>();
    EXPECT_FALSE(battle);
    EXPECT_FALSE(findOne<UIFIghtResultPanel_New>());
    EXPECT_FALSE(findOne<UIFightBattleRefundPanel_New>());
}

TEST_F(MonsterWarTest, AClaimWithoutAnAnswerEndsTheVisit) {
    constexpr float untilGivenUp = 61;
    give(paper);
    bet();
    practice::endRace(server, race()->monster_id_1);
    const auto result = appears<UIFIghtResultPanel_New>();
    go(1.1f);
    // The claim's answer never comes, so the waiting indicator stays until it gives up.
    drop<ReqMonsterWarCalculate>();
    tap(result->BlackSprite);
    EXPECT_TRUE(UIMgr::IsShowIndicator()) << "whoever waits is told when the line breaks";
    // Has to be announced before the frame that logs it.
    expectLog("인디게이터 에러 발생");
    // A single frame of 61 seconds outlasts the wait. The visit then ends in the field, and the
    // client tries to connect anew.
    frames(1, untilGivenUp);
    go(1);
    EXPECT_TRUE(isInField());
    EXPECT_TRUE(UILogic::IsReconnectTrying()) << "the login tells what was won";
}

TEST_F(MonsterWarTest, ItCanBeLeftAtAnyMoment) {
    // Leaves at different stages of arriving, from the very same frame, as go(0) does nothing, up
    // to 3 seconds later.
    for (const float moment : {0.f, 0.1f, 0.35f, 0.5f, 1.5f, 3.f}) {
        sent.clear();
        ConfirmMonsterBattle();
        go(moment);
        LeaveMonsterBattle();
        // Time for anything still loading to finish: a hall that arrives after the player has left
        // must be gone as well.
        go(4);
        EXPECT_TRUE(lastSent<ReqMonsterWarLeave>()) << moment;
        EXPECT_TRUE(isInField()) << moment;
        EXPECT_FALSE(findObject("Hall")) << moment;
    }
}

TEST_F(MonsterWarTest, WhoFallsMeanwhileIsBackInTheField) {
    enter();
    // A request with default values makes the hero fall, and the hall has to close without any
    // tap.
    me.client->receive(ReqTest_SetHpMp());
    go(0.5f);
    EXPECT_TRUE(isInField());
}

TEST_F(MonsterWarTest, AnInvitationIsSeenThere) {
    loadScene();
    enter();
    me.send(NotiInvitationCreateParty{.ullSenderCuid = 7, .strSenderNickName = "Bea"});
    const auto popup = appears<UIPartyNoticePopup>();
    // Lets the popup finish opening before its place on the screen is measured.
    pass(0.8f);
    // The hall has an interface root of its own, so the place must be worked out with the camera
    // of the root that holds the popup. The touch must then reach the button and nothing lying
    // over it.
    const auto root = popup->object()->inParents<UiRoot>();
    EXPECT_EQ(touchedObject(root->camera()->toScreen(popup->ConfirmButton->position())),
              popup->ConfirmButton);
    tap(popup->ConfirmButton);
    EXPECT_TRUE(lastSent<ReqInvitationCreatePartyAccept>());
}

// Accepted there, it leads back to the field; without an answer it waits on there.
TEST_F(MonsterWarTest, TheGuildsCallToARaidIsSeenThere) {
    constexpr float untilItTakesTaps = 1;
    loadScene();
    enter();
    // Sends the call and waits until its question takes taps, so each use below can answer at
    // once.
    const auto call = [&] {
        me.send(NotiGuildRaidInvitation());
        const auto popup = appears<UIPopupQuestion>();
        go(untilItTakesTaps);
        return popup;
    };
    const auto unanswered = call();
    const auto place =
        unanswered->object()->inParents<UiRoot>()->camera()->toScreen(unanswered->ConfirmButton->position());
    EXPECT_EQ(touchedObject(place), unanswered->ConfirmButton);
    // The hall's root goes away with the hall, so an unanswered question must move over to the
    // field's root to survive.
    LeaveMonsterBattle();
    go(0.1f);
    ASSERT_TRUE(unanswered);
    EXPECT_EQ(unanswered->object()->inParents<UiRoot>(), UIMgr::Root());
    // Closed first, because entering again asks a question of the same kind, and confirm would
    // otherwise meet this one.
    unanswered->Close();

    enter();
    tap(call()->ConfirmButton);
    go(0.1f);
    EXPECT_TRUE(isInField());
}

TEST_F(MonsterWarTest, WhatTheFieldTellsInTurnShowsThereInOnePlace) {
    enter();
    UIMgr::ShowToastNoticeMessagePanel("The server rests at noon.");
    UIMgr::ShowToastInfoMessagePanel("The Bone King has come.", true);
    UIMgr::ShowToastMessagePanel("Wolves", "Done", 2);
    // The order shown is not the order sent: the last message comes first and the first one last.
    // The waits add up, so the texts are checked after 1, 3 and 6 seconds.
    for (const auto& [seconds, text] :
         {std::pair(1, "Wolves: Done"), {2, "The Bone King has come."}, {3, "The server rests at noon."}}) {
        go(float(seconds));
        EXPECT_EQ(findOne<UIPopupToast>()->InfoLabel->text(), text);
    }
}

// As the next of some boxes that were bought together.
TEST_F(MonsterWarTest, ABoxThatOpensMeanwhileLeadsBackToTheField) {
    constexpr uint32_t armsBox = 903500001;
    enter();
    give(armsBox);
    // Opening the box starts the gacha event while the hall is still open. Once the event is
    // closed, the player must stand in the field and not in the hall.
    MClient::UseItem({.ItemId = armsBox}, {});
    go(0.5f);
    EXPECT_TRUE(GlobalGachaEventManager::EventActive());
    GlobalGachaEventManager::CloseEvent();
    go(0.5f);
    EXPECT_TRUE(isInField());
}

TEST_F(MonsterWarTest, ABetWithoutRowsOrRaceBarsNoOlderOnes) {
    // A reference, so past.back() below also sees what beginRace changes in the list.
    const auto& past = practice::racesOf(server).PrevMonsterWarRaceInfos;
    practice::beginRace(server);
    // Writes an unclaimed bet straight into the saved player. The client learns of it only through
    // the login that follows.
    const auto bet = [&](uint32_t number, uint32_t ticket) {
        const auto bet = me.saved.listMonsterWarBattingInfo.emplace_back(makeRec<MonsterWarBattingInfo>());
        bet->monster_battle_batting_gsn = bet->monster_battle_gsn = bet->monster_battle_race_id = number;
        bet->batting_ticket_id = ticket;
        bet->batting_monster_id = 50001;
        bet->reward_receive_type = 0;
    };
    bet(999999, paper);  // of a race that nobody knows any more
    // The race is known but the ticket 1 is not, the opposite of the bet before. Neither may keep
    // a result from being shown, claimed and closed.
    bet(*past.back()->monster_battle_gsn, 1);
    logIn();
    enter();
    const auto result = appears<UIFIghtResultPanel_New>();
    go(1.1f);
    tap(result->BlackSprite);
    EXPECT_TRUE(lastSent<ReqMonsterWarCalculate>());
    EXPECT_FALSE(result);
}

TEST_F(MonsterWarTest, AMessageKeepsTheBackKeyFromLeaving) {
    enter();
    UIMgr::OpenPopup("The server is going home.", says("read"));
    // The key belongs to the message on top, so the hall stays open below it.
    press(Key::Escape);
    EXPECT_TRUE(MonsterBattleActive());
}

TEST_F(MonsterWarTest, AClosedHallLeadsBackToTheField) {
    const std::string text = "The arena won't let you in right now.";
    // The server refuses the first visit; the player gets a reason and stays in the field.
    refuse<ReqMonsterWarEnter>();
    ConfirmMonsterBattle();
    go(0.5f);
    EXPECT_EQ(refusal(), text);
    // Lets the first toast go, so that the same text below can only come from the second failure.
    go(4);
    // Now the server agrees but no scene can be loaded. This is logged, and the player is told the
    // same as after a refusal.
    engine.sceneSource = {};
    expectLog("There is no scene");
    ConfirmMonsterBattle();
    go(1);
    EXPECT_EQ(refusal(), text);
    EXPECT_TRUE(isInField());
}

}  // namespace
}  // namespace halvard
