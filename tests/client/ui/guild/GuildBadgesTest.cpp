/*
 * Checks when the red dots of the guild menus light up and when they go dark again. A test puts
 * guilds and characters on the practice server, calls start() so that RedDotManager works from
 * that state, and then changes something through a client's request, a record in the store or a
 * direct call to RedDotManager. After requests, pass(0.1f) lets the answers arrive before isLit()
 * reads the dots. Ranks that are changed by hand in the store need GuildDataUpdateEvent fired as
 * well, because no server message announces them.
 */
#include "client/base/EventListner.h"
#include "client/data/tables/QuestLowData.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/requests/GuildStorageRequests.h"
#include "client/game/rules/guild/GuildRanks.h"
#include "client/game/store/GuildStorageStore.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_storage.h"
#include "client/services/RedDotManager.h"
#include "practice/server/features/GuildStorage.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/guild/GuildPlay.h"

namespace halvard {
namespace {

using enum ERedDotPoints;

// The dots are reached through static calls and would carry over into the next test, so the
// destructor clears them.
struct GuildBadges : GuildPlay {
    ~GuildBadges() override { RedDotManager::Clear(); }

    // The id tells apart dots that share one point: here a tab number, a quest id, an item or the
    // serial of an offer.
    static bool isLit(ERedDotPoints point, uint64_t id = 0) { return RedDotManager::IsShowRedDot(point, id); }
    // Clear comes first, so that nothing lit during an earlier login is mistaken for a result of
    // Init.
    void start() {
        RedDotManager::Clear();
        RedDotManager::Init();
    }
    // Unlike start() this doesn't clear, because tests use it to see what is remembered from
    // before the cut.
    static void signInAgain() {  // after a cut
        RedDotManager::OnCharacterLogin();
        RedDotManager::Init();
    }
};

TEST_F(GuildBadges, LeadToWhatCanBeDoneUntilItIsDone) {
    practice::Guild& oak = lead();
    start();
    EXPECT_TRUE(isLit(HUD_MENU_GUILD_TAB_ATTENDANCE));
    me.client->receive(ReqGuildAttendance());
    pass(0.1f);
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_TAB_ATTENDANCE));
    // The guild tab gathers several reasons, so attending alone doesn't darken it.
    EXPECT_TRUE(isLit(HUD_MENU_GUILD_TAB)) << "donations are due";

    practice::Character& bea = server.bringIn("Bea", eCharacterClassType::ARCHER);
    bea.client->receive(ReqGuildRequireAdd{.ullGuildGsn = oak.gsn()});
    pass(0.1f);
    EXPECT_TRUE(isLit(HUD_MENU_GUILD_JOINREQUEST_TAB, 0));
    bea.client->receive(ReqGuildRequireCancel{.ullGuildGsn = oak.gsn()});
    pass(0.1f);
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_JOINREQUEST_TAB_BUTTON));
}

TEST_F(GuildBadges, ApplicationsAreNoMatterOfAFormerLeader) {
    practice::Guild& oak = lead();
    // Bea stays outside the guild, as she is to apply; Cid has to be a member to take over as
    // master.
    practice::Character &bea = server.bringIn("Bea", eCharacterClassType::ARCHER), &cid = join(oak, "Cid");
    start();
    bea.client->receive(ReqGuildRequireAdd{.ullGuildGsn = oak.gsn()});
    pass(0.1f);
    EXPECT_TRUE(isLit(HUD_MENU_GUILD_TAB, 1));
    // Bea's application is still waiting when the player hands over the guild, so the dot goes
    // dark through the change of rank and not through an answer to her.
    me.client->receive(ReqGuildMasterDelegate{.TargetCuid = cid.cuid()});
    pass(0.1f);
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_TAB, 1));
}

TEST_F(GuildBadges, GoWithTheGuild) {
    practice::Guild& oak = lead();
    start();
    practice::Character& bea = server.bringIn("Bea", eCharacterClassType::ARCHER);
    bea.client->receive(ReqGuildRequireAdd{.ullGuildGsn = oak.gsn()});
    pass(0.1f);
    // The place goes straight into the store; adding it there is enough to light the memory menu.
    GuildStore::instance()->AddGuildMemoryPositionInfo(
        makeRec<GuildMemoryPositionInfo>(GuildMemoryPositionInfo{.memory_slot = 3}));
    // All three must be lit beforehand, or their darkness after the guild is destroyed would prove
    // nothing.
    EXPECT_TRUE(isLit(HUD_MENU_GUILD_TAB, 0) && isLit(HUD_MENU_GUILD_TAB, 1) && isLit(HUD_MENU_MEMORY));
    me.client->receive(ReqGuildDestroy{.GuildGsn = oak.gsn()});
    pass(0.1f);
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_TAB, 0) || isLit(HUD_MENU_GUILD_TAB, 1) || isLit(HUD_MENU_MEMORY));
}

