// The practice server's guilds, with companions who live in them.

#include <gtest/gtest.h>

#include "client/data/FieldStages.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/mail.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRaids.h"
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
    server.bringIn("Bea", 103, outerStage);
    pass(100);  // they do not join the strangers there
    Guild& oak = found();
    pass(60);
    const auto applications = oak.extra<ResGuildRequireInfo>().listGuildRequireInfoForGuild;
    ASSERT_FALSE(applications.empty());
    const uint64_t applicant = applications[0]->guildRequireInfo->unit_gsn;
    me.client->receive(ReqGuildRequireAccept{.ullTargetCuid = applicant});
    ASSERT_TRUE(oak.member(applicant));
    pass(300);
    EXPECT_GT(*oak.info().ullExp, 0u);

    while (!server.character(applicant)->client) pass(1);  // it may rest
    me.client->receive(ReqGuildMasterDelegate{.TargetCuid = applicant});
    EXPECT_EQ(rankOf(me), eGuildPosition::NoAssign);
    pass(60);
    EXPECT_FALSE(server.character(applicant)->client) << "a master who stays away";
}

TEST_F(Guilds, WordsAndPlacesReachAllMembers) {
    Guild& oak = found();
    Character& bea = server.bringIn("Bea", 103);
    admit(oak, bea);
    const auto hears = [&](MessageType kind) {
        return std::ranges::count(std::exchange(bea.client->outbox, {}), kind, &Packet::kind);
    };
    using enum EChattingType;
    for (const auto& [channel, isHeard] :
         {std::pair(EChattingType_Guild, 1), {EChattingType_GuildLegionMember, 0}}) {
        me.client->receive(ReqSendChatting{.eChattingType = channel, .Msg = "Hello"});
        EXPECT_EQ(hears(NotiChattingMsg::kind), isHeard);
    }
    me.client->receive(
        ReqSendMessage{.TargetNickName = "Oak", .TitleMsg = "All", .InfoMsg = "!", .SendType = 1});
    EXPECT_EQ(hears(NotiUnitSendMessage::kind), 1);
    EXPECT_EQ(*bea.saved.listUnitMessageInfo.back()->msg_type, 1u);

    me.client->receive(ReqAddGuildMemoryPosition{.Slot = 2, .TItle = "Well"});
    EXPECT_EQ(hears(NotiGuildMemoryPositionData::kind), 1);
    me.client->receive(ReqGuildMemoryPositionRemove{.Slot = 2});
    EXPECT_EQ(hears(NotiGuildMemoryPositionData::kind), 1);
}

TEST_F(Guilds, WhoIsExpelledLosesItsPlaceInTheRaid) {
    Guild& oak = found();
    Character& bea = server.bringIn("Bea", 103);
    admit(oak, bea);
    me.client->receive(ReqGuildRaidCreate());
    bea.client->receive(ReqGuildRaiderEnter());
    ASSERT_TRUE(isInRaid(bea));
    me.client->outbox.clear();
    me.client->receive(ReqGuildMemberKick{.TargetCuid = bea.cuid()});
    EXPECT_EQ(std::ranges::count(me.client->outbox, NotiGuildRaiderLeave::kind, &Packet::kind), 1);
    admit(oak, bea);
    EXPECT_FALSE(isInRaid(bea)) << "also when it comes back";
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
