/*
 * Checks how the guild's messages change the stores: joining and founding, leaving, members and
 * applicants, attendance, storage and relics. The tests start from the fixture's guild, oak, with
 * Me, Ann and Bob in it, feed in a reply or notice and look at the records, the events heard and
 * the chat. What belongs to the guild is spread over several stores, so a single message often has
 * to change more than one of them, and the tests check them together.
 */
#include "tests/client/game/GuildTest.h"

#include "client/game/requests/GuildMemberRequests.h"
#include "client/game/rules/guild/GuildCalls.h"
#include "client/game/rules/settings/Settings.h"
#include "client/game/store/Gain.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_storage.h"
#include "client/net/protocol/relics.h"

namespace halvard {

namespace {

// The applicant's serial sits in an inner record; an entry made without this helper has none.
Rec<GuildRequireInfoForGuild> application(uint64_t cuid) {
    return record<GuildRequireInfoForGuild>([&](auto& entry) {
        entry.guildRequireInfo = record<GuildRequireInfo>([&](auto& info) { info.unit_gsn = cuid; });
    });
}

}  // namespace

TEST_F(GuildTest, JoiningTakesTheGuildAndEndsAllApplications) {
    // A separate copy of the player's record, as the list of users may hold one. Joining has to
    // change both it and the record in me.
    const auto listed = NetData::instance()->UserInfos.emplace_back(makeRec<UserInfo>(*me));
    guild->MyGuildRequireInfoList = {makeRec<GuildRequireInfo>()};
    hear(GuildDataUpdateEvent, UpdateGuildLevelOpenContents);

    MClient::GuildJoin(9, notes("join"));
    // Neither the request nor this empty reply changes the guild; that is left to the notice
    // below, which carries the guild's data.
    receive(ResGuildJoin());
    EXPECT_EQ(called, "join:failed ");
    EXPECT_EQ(me->GuildGsn, oak);

    receiveAs<NotiGuildInfoAdd>([](auto& notice) {
        notice.GuildInfoData = makeRec<GuildInfoData>();
        notice.GuildInfoData->listGuildMemberInfo = {member(1, "Me")};
        notice.GuildInfoData->Guildinfo = record<GuildInfo>([](auto& info) {
            info.GuildGsn = 9;
            info.GuildName = "Elm";
            info.listAddGuildMarkId = {77};
        });
    });
    EXPECT_EQ(called, "join:failed GuildDataUpdateEvent UpdateGuildLevelOpenContents ");
    // The three members of the old guild are replaced by the list in the notice, not added to it.
    EXPECT_EQ(guild->GuildMemberInfos.size(), 1u);
    EXPECT_EQ(guild->listAddGuildMarkId, std::vector{77u});
    EXPECT_TRUE(guild->MyGuildRequireInfoList.empty());
    EXPECT_EQ(me->GuildGsn, 9u);
    EXPECT_EQ(listed->GuildGsn, 9u);
    EXPECT_EQ(NetData::instance()->MyUnitInfo->GuildName, "Elm");
}

TEST_F(GuildTest, FoundingCostsItsPriceAndMakesAMember) {
    gainItem(5, 100);
    receiveAs<ResGuildCreate>([](auto& reply) {
        reply.Guildinfo = record<GuildInfo>([](auto& info) { info.GuildGsn = 9; });
        // UseItemInfo tells how many were spent, not how many are left: 100 - 30 = 70.
        reply.UseItemInfo = stack(5, 30);
    });
    EXPECT_EQ(me->GuildGsn, 9u);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(5), 70u);
}

TEST_F(GuildTest, EveryWayOutLeavesNothingOfTheGuild) {
    // Held here because leaving clears the pointer in the store, and each round needs the guild
    // again.
    const auto info = guild->m_GuildInfo;
    hear(GuildDataUpdateEvent, GuildRaidUpdateEvent, UpdateGuildLevelOpenContents);
    // Fills each place that holds guild data before the message, so that a forgotten one shows up.
    // The order of the three events is part of the check.
    const auto leaveBy = [&](const auto& message) {
        called.clear();
        me->GuildGsn = oak;
        guild->m_GuildInfo = info;
        guild->m_sGuildRaidInfo = makeRec<SGuildRaidInfo>();
        guild->GuildAlertInfos = {makeRec<GuildAlertInfo>()};
        guild->GuildRequireInfoForGuildList = {application(8)};
        GuildStorageStore::instance()->listGuildStorageItemInfo = {makeRec<GuildStorageItemInfo>()};
        receive(message);
        EXPECT_EQ(called, "GuildDataUpdateEvent GuildRaidUpdateEvent UpdateGuildLevelOpenContents ");
        EXPECT_EQ(me->GuildGsn, 0u);
        EXPECT_FALSE(guild->m_GuildInfo || guild->m_sGuildRaidInfo);
        EXPECT_TRUE(guild->GuildAlertInfos.empty() && guild->GuildRequireInfoForGuildList.empty());
        EXPECT_TRUE(GuildStorageStore::instance()->listGuildStorageItemInfo.empty());
    };
    leaveBy(ResGuildDestroy());
    leaveBy(ResGuildWithdraw());
    leaveBy(NotiGuildMemberKick());

    called.clear();
    // Without a guild the request fails at once through its callback, and nothing goes to the
    // server.
    UILogic::ServerGetGuildQestInfo([&](bool ok) { called = ok ? "ok" : "failed"; });
    EXPECT_EQ(called, "failed");
    EXPECT_TRUE(sent.empty());
}

