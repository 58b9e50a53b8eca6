// Players who fight each other on the practice server, and what the law makes of it.

#include <gtest/gtest.h>

#include "client/data/FieldStages.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/pvp.h"
#include "practice/server/Combat.h"
#include "practice/server/Server.h"
#include "practice/server/Stage.h"
#include "practice/server/features/Crime.h"
#include "tests/client/SampleContent.h"

namespace halvard::practice {
namespace {

// Aldric stands in the outer stage of a server with its usual inhabitants. The tests call the
// server's own functions or let time pass and then compare the characters' saved data.
struct PlayerFights : testing::Test {
    Server server;
    Character& me = (loadSampleTables(), server.tick(0.1f), server.bringIn("Aldric", 102, outerStage));

    void pass(double seconds) {
        // Measured by the server's clock, so the steps need not add up exactly.
        for (const double end = server.time() + seconds; server.time() < end;) server.tick(0.1f);
    }
    Character& other(const char* name) {
        // Gives the server a moment to bring its rivals in. The name must exist, because the
        // result of the search is used unchecked.
        pass(0.2);
        return *server.character(std::string_view(name));
    }
};

TEST_F(PlayerFights, OneRivalStrikesFirst) {
    Character& ragna = other("Ragna");
    me.position = ragna.position + Vec3(4, 0, 0);
    // He does nothing himself for up to two minutes, so the first blow has to be hers.
    for (int i = 0; i < 120 && me.alive(); ++i) pass(1);
    ASSERT_FALSE(me.alive());
    ASSERT_EQ(me.saved.listPvpListInfo.size(), 1u);
    EXPECT_EQ(me.saved.listPvpListInfo[0]->enemy_nickname, "Ragna");
    EXPECT_EQ(ragna.saved.Pvpinfo->win_cnt, 1);
}

TEST_F(PlayerFights, NobodyIsStruckInTheVillage) {
    Character& bea = server.bringIn("Bea", 103);
    Character& cleo = server.bringIn("Cleo", 103);
    EXPECT_FALSE(foeOf(bea, cleo.suid));
    EXPECT_TRUE(foeOf(me, other("Hobb").suid));
}

TEST_F(PlayerFights, APartySharesWhatItKillsAndDoesNotFightItself) {
    Character& bea = server.bringIn("Bea", 103, outerStage);
    // The same two are foes before the party exists, which shows that the party alone makes the
    // difference below.
    EXPECT_TRUE(foeOf(me, bea.suid));
    me.client->receive(ReqInvitationCreateParty{.strTargetNickName = bea.name});
    bea.client->receive(ReqInvitationCreatePartyAccept());
    EXPECT_FALSE(foeOf(me, bea.suid));
    const uint64_t before = bea.user().ullExp;
    const size_t pieces = bea.saved.listEquipmentInfo.size();
    constexpr uint32_t wolf = 14001;
    for (int i = 0; i < 3; ++i) {  // the third one leaves a blade
        Creature& prey = me.stage->spawn(eUnitType::Enemy, wolf, me.position);
        hurt(me, prey, prey.hp);
    }
    EXPECT_GT(bea.user().ullExp, before);
    EXPECT_EQ(bea.saved.listEquipmentInfo.size(), pieces + 1) << "it is her turn";
}

TEST_F(PlayerFights, CrimesLeadToPrisonAndAreWorkedOff) {
    constexpr uint32_t prison = 52101;
    Character& hobb = other("Hobb");
    // A single point of damage is already a crime.
    hurt(me, hobb, 1);
    EXPECT_LT(me.user().iTendency, 0);
    EXPECT_GT(me.user().iCrimePoint, 0);
    // Adds enough guilt for prison, whatever the one blow was worth.
    judge(me, -500, 100);
    me.leaveWorld();
    pass(5);
    // Out of the world he is left alone. Only after his client has loaded can he be taken away,
    // and that journey needs a loading of its own.
    EXPECT_NE(me.user().LastStageId, prison);
    me.client->receive(ReqLoadingComplete());
    pass(5);
    ASSERT_EQ(me.user().LastStageId, prison) << "the guards wait for who was on the way";
    me.client->receive(ReqLoadingComplete());
    EXPECT_FALSE(mayTravel(me));
    // Kills whatever lives in the prison every five seconds until his tendency is back at 0, with
    // a limit in case the work does not count.
    for (int i = 0; i < 60 && me.user().iTendency < 0; ++i) {
        pass(5);
        for (Unit* unit : me.stage->units())
            if (unit->type == eUnitType::Enemy && unit->alive()) hurt(me, *unit, unit->hp);
    }
    EXPECT_EQ(me.user().iTendency, 0);
    EXPECT_EQ(me.user().iCrimePoint, 0);
    EXPECT_TRUE(mayTravel(me));
}

}  // namespace
}  // namespace halvard::practice
