// The practice server's guilds, with companions who live in them.

#include <gtest/gtest.h>

#include "client/data/FieldStages.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_members.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/mail.h"
#include "client/net/protocol/party.h"
#include "practice/server/Combat.h"
#include "practice/server/features/Companion.h"
#include "practice/server/features/Guild.h"
#include "practice/server/features/GuildRaids.h"
#include "practice/server/features/GuildRivals.h"
#include "tests/client/SampleContent.h"

namespace halvard::practice {
namespace {

struct Guilds : testing::Test {
    Server server{{.creatures = false}};
    // The comma expression fixes the order: tables first, one tick, then the arrival. It uses the
    // server, which therefore has to be declared above it.
    Character& me = (loadSampleTables(), server.tick(0.1f), server.bringIn("Aldric", 102));

    // Time passes in ticks of a tenth of a second, so that timers and companions act as in a
    // running server and not in one leap. The end is fixed before the loop starts.
    void pass(double seconds) {
        for (const double end = server.time() + seconds; server.time() < end;) server.tick(0.1f);
    }
    // Relies on the creation succeeding, since the result of guildOf is dereferenced at once.
    Guild& found() {
        me.client->receive(ReqGuildCreate{.GuildName = "Oak", .JoinType = 1});
        return *guildOf(me);
    }
    // Leads the player and one other through the whole path to a raid dungeon: shared guild, raid,
    // entry, open dungeon, arrival. Each step needs the one before it.
    void raidWith(Character& other) {
        constexpr uint32_t wolfRaid = 40401;
        // A companion may already live in another guild; without this it could not be counted as a
        // newcomer to the player's.
        other.user().GuildGsn = 0;
        admit(found(), other);
        me.client->receive(ReqGuildRaidCreate());
        other.client->receive(ReqGuildRaiderEnter());
        me.client->receive(ReqGuildDungeonOpen{.DungeonTid = wolfRaid});
        for (Character* one : {&me, &other}) {
            one->teleport(wolfStage, Vec3(0));
            // Sent after the teleport, as a client does once its stage has loaded.
            one->client->receive(ReqLoadingComplete());
        }
    }
    static constexpr uint32_t wolfStage = 40411;
};

TEST_F(Guilds, CompanionsLookForAPlayersGuildAndLiveInIt) {
    server.bringIn("Bea", 103, outerStage);
    pass(100);  // they do not join the strangers there
    Guild& oak = found();
    // One minute is enough for a companion to apply, now that a player's guild exists.
    pass(60);
    // A copy, so accepting the applicant cannot change the list being read.
    const auto applications = oak.extra<ResGuildRequireInfo>().listGuildRequireInfoForGuild;
    ASSERT_FALSE(applications.empty());
    const uint64_t applicant = applications[0]->guildRequireInfo->unit_gsn;
    me.client->receive(ReqGuildRequireAccept{.ullTargetCuid = applicant});
    ASSERT_TRUE(oak.member(applicant));
    pass(300);
    // The player does nothing in these 300 seconds, so the experience comes from the companion's
    // share in guild life.
    EXPECT_GT(*oak.info().ullExp, 0u);

    while (!server.character(applicant)->client) pass(1);  // it may rest
    // Handing over the guild needs the companion present, hence the wait above. The old master
    // falls back to NoAssign.
    me.client->receive(ReqGuildMasterDelegate{.TargetCuid = applicant});
    EXPECT_EQ(rankOf(me), eGuildPosition::NoAssign);
    pass(60);
    // A companion's client goes away within the minute even when it leads the guild, which gives
    // the guild an absent master.
    EXPECT_FALSE(server.character(applicant)->client) << "a master who stays away";
}

TEST_F(Guilds, WordsAndPlacesReachAllMembers) {
    Guild& oak = found();
    Character& bea = server.bringIn("Bea", 103);
    admit(oak, bea);
    // Counts the packets of one kind and empties Bea's outbox in the same step, so each call sees
    // only what came since the last. Packets of other kinds are dropped uncounted.
    const auto hears = [&](MessageType kind) {
        return std::ranges::count(std::exchange(bea.client->outbox, {}), kind, &Packet::kind);
    };
    for (Character* one : {&me, &bea}) one->client->receive(ReqGuildRaidCreate());
    // Called only to empty the outbox before the counting starts; the result is of no interest.
    hears(NotiChattingMsg::kind);
    using enum EChattingType;
    // Of the four channels only the legion one must not reach Bea; on the others she hears the
    // message exactly once.
    for (const auto& [channel, isHeard] : {std::pair(EChattingType_Guild, 1),
                                           {EChattingType_GuildLegionMember, 0},
                                           {EChattingType_GuildRaid, 1},
                                           {EChattingType_GuildRaidParty, 1}}) {
        me.client->receive(ReqSendChatting{.eChattingType = channel, .Msg = "Hello"});
        EXPECT_EQ(hears(NotiChattingMsg::kind), isHeard);
    }
    me.client->receive(
        ReqSendMessage{.TargetNickName = "Oak", .TitleMsg = "All", .InfoMsg = "!", .SendType = 1});
    EXPECT_EQ(hears(NotiUnitSendMessage::kind), 1);
    EXPECT_EQ(*bea.saved.listUnitMessageInfo.back()->msg_type, 1u);

    me.client->receive(ReqAddGuildMemoryPosition{.Slot = 2, .TItle = "Well"});
    EXPECT_EQ(hears(NotiGuildMemoryPositionData::kind), 1);
    // Clearing a place is announced like setting one, or members would go on seeing it.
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
    // Emptied so that only the leave notice caused by the expulsion is counted.
    me.client->outbox.clear();
    me.client->receive(ReqGuildMemberKick{.TargetCuid = bea.cuid()});
    EXPECT_EQ(std::ranges::count(me.client->outbox, NotiGuildRaiderLeave::kind, &Packet::kind), 1);
    // Taking Bea back shows that her raid place was really given up, not merely hidden while she
    // was outside the guild.
    admit(oak, bea);
    EXPECT_FALSE(isInRaid(bea)) << "also when it comes back";
}

TEST_F(Guilds, WhoIsThrownOutOfTheRaidLeavesItsDungeon) {
    Character& bea = server.bringIn("Bea", 103);
    raidWith(bea);
    ASSERT_EQ(bea.stage->tid, wolfStage);
    // Thrown out while dead, she must arrive at home alive.
    bea.hp = 0;
    me.client->receive(ReqGuildRaidPartyMemberKick{.ullCuid = bea.cuid()});
    EXPECT_EQ(bea.user().LastStageId, Server::kHomeStage);
    EXPECT_TRUE(bea.alive());
}

TEST_F(Guilds, CompanionsComeHomeFromAWonRaid) {
    // Gives the companions time to arrive; the lookup below is dereferenced without a check.
    pass(1);
    Character& linnea = *server.character("Linnea");
    raidWith(linnea);
    for (Unit* unit : me.stage->units())
        if (unit->type == eUnitType::Enemy) hurt(me, *unit, unit->hp);
    pass(70);
    EXPECT_EQ(me.user().LastStageId, Server::kHomeStage);
    // The stage is tested first because a character can be without one.
    EXPECT_TRUE(linnea.stage && linnea.stage->tid == Server::kHomeStage);
}

TEST_F(Guilds, ARaiderWhoJoinsAPartyCanComeBack) {
    Character &bea = server.bringIn("Bea", 103), &cid = server.bringIn("Cid", 103);
    admit(found(), bea);
    me.client->receive(ReqGuildRaidCreate());
    bea.client->receive(ReqGuildRaiderEnter());
    cid.client->receive(ReqInvitationCreateParty{.strTargetNickName = bea.name});
    // Accepting the party invitation takes Bea out of the raid, since she cannot be in both.
    bea.client->receive(ReqInvitationCreatePartyAccept());
    EXPECT_FALSE(isInRaid(bea));
    for (Character* one : {&me, &bea})
        one->teleport(outerStage, Vec3(0)), one->client->receive(ReqLoadingComplete());
    // Membership of the same guild does not make the two allies in this stage; only the shared
    // raid does, as the last check shows.
    EXPECT_TRUE(foeOf(me, bea.suid));
    bea.client->receive(ReqGuildRaiderEnter());
    EXPECT_TRUE(isInRaid(bea));
    EXPECT_FALSE(foeOf(me, bea.suid));
}

TEST_F(Guilds, AnApplicantHearsThatTheGuildHasBeenDissolved) {
    Guild& oak = found();
    Character &bea = server.bringIn("Bea", 103), &cid = server.bringIn("Cid", 103);
    cid.client->receive(ReqGuildCreate{.GuildName = "Elm", .JoinType = 1});
    // Bea applies to both guilds, so that dissolving one can be told apart from losing all
    // applications.
    for (const uint64_t guild : {oak.gsn(), guildOf(cid)->gsn()})
        bea.client->receive(ReqGuildRequireAdd{.ullGuildGsn = guild});
    // Removes the answers to her applications, leaving only what the dissolution sends.
    bea.client->outbox.clear();
    me.client->receive(ReqGuildDestroy{.GuildGsn = oak.gsn()});
    EXPECT_EQ(std::ranges::count(bea.client->outbox, NotiGuildRequireDecline::kind, &Packet::kind), 1);
    EXPECT_EQ(bea.saved.listGuildRequireInfo.size(), 1u) << "the other one stays";
}

TEST_F(Guilds, ApplicationsAreAcceptedAndAllIsKept) {
    const uint64_t lanterns = findGuild(server, std::string_view(kChoosyGuild))->gsn();
    // The invitation is there from the start and disappears once she has a guild, as checked
    // below.
    EXPECT_EQ(me.saved.listGuildInvitationInfo.size(), 1u) << "for every newcomer";
    me.client->receive(ReqGuildRequireAdd{.ullGuildGsn = lanterns});
    // The application is accepted by the server itself within ten seconds; no other player acts
    // here.
    pass(10);
    ASSERT_EQ(*me.user().GuildGsn, lanterns);
    EXPECT_TRUE(me.saved.listGuildInvitationInfo.empty());

    Server after;
    // A fresh server takes over the saved state. The guild must keep its gsn, because the
    // character refers to it by that number, and no guild may be lost or doubled.
    ASSERT_TRUE(after.restore(server.save()));
    const Character& again = *after.character("Aldric");
    ASSERT_TRUE(guildOf(again));
    EXPECT_EQ(guildOf(again)->gsn(), lanterns);
    EXPECT_EQ(guildsOf(after).size(), guildsOf(server).size());
}

}  // namespace
}  // namespace halvard::practice
