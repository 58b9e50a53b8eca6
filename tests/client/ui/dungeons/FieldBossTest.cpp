/*
 * Opens the boss page while the timetable is held back for a second, once to see that the list
 * stays empty and once to close the page before the answer comes.
 */
#include "client/net/protocol/bosses.h"
#include "client/ui/dungeons/FieldBossPanel.h"
#include "tests/client/PlayTest.h"

namespace halvard {
namespace {

using FieldBoss = PlayTest;

TEST_F(FieldBoss, NobodyIsListedBeforeTheTimetableHasCome) {
    setLevel(40);
    delay<ReqGetBossSpawnDT>(1);
    const auto panel = open<FieldBossPanel>();
    EXPECT_FALSE(panel->object()->inChildren<FieldBossItem>());
}

TEST_F(FieldBoss, ATimetableThatComesAsThePageClosesIsNotShown) {
    setLevel(40);
    delay<ReqGetBossSpawnDT>(1);
    const auto panel = open<FieldBossPanel>();
    panel->Close();
    cutConnection();
}

}  // namespace
}  // namespace halvard
