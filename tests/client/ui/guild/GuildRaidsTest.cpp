/*
 * Tests guild raids from three sides: the state worked out from a record and the time, the raid
 * party with its order and invitations, and the fight with its loot and the way home. Requests go
 * out through the window, through MClient or directly from another character's client, and the
 * results are read from GuildStore, UIGuildHelper or the server's own objects. A raid dungeon is
 * opened and a raid party is created in separate steps, and entering needs both. After each
 * request some time must pass before the client's copy is compared, and changes of stage are
 * awaited with until().
 */
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/requests/GuildRaidRequests.h"
#include "client/game/rules/guild/GuildRaids.h"
#include "client/game/rules/guild/GuildStorage.h"
#include "client/game/rules/party/PartyLogic.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/party.h"
#include "client/ui/guild/raids/UIGuildGroup_Raid.h"
#include "client/ui/guild/window/UIGuildPanel.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "client/widgets/popups/UIPopupQuestion.h"
#include "practice/server/Combat.h"
#include "tests/client/ui/guild/GuildPlay.h"

namespace halvard {
namespace {

constexpr uint32_t kWolfRaid = 40401, kWolfStage = 40411, kWolf = 40421;

struct GuildRaids : GuildPlay {
    // The raids take place on a real stage, so the content is mounted before any test body runs.
    GuildRaids() { gallery::mountContent(); }

