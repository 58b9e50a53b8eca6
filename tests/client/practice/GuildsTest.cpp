// The practice server's guilds, with companions who live in them.

#include <gtest/gtest.h>

#include "client/net/protocol/chat.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRivals.h"
#include "tests/client/SampleContent.h"

namespace halvard::practice {
namespace {

struct Guilds : testing::Test {
    Server server{{.creatures = false}};
    Character& me = (loadSampleTables(), server.tick(0.1f), server.bringIn("Aldric", 102));

    void pass(double seconds) {
        for (const double end = server.time() + seconds; server.time() < end;) server.tick(0.1f);
    }
    Guild& found() {
        me.client->receive(ReqGuildCreate{.GuildName = "Oak", .JoinType = 1});
        return *guildOf(me);
    }
};

TEST_F(Guilds, CompanionsLookForAPlayersGuildAndLiveInIt) {
    Guild& oak = found();
    pass(60);
    const auto applications = oak.extra<ResGuildRequireInfo>().listGuildRequireInfoForGuild;
    ASSERT_FALSE(applications.empty());
    const uint64_t applicant = applications[0]->guildRequireInfo->unit_gsn;
    me.client->receive(ReqGuildRequireAccept{.ullTargetCuid = applicant});
    ASSERT_TRUE(oak.member(applicant));
    pass(300);
    EXPECT_GT(*oak.info().ullExp, 0u);

    me.client->receive(ReqGuildMasterDelegate{.TargetCuid = applicant});
    EXPECT_EQ(rankOf(me), eGuildPosition::NoAssign);
    pass(60);
    EXPECT_FALSE(server.character(applicant)->client) << "a master who stays away";
}

TEST_F(Guilds, ApplicationsAreAcceptedAndAllIsKept) {
    const uint64_t lanterns = findGuild(server, std::string_view(kChoosyGuild))->gsn();
    EXPECT_EQ(me.saved.listGuildInvitationInfo.size(), 1u) << "for every newcomer";
    me.client->receive(ReqGuildRequireAdd{.ullGuildGsn = lanterns});
    pass(10);
    ASSERT_EQ(*me.user().GuildGsn, lanterns);
    EXPECT_TRUE(me.saved.listGuildInvitationInfo.empty());

    Server after;
    ASSERT_TRUE(after.restore(server.save()));
    const Character& again = *after.character("Aldric");
    ASSERT_TRUE(guildOf(again));
    EXPECT_EQ(guildOf(again)->gsn(), lanterns);
    EXPECT_EQ(guildsOf(after).size(), guildsOf(server).size());
}

}  // namespace
}  // namespace halvard::practice
