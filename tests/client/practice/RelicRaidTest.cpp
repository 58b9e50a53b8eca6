/*
 * Lets another guild win back a relic from the players' guild and checks that the new holder
 * survives a save and a restart.
 */
#include <gtest/gtest.h>

#include "client/data/Codes.h"
#include "practice/server/Combat.h"
#include "practice/server/Server.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/Relics.h"
#include "tests/client/SampleContent.h"

namespace halvard::practice {

TEST(RelicRaids, AnotherGuildGoesForWhatPlayersHold) {
    loadSampleTables();
    Server server;
    Character& me = server.bringIn("Aldric", eCharacterClassType::WARRIOR);
    const Guild& oak = foundGuild(server, "Oak");
    admit(*findGuild(server, oak.gsn()), me);
    Unit* relic = relicsIn(server)[1];
    // One blow with the relic's whole health wins it for the guild of whoever strikes.
    hurt(me, *relic, relic->maxHp);
    ASSERT_EQ(relic->holder, oak.gsn());
    relic->invincibleUntil.clear();  // that is a minute on the clock, which stands still here
    // Up to 8000 steps of 0.05 seconds, that is 400 seconds, for the others to come and take it.
    for (int i = 0; i < 8000 && relic->holder == oak.gsn(); ++i) server.tick(0.05f);
    EXPECT_EQ(findGuild(server, relic->holder)->info().GuildName, "Ironvale");

    Server restarted;
    ASSERT_TRUE(restarted.restore(server.save()));
    // The restored world gets a player in the outer stage and one tick before the holder is
    // compared, so the first step must not reset it.
    restarted.bringIn("Bea", eCharacterClassType::ARCHER, outerStage);
    restarted.tick(0.05f);
    EXPECT_EQ(relicsIn(restarted)[1]->holder, relic->holder);
}

}  // namespace halvard::practice