TEST_F(GuildTest, MembersComeChangeAndGo) {
    // The one kind of reply serves for all changes. An unknown serial is added and a known one
    // updated, while a last argument of 0 marks a member who is gone. A stranger who is gone isn't
    // added, and a reply without a member is ignored.
    const std::pair<Rec<GuildMemberInfo>, const char*> steps[] = {
        {member(4, "Cy"), "Me Ann Bob Cy "},
        {member(2, "Anna", 0, 1), "Me Anna Bob Cy "},
        {member(3, "", 0, 0), "Me Anna Cy "},
        {member(9, "Stranger", 0, 0), "Me Anna Cy "},
        {nullptr, "Me Anna Cy "}};
    for (const auto& step : steps) {
        receiveAs<ResGuildMemberKick>([&](auto& reply) { reply.GuildMemberinfo = step.first; });
        std::string names;
        for (const auto& one : guild->GuildMemberInfos) names += *one->nickname + " ";
        EXPECT_EQ(names, step.second);
        // The count in the guild's record has to follow the list at each step.
        EXPECT_EQ(guild->m_GuildInfo->MemberCnt, guild->GuildMemberInfos.size());
    }
}

TEST_F(GuildTest, AnApplicantIsListedOnceUntilItIsAdmitted) {
    // The second application of 8 is not listed again, and the last entry, which has no inner
    // record, is skipped.
    for (const auto& entry :
         {application(8), application(9), application(8), makeRec<GuildRequireInfoForGuild>()})
        receiveAs<NotiGuildRequireAdd>([&](auto& notice) { notice.guildRequireInfoForGuild = entry; });
    EXPECT_EQ(guild->GuildRequireInfoForGuildList.size(), 2u);

    receiveAs<NotiGuildMemberAdd>([](auto& notice) {
        // A nickname that looks like a placeholder must reach the chat as it is and not be filled
        // in again.
        notice.AddGuildMemberInfo = member(8, "{0}");
        notice.NotiMsgType = eGuildMemberNotiMsgType::eGuildMemberNotiMsgType_GuildJoin;
    });
    EXPECT_EQ(lastChatLine(), "{0} has joined the guild.");
    ASSERT_EQ(guild->GuildRequireInfoForGuildList.size(), 1u);
    // Admission removes the new member's application and leaves that of 9 waiting.
    EXPECT_EQ(guild->GuildRequireInfoForGuildList[0]->guildRequireInfo->unit_gsn, 9u);
}

TEST_F(GuildTest, LoginsAreToldUnlessThePlayerMutedThem) {
    receiveAs<NotiEnterGuildGameUser>([](auto& notice) { notice.ullCuid = 2; });
    set(Setting::ConnectNotice3, 1);
    // The setting silences only the chat line. The states of both members are still updated, and
    // logging out also notes a readable time of the last connection.
    receiveAs<NotiEnterGuildGameUser>([](auto& notice) { notice.ullCuid = 3; });
    receiveAs<NotiExitGuildGameUser>([](auto& notice) { notice.ullCuid = 2; });
    EXPECT_EQ(ChatStore::instance()->ChatInfos.size(), 1u);
    EXPECT_TRUE(guild->GetGuildMemberInfo(3)->gameplay);
    EXPECT_FALSE(guild->GetGuildMemberInfo(2)->gameplay);
    EXPECT_TRUE(DateTime::parse(guild->GetGuildMemberInfo(2)->LastConnDT));
}