    Ref<UIGuildRaidBossItem> openRaids() {
        constexpr auto place = size_t(UIGuildPanel::eSubGroup::Raid);
        const auto panel = open<UIGuildPanel>();
        pass(0.1f);
        tap(panel->ToggleTabs->ToggleDatas[place].Button);
        // Takes the first boss without a check, so the list must not be empty when the tab opens.
        return cast<UIGuildGroup_Raid>(panel->SubGroups[place])
            ->BossList->GetItemList<UIGuildRaidBossItem>()[0];
    }
};

TEST_F(GuildRaids, TheRecordAndTheTimeTellTheState) {
    using enum eDungeonState;
    // Both dungeons are copies, so the shared table stays as it is for other tests. The weekly one
    // is copied before the duration is raised and keeps the table's duration: an hour after
    // opening it has ended while the daily one, with 26 hours, is still open.
    const auto daily = makeRec<StageLowData::DungeonInfoInfo>(*LowDataMgr::GetDungeonInfoInfo(kWolfRaid));
    auto weekly = *daily;
    weekly.ResetCycle = 2;
    daily->DungeonDurationTime = 26 * 3600;
    // Earlier than each opening below, so it counts as not cleared.
    constexpr const char* never = "1970-01-01 09:00:01";
    // The day turns at 05:00, and 2024-03-04 is a Monday. A raid opened and cleared that day after
    // 05:00 is possible again on Tuesday at 05:00:01 if daily, but not if weekly; one opened at
    // 04:00 is possible again at 05:00:01 for both. A clear time before the opening belongs to an
    // earlier run, so the raid counts as open. Thirty seconds after a clear the delay still runs,
    // ten minutes after it the raid has ended.
    const struct {
        const char *opened, *cleared, *now;
        eDungeonState daily, weekly;
    } cases[] = {
        {"2024-03-04 06:00:00", never, "2024-03-04 06:10:00", Open, Open},
        {"2024-03-04 06:00:00", never, "2024-03-04 07:00:00", Open, RaidEnd},
        {"2024-03-04 06:00:00", "2024-03-04 06:20:00", "2024-03-04 06:20:30", RaidEndDelayTime,
         RaidEndDelayTime},
        {"2024-03-04 06:00:00", "2024-03-04 06:20:00", "2024-03-04 06:30:00", RaidEnd, RaidEnd},
        {"2024-03-04 06:00:00", "2024-03-04 06:20:00", "2024-03-05 05:00:01", OpenPossible, RaidEnd},
        {"2024-03-05 06:00:00", "2024-03-04 06:20:00", "2024-03-05 06:01:00", Open, Open},  // again
        {"2024-03-04 04:00:00", "2024-03-04 04:20:00", "2024-03-04 05:00:01", OpenPossible, OpenPossible}};
    for (const auto& one : cases) {
        const auto record = makeRec<GuildDungeonInfo>();
        record->raid_open_dt = one.opened, record->raid_clear_dt = one.cleared;
        const DateTime now = *DateTime::parse(one.now);
        EXPECT_EQ(UIGuildHelper::raidStatus(*daily, record, now).state, one.daily) << one.now;
        EXPECT_EQ(UIGuildHelper::raidStatus(weekly, record, now).state, one.weekly) << one.now;
    }
    // Without a record nothing has been opened yet, so the time doesn't matter.
    EXPECT_EQ(UIGuildHelper::raidStatus(weekly, nullptr, DateTime()).state, OpenPossible);
}

TEST_F(GuildRaids, ALeaderOpensOneAndTheRaidWinsItsLoot) {
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea");
    loadScene();
    const auto raid = openRaids();
    // The first try has no gold behind it and must be refused without opening anything, or the
    // second try could not succeed.
    tap(raid->RaidBossOpenButton);
    EXPECT_EQ(refusal(), "You can't afford that.");
    give(kGold, 300);
    tap(raid->RaidBossOpenButton);
    EXPECT_EQ(toast(), "The raid is open!");
    // An open dungeon is not enough: the player must also belong to a raid party, which is created
    // next.
    tap(raid->RaidBossEnterButton);
    EXPECT_EQ(refusal(), "First join the guild raid at the side of the screen.");

    MClient::GuildRaidCreate(oak.gsn());
    pass(0.1f);
    bea.client->receive(ReqGuildRaiderEnter());
    tap(raid->RaidBossEnterButton);
    // The stage can be null while the player is between two stages, hence the check before its tid
    // is read.
    until([&] { return me.stage && me.stage->tid == kWolfStage; });
    EXPECT_FALSE(findOne<UIGuildPanel>());

    // Bea is moved by hand and her client reports that loading is complete, so that she is present
    // when the boss falls and can share in the experience.
    bea.teleport(kWolfStage, me.position);
    bea.client->receive(ReqLoadingComplete());
    for (practice::Unit* unit : me.stage->units())
        if (unit->tid == kWolf) practice::hurt(me, *unit, unit->hp);
    pass(0.2f);
    EXPECT_GT(*bea.user().ullExp, 0u) << "all learn from it";
    // The loot goes to the guild's waiting list and not to the bag of whoever struck the last
    // blow.
    EXPECT_EQ(UIGuildHelper::lootToReceive().size(), 4u);
    EXPECT_EQ(UIGuildHelper::raidStatus(*LowDataMgr::GetDungeonInfoInfo(kWolfRaid)).state,
              eDungeonState::RaidEndDelayTime);
    // Bea falls after the win, during the delay before everybody is sent home, and must arrive
    // there alive.
    practice::hurt(me, bea, bea.hp);
    until([&] { return me.stage && me.stage->tid == practice::Server::kHomeStage; });
    EXPECT_TRUE(bea.alive()) << "the fallen are taken home, too";
}

TEST_F(GuildRaids, SoldiersWaitForTheirLeaders) {
    practice::Guild& elm = found("Elm");
    join(elm, "Bea", Rank::Master);
    practice::admit(elm, me);
    logIn();
    const auto raid = openRaids();
    EXPECT_FALSE(raid->RaidBossOpenButton->activeSelf());
    tap(raid->RaidBossNotOpenButton);
    EXPECT_EQ(refusal(), "This raid can't be opened right now.");
    // Sent past the window, whose button is hidden, to show that the server itself refuses a
    // soldier.
    me.client->receive(ReqGuildDungeonOpen{.DungeonTid = kWolfRaid});
    EXPECT_TRUE(elm.data.GuildDungeoninfo.empty());
}

TEST_F(GuildRaids, ItsOrderReachesEverybody) {
    practice::Guild& oak = lead();
    practice::Character &bea = join(oak, "Bea", Rank::Commander, Legion::Legion2),
                        &corvin = join(oak, "Corvin");
    logIn();
    MClient::GuildRaidCreate(oak.gsn());
    pass(0.1f);
    // The order of entry decides the slots: the player holds slot 0 as creator, Bea gets 1 and
    // Corvin 2.
    for (practice::Character* one : {&bea, &corvin}) one->client->receive(ReqGuildRaiderEnter());
    pass(0.1f);
    // Each member becomes name, party index and slot, with "!" after the raid's master. "Bea34! "
    // is Bea in party 3, slot 4, leading the raid. Empty parties add nothing to the text.
    const auto order = [] {  // the members by party and slot
        std::string text;
        const auto raid = GuildStore::instance()->m_sGuildRaidInfo;
        if (!raid) return std::string("none");
        for (const auto& party : raid->sGuildRaidPartyInfoList)
            for (const auto& member : party->PartyPlayerInfoList)
                text += *member->NickName + std::to_string(*party->uiGuildRaidPartyIndex) +
                        std::to_string(*member->PartySlot) +
                        (member->Cuid == raid->ullGuildRaidMasterCuid ? "! " : " ");
        return text;
    };
    const std::string my = me.name;
    EXPECT_EQ(order(), my + "00! Bea01 Corvin02 ");
    // From party 0, slot 2 to party 3, slot 4; the 0 between them says that nobody holds the
    // target slot.
    MClient::GuildRaiderMove(corvin.cuid(), 0, 2, 0, 3, 4);
    pass(0.1f);
    EXPECT_EQ(order(), my + "00! Bea01 Corvin34 ");
    // Here the target is held by Corvin, so his cuid is passed and the two change places.
    MClient::GuildRaiderMove(bea.cuid(), 0, 1, corvin.cuid(), 3, 4);
    pass(0.1f);
    EXPECT_EQ(order(), my + "00! Corvin01 Bea34 ");
    // The master's mark moves with the lead, while the slots stay as they are.
    MClient::GuildRaidMasterDelegate(3, 4, bea.cuid());
    pass(0.1f);
    EXPECT_EQ(order(), my + "00 Corvin01 Bea34! ");
    MClient::GuildRaidMasterUsurp();
    pass(0.1f);
    EXPECT_EQ(order(), my + "00! Corvin01 Bea34 ");
    // Bea tries to take the lead straight after the player took it and fails. The player must
    // still be master for the kick that follows.
    bea.client->receive(ReqGuildRaidMasterUsurp());
    MClient::GuildRaidPartyMemberKick(corvin.cuid(), 0, 1);
    pass(0.1f);
    EXPECT_EQ(order(), my + "00! Bea34 ") << "the lead is safe for a while";
    bea.client->receive(ReqGuildRaiderLeave());
    pass(0.1f);
    EXPECT_EQ(order(), my + "00! ");
    MClient::GuildRaidDestroy(oak.gsn());
    pass(0.1f);
    EXPECT_EQ(order(), "none");
}

TEST_F(GuildRaids, OneInvitationShowsUntilThePlayerIsInTheRaid) {
    practice::Guild& elm = found("Elm");
    practice::Character& bea = join(elm, "Bea", Rank::Master);
    practice::admit(elm, me);
    logIn();
    bea.client->receive(ReqGuildRaidCreate());
    // Two calls in a row must not stack two questions.
    for (int call = 0; call < 2; ++call) bea.client->receive(ReqGuildRaidInvitation());
    pass(0.1f);
    EXPECT_EQ(findAll<UIPopupQuestion>().size(), 1u);
    // The guild's raid already exists through Bea, so the player ends up in it, and the question
    // that still stands has lost its sense.
    MClient::GuildRaidCreate(elm.gsn());
    pass(0.1f);
    EXPECT_EQ(question(), "");
}

TEST_F(GuildRaids, WhoInvitesToAPartyStaysUntilSomebodyJoins) {
    practice::Guild& oak = lead();
    practice::Character &bea = join(oak, "Bea", Rank::Commander, Legion::Legion2),
                        &corvin = server.bringIn("Corvin", eCharacterClassType::ARCHER);
    MClient::GuildRaidCreate(oak.gsn());
    pass(0.1f);
    UILogic::PartyInvitation("Corvin");
    // The question needs a frame to appear before it can be read or confirmed.
    frames(1);
    EXPECT_EQ(question(), "Leave the guild raid to join a party?");
    confirm();
    pass(0.1f);
    // Confirming merely sends the invitation. The player keeps the place in the raid until Corvin
    // accepts, so an invitation that is turned down costs nothing.
    EXPECT_TRUE(GuildStore::instance()->m_sGuildRaidInfo);
    corvin.client->receive(ReqInvitationCreatePartyAccept());
    pass(0.1f);
    EXPECT_FALSE(GuildStore::instance()->m_sGuildRaidInfo);

    // Now it is the other way round: the player is in a party, so the raid's invitation must ask
    // about leaving that.
    bea.client->receive(ReqGuildRaidCreate());
    bea.client->receive(ReqGuildRaidInvitation());
    pass(0.1f);
    EXPECT_EQ(question(), "Leave your party and join the guild raid?");
}

TEST_F(GuildRaids, NobodyIsCalledOutOfItsDungeonByAnOldInvitation) {
    practice::Guild& oak = lead();
    practice::Character& corvin = server.bringIn("Corvin", eCharacterClassType::ARCHER);
    loadScene();
    MClient::GuildRaidCreate(oak.gsn());
    pass(0.1f);
    UILogic::PartyInvitation("Corvin");
    frames(1);
    confirm();
    pass(0.1f);
    // The invitation is still open when the player enters the raid's stage. Corvin's late answer
    // must neither take the player out of the raid nor off the stage.
    me.teleport(kWolfStage, {0, 0, 22});
    until([&] { return me.stage && me.stage->tid == kWolfStage; });
    corvin.client->receive(ReqInvitationCreatePartyAccept{.ullSenderCuid = me.cuid()});
    pass(1);
    EXPECT_TRUE(GuildStore::instance()->m_sGuildRaidInfo);
    EXPECT_TRUE(me.stage && me.stage->tid == kWolfStage);
}

// Builds on PlayTest and not on GuildPlay, because it needs a world with a companion and without
// other creatures; the guild is therefore founded with the practice functions directly.
struct RaidWithCompanions : PlayTest {
    RaidWithCompanions() : PlayTest({}, {.gifts = false, .creatures = false, .companion = true}) {
        gallery::mountContent();
    }
};

TEST_F(RaidWithCompanions, TheyComeFollowAndFightUntilTheBossFalls) {
    pass(0.5f);
    practice::Guild& oak = practice::foundGuild(server, "Oak");
    practice::admit(oak, me);
    practice::Character& linnea = *server.character("Linnea");
    // She is taken out of the guild she may be in before she is admitted to the new one.
    linnea.user().GuildGsn = 0;
    practice::admit(oak, linnea);
    logIn();
    give(practice::kMoney, 300);
    loadScene();
    MClient::GuildRaidCreate(oak.gsn());
    pass(0.1f);
    MClient::GuildRaidInvitation(oak.gsn());
    // Time for the companion to answer the invitation by herself. The rest makes no sense without
    // her, so the next check ends the test if she has not come.
    pass(5);
    ASSERT_EQ(
        GuildStore::instance()->m_sGuildRaidInfo->sGuildRaidPartyInfoList[0]->PartyPlayerInfoList.size(), 2u);
    me.client->receive(ReqGuildDungeonOpen{.DungeonTid = kWolfRaid});
    me.teleport(kWolfStage, {0, 0, 22});
    until([&] { return me.stage && me.stage->tid == kWolfStage; });
    // At most 20 rounds of 10 seconds, ending as soon as there is loot. The player is revived each
    // round, so the outcome depends on the fight going on and not on the player surviving it.
    for (int i = 0; i < 20 && UIGuildHelper::lootToReceive().empty(); ++i) {
        me.revive();
        pass(10);
    }
    EXPECT_EQ(UIGuildHelper::lootToReceive().size(), 4u);
    me.teleport(practice::Server::kHomeStage, {0, 0, 0});
    // Waits for the companion, not for the player: she has to follow home on her own.
    until([&] { return linnea.stage && linnea.stage->tid == practice::Server::kHomeStage; });
}

}  // namespace
}  // namespace halvard
