/*
 * Follows a climb through the tower: countdown, fight, result, reward and next floor, along with
 * the rules for the time left in other dungeons. Some tests play a fight on the practice server;
 * others open a panel with a handmade NotiInfinityGameClear or write records into the stores,
 * which lets them start in the middle. winFirstFloor is the usual start after a victory.
 */
#include "client/base/EventListner.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/DungeonEvents.h"
#include "client/game/rules/dungeons/DungeonTimes.h"
#include "client/game/rules/dungeons/InfinityTower.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/PartyStore.h"
#include "client/game/store/StageStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/commands.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/infinity_tower.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/stage.h"
#include "client/services/DailyReset.h"
#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "client/services/Waiting.h"
#include "client/ui/dungeons/InfinityTowerHudPanel.h"
#include "client/ui/dungeons/InfinityTowerResultPanel.h"
#include "client/ui/dungeons/InfinityTowerRewardPopup.h"
#include "client/ui/hud/field/HUDTimeAlarmEvent.h"
#include "client/ui/itemuse/ItemUseRules.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "engine/ui/Label.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

constexpr const char* date = "2024-03-04 10:00:00";
// The epoch stands for "not yet", both for clearing a floor and for taking its reward.
constexpr const char* never = "1970-01-01 00:00:00";

Rec<InfinityTowerInfo> floorRecord(uint32_t floor, const char* cleared, const char* taken) {
    const auto record = makeRec<InfinityTowerInfo>();
    record->floor_num = floor;
    record->clear_dt = cleared;
    record->reward_receive_dt = taken;
    return record;
}

struct Tower : PlayTest {
    // Of a floor that the server knows as cleared.
    Ref<InfinityTowerResultPanel> winFirstFloor() {
        // Server and result panel get the same record, so the reward that the panel offers is one
        // the server will also grant.
        const auto record = floorRecord(1, date, never);
        me.saved.listInfinityTowerInfo = {record};
        me.user().LastStageId = 3001;
        logIn();
        const auto result = makeRec<NotiInfinityGameClear>();
        result->Success = true;
        result->AddInfinityTowerInfo = record;
        return open<InfinityTowerResultPanel>({result});
    }
};

TEST_F(Tower, AFightIsCountedInAndItsTimeEndsWithADeath) {
    const DateTime start(2030, 6, 1, 3);
    setUtcNow(start);
    logIn();
    loadScene();
    me.teleport(3001, practice::startOf(3001));
    until([] { return bool(findOne<InfinityTowerHudPanel>()); });
    frames(2);
    const auto hud = findOne<InfinityTowerHudPanel>();
    EXPECT_TRUE(hud->CountObject->activeSelf() && !hud->EnterObject->activeSelf());
    until([&] { return hud->StartObject->activeSelf(); });
    EXPECT_TRUE(shows(hud, "180s"));
    // The request carries no values, so hp becomes zero and the character dies.
    me.client->receive(ReqTest_SetHpMp());
    // Ten more seconds on the clock would bring a running countdown to about 170s; an unchanged
    // 180s shows that the death has stopped it.
    setUtcNow(start + TimeSpan::fromSeconds(10));
    pass(2);
    EXPECT_TRUE(findOne<InfinityTowerResultPanel>() && shows(hud, "180s"));
    setUtcNow({});
}

TEST_F(Tower, TheNextFloorFollowsTheRewardOfTheLast) {
    // A cleared floor stays the current one until its reward is taken. The order of the records
    // does not matter, and after the third and last floor the number stays at 3 with isAllClear
    // set.
    const struct {
        Records<InfinityTowerInfo> records;
        uint32_t floor;
        bool isAllClear;
    } cases[] = {
        {{}, 1, false},
        {{floorRecord(1, date, never)}, 1, false},
        {{floorRecord(2, never, never), floorRecord(1, date, date)}, 2, false},
        {{floorRecord(1, date, date), floorRecord(2, date, date), floorRecord(3, date, date)}, 3, true}};
    for (const auto& [records, floor, isAllClear] : cases) {
        DungeonStore::instance()->listInfinityTowerInfo = records;
        EXPECT_EQ(towerProgress().floor, floor);
        EXPECT_EQ(towerProgress().isAllClear, isAllClear);
    }
}