TEST_F(GuildTest, AttendanceIsNotedAndRewarded) {
    receiveAs<ResGuildAttendance>([](auto& reply) {
        reply.GuildAttendanceinfo =
            record<GuildAttendanceInfo>([](auto& day) { day.attendance_ymd = "2024-03-04"; });
        reply.listItemInfo = {stack(uint32_t(eAssetType::eAssetType_Gold), 50), stack(5, 2)};
    });
    // The date is written to the player's own entry among the members, which has serial 1.
    EXPECT_EQ(guild->GetGuildMemberInfo(1)->AttendanceDT, "2024-03-04");
    // The item is added to the inventory even though it has no row to name it in the chat.
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(5), 2u);
    EXPECT_EQ(ChatStore::instance()->ChatInfos.size(), 1u);  // none for the item without a row
}

TEST_F(GuildTest, OnlyTwoListsOfSharesAreKept) {
    // A third kill pushes out an older list, so two remain. The repeated 3 replaces its own entry
    // and costs no other list its place.
    for (uint64_t kill : {1, 2, 3, 3})
        receiveAs<ResGuildMonsterContributionUnitList>(
            [&](auto& reply) { reply.ullGuildMonsterContributionGsn = kill; });
    EXPECT_EQ(guild->GuildMonsterContributionUnitDic.size(), 2u);
    EXPECT_TRUE(guild->GuildMonsterContributionUnitDic.contains(3));
}

TEST_F(GuildTest, BuyingFromTheStorageChangesTheRecordsThatScreensHold) {
    const auto stock = [](uint64_t count) {
        return record<GuildStorageItemInfo>([&](auto& item) {
            item.item_id = 6;
            item.ullItemCount = count;
        });
    };
    // The store is given this very record, which stands for one that a screen still holds.
    const auto shown = stock(10);
    GuildStorageStore::instance()->AddGuildStorageItemInfo(shown);
    gainItem(5, 800);
    hear(GuildDataUpdateEvent);

    UILogic::ServerGuildStorageItemBuy(oak, [&](bool ok) { called += ok ? "bought" : "failed"; });
    EXPECT_EQ(lastSent<ReqGuildStorageItemBuy>()->Gsn, oak);
    receiveAs<ResGuildStorageItemBuy>([&](auto& reply) {
        reply.AddItemInfo = stack(6, 3);
        reply.UseItemInfo = stack(5, 500);
        reply.GuildStorageItemInfo = stock(7);
    });
    // The event comes before the callback, so whoever waits for the purchase finds the stores
    // already up to date.
    EXPECT_EQ(called, "GuildDataUpdateEvent bought");
    // The new count has to be written into the existing record. If the store swapped in the one
    // from the reply, this would still read 10.
    EXPECT_EQ(shown->ullItemCount, 7u);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(6), 3u);
    // Again the reply gives the price paid, 800 - 500 = 300.
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(5), 300u);
}

TEST_F(GuildTest, TheLootOfABossIsToldItemByItem) {
    receiveAs<NotiGuildStorageAcquireInfoList>([](auto& notice) {
        notice.bIsGuildInstanceDungeonKillBoss = true;
        for (uint32_t type : {2, 5})
            notice.GuildStorageAcquireInfolist.push_back(record<GuildStorageAcquireInfo>([&](auto& loot) {
                loot.guild_storage_acquire_gsn = loot.item_type = type;
                loot.ullItemCount = 4;
            }));
    });
    // Both pieces of loot are kept in the store, but only one of the two types leads to a line in
    // the chat.
    EXPECT_EQ(GuildStorageStore::instance()->listGuildStorageAcquireInfo.size(), 2u);
    EXPECT_EQ(ChatStore::instance()->ChatInfos.size(), 1u);
    EXPECT_TRUE(lastChatLine().ends_with("Guild loot from :  x4"));
}

TEST_F(GuildTest, HolyThingsChangeHandsAndRewardsKeepTheWholeSerial) {
    const auto things = RelicStore::instance();
    hear(OnRefreshHolythingInfo);
    // Both notices concern the same holy thing, so the second holder replaces the first, and each
    // change is announced.
    for (uint64_t holder : {uint64_t(3), oak})
        receiveAs<NotiChangeGuildHolyThing>([&](auto& notice) {
            notice.HolyThinginfo = record<HolyThingInfo>([&](auto& thing) { thing.guild_gsn = holder; });
        });
    EXPECT_EQ(called, "OnRefreshHolythingInfo OnRefreshHolythingInfo ");
    EXPECT_EQ(things->GetHolyThingInfo(0)->guild_gsn, oak);

    things->AddHolyThingRewardInfo(record<HolyThingRewardInfo>([](auto& reward) { reward.guild_gsn = oak; }));
    EXPECT_TRUE(things->GetHolyThingRewardInfo(oak, 0));
    // The serial of oak is wider than 32 bits. Were the key cut down to 32, this shortened serial
    // would find the reward as well.
    EXPECT_FALSE(things->GetHolyThingRewardInfo(uint32_t(oak), 0));
}

}  // namespace halvard