TEST_F(GuildBadges, PlayersWithoutAGuildAreLedToIt) {
    practice::Guild& elm = found("Elm");
    join(elm, "Bea", Rank::Master);
    start();
    // Id 0 stands for guilds that could be joined, id 1 for invitations, which is why only the
    // first is lit before Elm invites the player.
    EXPECT_TRUE(isLit(HUD_MENU_GUILD_JOIN_TAB, 0));
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_JOIN_TAB, 1));
    practice::inviteToGuild(elm, me);
    pass(0.1f);
    EXPECT_TRUE(isLit(HUD_MENU_GUILD_JOIN_TAB, 1));
    me.client->receive(ReqGuildInvitationAccept{.GuildGsn = elm.gsn()});
    pass(0.1f);
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_JOIN_TAB, 0));
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_JOIN_TAB, 1));
}

TEST_F(GuildBadges, SeenOffersStayDarkAfterACut) {
    practice::Guild& elm = found("Elm");
    join(elm, "Bea", Rank::Master);
    start();
    // Closing the join panel counts as having seen the offers, and that has to outlast the next
    // login.
    RedDotManager::OnEventGuildJoinClose();
    signInAgain();
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_JOIN_TAB, 0));
    // A new level lights the offers again, although the guilds on offer are the same.
    RedDotManager::OnEventLevelUp(30);
    EXPECT_TRUE(isLit(HUD_MENU_GUILD_JOIN_TAB, 0));
    // The guild appears in the store with no join message, as if the player had been admitted
    // while away; signing in must then drop the dot the level-up has lit.
    GuildStore::instance()->m_GuildInfo = makeRec<GuildInfo>(elm.info());
    signInAgain();
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_JOIN_TAB, 0)) << "admitted meanwhile";
}

TEST_F(GuildBadges, RaidsAreSeenOnceTheyCanBeOpened) {
    constexpr uint32_t members = 1, raids = 5;
    lead();
    start();
    // The soldier's visit to the raids tab must not count as seeing it: the dot still has to light
    // once the rank is Commander. Only the commander's visit keeps it dark after signing in again.
    for (const Rank rank : {Rank::Soldier, Rank::Commander}) {
        UIGuildHelper::ownMember()->guild_position = uint32_t(rank);
        fire(GuildDataUpdateEvent);
        EXPECT_EQ(isLit(HUD_MENU_GUILD_TAB, raids), rank == Rank::Commander);
        // Raids are opened first and then left for the members, so the visit is complete.
        for (uint32_t tab : {raids, members}) RedDotManager::OnEventGuildTab(tab);
    }
    signInAgain();
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_TAB, raids));
}

TEST_F(GuildBadges, RewardsOfQuestsShowWhileALeaderCanClaimThem) {
    // Objective_ui names either a group or a single objective. Quest 7 means group 70, whose
    // objectives 71 and 72 need 10 and 5; quest 8 means objective 81 itself, which needs 3.
    TestRows quests(QuestLowData::QuestInfoList,
                    R"([{"TID_ui": 7, "Objective_ui": 70}, {"TID_ui": 8, "Objective_ui": 81}])");
    TestRows aims(QuestLowData::QuestObjectiveInfoList,
                  R"([{"TID_ui": 71, "ObjectiveGroup_ui": 70, "Value_ui": 10},
                      {"TID_ui": 72, "ObjectiveGroup_ui": 70, "Value_ui": 5}, {"TID_ui": 81, "Value_ui": 3}])");
    lead();
    start();
    // The progress date is the same in each record, so the completion date alone decides whether
    // the reward was claimed after the last progress.
    const auto quest = [](uint32_t id, uint32_t type, uint32_t first, uint32_t second,
                          const char* completed) {
        const auto record = makeRec<GuildQuestInfo>();
        record->quest_id = id, record->quest_type = type;
        record->quest_progress_1 = first, record->quest_progress_2 = second;
        record->progress_upd_dt = "2024-03-04 10:00:00", record->quest_complete_dt = completed;
        GuildStore::instance()->AddGuildQuestInfo(record);
    };
    constexpr const char *never = "1970-01-01 09:00:01", *later = "2024-03-04 11:00:00",
                         *earlier = "2024-03-01 11:00:00";
    const struct {
        uint32_t id, type, first, second;
        const char* completed;
        bool isLit;
    } steps[] = {{7, 1, 10, 4, never, false}, {7, 1, 10, 5, never, true},  {7, 1, 10, 5, later, false},
                 {8, 2, 2, 0, never, false},  {8, 2, 3, 0, earlier, true}, {8, 2, 3, 0, later, false}};
    for (const auto& step : steps) {
        quest(step.id, step.type, step.first, step.second, step.completed);
        // Quest types count from 1 and subtabs from 0, so type 2 lights subtab 1.
        EXPECT_EQ(isLit(HUD_MENU_GUILD_TAB_SUBTAB, step.type - 1), step.isLit)
            << step.id << " " << step.first;
    }
    quest(7, 1, 10, 5, never);
    EXPECT_TRUE(isLit(HUD_MENU_GUILD_TAB_SUBTAB_QUEST_ITEM, 7));
    UIGuildHelper::ownMember()->guild_position = uint32_t(Rank::Soldier);
    fire(GuildDataUpdateEvent);
    EXPECT_FALSE(isLit(HUD_MENU_GUILD_TAB_SUBTAB_QUEST_ITEM, 7));
}

