/*
 * Plays through the client's own calls and stores while a practice server answers, and checks that
 * both sides agree. The tests change the character on the server, or let the client ask for
 * something, then pass time and read what the client's stores know. The line between the two can
 * be slowed, interrupted or cut, and single requests can be refused, delayed or dropped.
 */
#include "client/game/connection/MClient.h"
#include "client/game/requests/EquipmentRequests.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/stage.h"
#include "practice/server/features/Things.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

TEST_F(PlayTest, TheClientHasWhatTheCharacterOwns) {
    me.gain(practice::kMoney, 5);
    setLevel(7);
    give(practice::kMoney, 2);

    EXPECT_EQ(InventoryStore::instance()->GetItemCount(practice::kMoney), 7);
    EXPECT_EQ(UILogic::CharacterLv(), 7);
}

TEST_F(PlayTest, TheClientHearsWhatTheCharacterCarriesAndCan) {
    constexpr uint32_t preciseSword = 903600001, oldSword = 902100003, scroll = 303310011;
    // These things are given on the server before the login, so the client has to learn of them
    // from the login itself.
    const auto sword = practice::gainPiece(me, preciseSword), other = practice::gainPiece(me, oldSword);
    me.gain(practice::kMoney, 100'000);
    me.gain(scroll, 5);
    logIn();
    const auto expectSame = [&] {
        pass(0.1f);
        EXPECT_EQ(InventoryStore::instance()->InvenWeight, me.weight());
        // Compares each value the client holds with the server's, so it covers the stats the
        // client has been told of.
        for (const auto& [stat, value] : NetData::instance()->PlayerStatusDic)
            EXPECT_EQ(value, me.stats[eUnitStat(stat)]) << stat;
    };
    UILogic::ServerEquipment(sword->Gsn);
    expectSame();
    UILogic::ServerUnEquipment(sword->Gsn);
    expectSame();
    MClient::EquipmentEnchant({other->Gsn}, scroll, false, {});
    expectSame();
    EXPECT_EQ(me.count(scroll), 4);
}

TEST_F(PlayTest, TheSceneOfTheStageLoads) {
    loadScene();
    EXPECT_EQ(engine.activeScene().name, "Village");
    EXPECT_TRUE(me.stage);
}

TEST_F(PlayTest, RequestsCanBeRefusedDelayedAndDropped) {
    ASSERT_TRUE(me.stage);
    // Waits half a second and then writes a bar, so the text shows whether an answer came before
    // or after that moment.
    auto ask = [&] {
        MClient::GetStageChannelInfos(1, [&](bool ok) { called += ok ? "ok " : "failed "; });
        pass(0.5f);
        called += "| ";
    };
    ask();
    refuse<ReqGetStageChannelInfos>();
    ask();
    // The answer comes after 0.8 seconds, later than the bar: the third part stays empty and its
    // "ok" follows during the next wait.
    delay<ReqGetStageChannelInfos>(0.8);
    ask();
    pass(0.5f);
    drop<ReqGetStageChannelInfos>();
    ask();
    // The dropped request gets its "failed" only now, when the connection ends.
    cutConnection();
    EXPECT_EQ(called, "ok | failed | | ok | failed ");
    EXPECT_FALSE(MClient::isConnect());
    EXPECT_FALSE(me.stage);
}

TEST_F(PlayTest, OnASlowLineTheClientHearsLateAndInOrder) {
    const auto known = [] { return InventoryStore::instance()->GetItemCount(practice::kMoney); };
    play->lag = 0.3f;
    give(practice::kMoney, 1);
    // The second message has no delay of its own but must not overtake the first, so both arrive
    // after 0.3 seconds.
    play->lag = 0;
    give(practice::kMoney, 1);
    pass(0.2f);
    EXPECT_EQ(known(), 0);
    pass(0.2f);
    EXPECT_EQ(known(), 2);

    play->lag = 0.3f;
    give(practice::kMoney, 1);
    interruptLine(0.1f);
    pass(0.5f);
    EXPECT_EQ(known(), 2) << "what was on its way is lost";

    give(practice::kMoney, 1);
    cutConnection();
    EXPECT_EQ(known(), 3) << "the end comes at once, after all that was told";
}

}  // namespace
}  // namespace halvard