TEST_F(Tower, ChargedTimeRunsAfterTheFreeTime) {
    UnitDungeonInfo record;
    record.free_duration_sec = 100;
    record.charge_duration_sec = 50;
    // Of 120 seconds the first 100 use up the free time and 20 come off the charged 50, which
    // leaves 30. Too long a stay ends at zero instead of wrapping round, and a negative one counts
    // as none.
    for (const auto& [inside, left] : {std::pair(0.0, DungeonTime{100, 50}),
                                       {99.0, {1, 50}},
                                       {120.0, {0, 30}},
                                       {1000.0, {0, 0}},
                                       {-5.0, {100, 50}}})
        EXPECT_EQ(timeLeft(record, inside), left) << inside;
}

TEST_F(Tower, NewsOfAnotherDungeonLeavesTheCountdownAlone) {
    constexpr uint32_t stage = 311, here = 31002, elsewhere = 31001;
    const auto time = makeRec<UnitDungeonInfo>(), other = makeRec<UnitDungeonInfo>();
    time->dungeon_id = here;
    time->free_duration_sec = 100;
    other->dungeon_id = elsewhere;
    gallery::mountContent();
    DungeonStore::instance()->AddUnitDungeonInfo(time);
    NetData::instance()->MainUserInfo->LastStageId = stage;
    UIMgr::ShowHUDPanel(true);
    frames(1);
    // Of 100 free seconds 60 are gone, so at most 40 may be left. A countdown restarted by the
    // news about the other dungeon would show more.
    NetData::instance()->SetServerTime(NetData::instance()->ServerTime() + TimeSpan::fromSeconds(60));
    fire(UnitDungeonInfoLowLevelUpdate, {other});
    const auto left = HUDPanel::part<HUDTimeAlarmEvent>()->timeLeftIn(here);
    ASSERT_TRUE(left);
    EXPECT_LE(left->free, 40);
}

TEST_F(Tower, DungeonTimeIsRenewedWithTheDayWhereverThePlayerIs) {
    constexpr uint32_t hunt = 31002;
    const auto& dungeon = *LowDataMgr::GetDungeonInfoInfo(hunt);
    const auto spent = makeRec<UnitDungeonInfo>();
    // Time is kept for the group, not for the single dungeon. The new record has no seconds in it,
    // so it counts as used up.
    spent->dungeon_id = dungeon.DungeonGroup;
    DungeonStore::instance()->AddUnitDungeonInfo(spent);
    EXPECT_EQ(timeLeftIn(dungeon).total(), 0u);
    beginDay();
    pass(1);
    EXPECT_EQ(timeLeftIn(dungeon).free, dungeon.PersonalUseTime);
}

TEST_F(Tower, PotionsHelpThereToo) {
    constexpr uint32_t healingPotion = 901000001, scrollOfReturn = 901000003;
    me.user().LastStageId = 3001;
    logIn();
    StageStore::instance()->isInfinityTowerPlaying = true;
    EXPECT_TRUE(UILogic::isItemUsePossible(healingPotion, false));
    EXPECT_FALSE(UILogic::isItemUsePossible(scrollOfReturn, false));
}

TEST_F(Tower, TheBackKeyDoesNotLoseTheNextFloor) {
    const auto result = winFirstFloor();
    tap(result->WinRewardGetButton);
    pass(2);
    const auto reward = findOne<InfinityTowerRewardPopup>();
    ASSERT_TRUE(reward);
    // Closing the popup directly skips its own buttons, as the back key does; the result must
    // still go on to the next floor.
    reward->Close();
    frames(2);
    EXPECT_TRUE(result->WinNextLevelStartButton->activeSelf());
}