TEST_F(GuildBadges, TheStorageTellsWhatIsNewAndWhatWaits) {
    constexpr uint32_t potion = 901000001;
    constexpr uint64_t goods = 0, offers = 1, sales = 2, loot = 3;
    practice::Guild& oak = lead();
    practice::Character& bea = join(oak, "Bea");
    start();
    const auto isTabLit = [](uint64_t tab) { return isLit(HUD_MENU_GUILD_STORAGE_TAB, tab); };
    practice::leaveLoot(oak, 14005, {{eItemType::eItemType_Item, potion, 5}}, {});
    pass(0.1f);
    EXPECT_TRUE(isTabLit(loot));
    // The serial is read before the loot is received, since the request needs it.
    const auto won = GuildStorageStore::instance()->listGuildStorageAcquireInfo[0];
    me.client->receive(ReqGuildStorageAcquireReceive{.Gsn = {*won->guild_storage_acquire_gsn}});
    pass(0.1f);
    EXPECT_FALSE(isTabLit(loot));
    EXPECT_TRUE(isTabLit(goods) && isLit(HUD_MENU_GUILD_STORAGE_INVENSLOT_ITEM, potion));
    // Looking at the only new item darkens its whole tab too.
    RedDotManager::OnEventGuildStorageInvenItemClick(eRewardType::Item, 0, potion);
    EXPECT_FALSE(isTabLit(goods));

    me.client->receive(
        ReqGuildStorageItemSell{.ItemType = 2, .ItemTid = potion, .ullItemCount = 5, .ullCostItemCnt = 50});
    pass(0.1f);
    const uint64_t offer =
        *GuildStorageStore::instance()->listGuildStorageSellInfo[0]->guild_storage_sell_gsn;
    RedDotManager::OnEventGuildPanelOpen();
    EXPECT_TRUE(isTabLit(offers) && isLit(HUD_MENU_GUILD_STORAGE_SELLITEM, offer)) << "while it is open";
    // Bea needs exactly the price of the offer, 50, to buy it.
    bea.gain(practice::kMoney, 50);
    bea.client->receive(ReqGuildStorageItemBuy{.Gsn = offer});
    // Both lists are asked for again after the purchase: the offer has to leave one and turn up as
    // a sale in the other.
    MClient::GuildStorageGetSellHistoryList(oak.gsn());
    MClient::GuildStorageGetSellList(oak.gsn());
    pass(0.1f);
    EXPECT_FALSE(isTabLit(offers));
    EXPECT_TRUE(isTabLit(sales));
    UIGuildHelper::ownMember()->guild_position = uint32_t(Rank::Soldier);
    fire(GuildDataUpdateEvent);
    EXPECT_FALSE(isTabLit(sales)) << "only leaders settle";
}

TEST_F(GuildBadges, PlacesOfTheGuildAreNewUntilSeen) {
    using enum ERedDotEvents;
    start();
    // Slots 3 and 17 lie on different subtabs, so each subtab can be darkened by itself while the
    // menu above stays lit until the last slot is seen.
    for (uint64_t slot : {3, 17}) RedDotManager::AddEventAction(GUILD_MEMORY, HUD_MENU_MEMORY_TAB_SLOT, slot);
    EXPECT_TRUE(isLit(HUD_MENU_MEMORY_SUBTAB, 0) && isLit(HUD_MENU_MEMORY_SUBTAB, 1));
    RedDotManager::RemoveEventAction(GUILD_MEMORY, HUD_MENU_MEMORY_TAB_SLOT, 17);
    EXPECT_FALSE(isLit(HUD_MENU_MEMORY_SUBTAB, 1));
    EXPECT_TRUE(isLit(HUD_MENU_MEMORY));
    RedDotManager::RemoveEventAction(GUILD_MEMORY, HUD_MENU_MEMORY_TAB_SLOT, 3);
    EXPECT_FALSE(isLit(HUD_MENU_MEMORY));
}

}  // namespace
}  // namespace halvard