TEST_F(Tower, TheBackKeyLeavesTheWaysOn) {
    UIMgr::IsEscape = true;
    // The first press asks whether to leave. The second must close neither the question nor the
    // screen below it; a reference to a destroyed screen would turn false.
    const auto leavesOpen = [](const Ref<UIBasePanel>& screen) {
        UIMgr::OnBackKey();
        const auto question = findOne<UIPopupQuestion>();
        UIMgr::OnBackKey();
        return question && question->running() && screen && screen->running();
    };
    EXPECT_TRUE(leavesOpen(open<InfinityTowerHudPanel>()));
    // The question is still open, as just tested, and would be mistaken for the one of the next
    // screen.
    findOne<UIPopupQuestion>()->Close();
    EXPECT_TRUE(leavesOpen(winFirstFloor()));
}

TEST_F(Tower, WhoFallsAfterTheVictoryHasStillWon) {
    const auto result = winFirstFloor();
    // To the client the fight seems to be still on, so the death could be taken for a defeat and
    // replace the result.
    StageStore::instance()->isInfinityTowerPlaying = true;
    me.client->receive(ReqTest_SetHpMp());
    pass(1);
    EXPECT_TRUE(result->WinRewardGetButton->activeInHierarchy());
}

TEST_F(Tower, TheQuestionWhetherToLeaveEndsWithTheFight) {
    tap(open<InfinityTowerHudPanel>()->CloseButton);
    EXPECT_NE(question(), "");
    fire(InfinityTowerEndGame, true);
    frames(2);
    EXPECT_EQ(question(), "");
}

TEST_F(Tower, AClimberSeesThatItsRankHasRisen) {
    me.user().LastStageId = 3001;
    logIn();
    const auto result = makeRec<NotiInfinityGameClear>();
    result->Success = true;
    result->AddInfinityRankingInfo = makeRec<InfinityRankingInfo>();
    result->AddInfinityRankingInfo->ranking = 3;
    // A negative change means a climb: four places up are stored as -4 and shown as 4 without the
    // sign.
    result->AddInfinityRankingInfo->ranking_change_value = -4;
    const auto panel = open<InfinityTowerResultPanel>({result});
    EXPECT_TRUE(panel->WinUpLabel->object()->activeSelf());
    EXPECT_EQ(panel->WinUpLabel->text(), "4");
}

// A death may cost the level that the floor asks for.
TEST_F(Tower, ALostFloorIsTriedAgainAtAnyLevel) {
    constexpr uint32_t secondFloor = 3002;
    me.user().LastStageId = secondFloor;
    logIn();
    // Success is left unset, so the panel shows a defeat.
    const auto result = open<InfinityTowerResultPanel>({makeRec<NotiInfinityGameClear>()});
    tap(result->LoseReStartButton);
    pass(1);
    // The reference turns false when the panel is gone, which shows that the new try was let
    // through.
    EXPECT_FALSE(result);
}

TEST_F(Tower, ARefusedFloorLeavesTheResultUsable) {
    const auto result = winFirstFloor();
    // The level must not be the reason for a refusal below.
    setLevel(10);
    tap(result->WinRewardGetButton);
    pass(2);
    findOne<InfinityTowerRewardPopup>()->Close();
    frames(2);
    const auto party = PartyStore::instance();
    sent.clear();
    // In a party the client refuses by itself, so a message appears and nothing is sent. `sent`
    // was cleared for this check.
    party->m_PartyInfo = makeRec<PartyInfo>();  // joined in the tower
    tap(result->WinNextLevelStartButton);
    EXPECT_FALSE(lastSent<ReqEnterStage>());
    EXPECT_EQ(refusal(), GetLocale(10005200));
    party->m_PartyInfo = nullptr;
    // This time the request goes out and the server turns it down. The waiting sign must then
    // vanish and the button come back, or the player would be stuck on the result.
    refuse<ReqEnterStage>();
    tap(result->WinNextLevelStartButton);
    pass(1);
    ASSERT_TRUE(result);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
    EXPECT_TRUE(result->WinNextLevelStartButton->activeInHierarchy());
}

}  // namespace
}  // namespace halvard
