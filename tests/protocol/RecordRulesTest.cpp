/*
 * Checks the small rules that turn raw record fields into answers, such as whether a mail still
 * waits or how full a server is. The tests build records by hand, mostly at the edges of a rule,
 * and compare the answers. Empty records get special care because a default value can mean
 * something different in each class.
 */
#include "client/net/protocol/RecordRules.h"

#include <gtest/gtest.h>

#include "client/net/protocol/account.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_storage.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/mail.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/teleport.h"
#include "client/net/protocol/trade.h"

namespace halvard {
namespace {

TEST(RecordRules, AMailWaitsUntilItsDate) {
    // A mail whose date equals now still waits, and one second earlier it no longer does. Dates
    // that count as unset, including the one at the start of 1970, do not expire at all. A
    // StateType of 1 ends the waiting whatever the date says.
    const DateTime now(2024, 3, 5, 12);
    const struct {
        const char* date;
        bool isSet, waits;
    } cases[] = {
        {"2024-03-05 12:00:00", true, true},
        {"2024-03-05 11:59:59", true, false},
        {"1970-01-01 09:00:01", false, true},
        {"", false, true},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.date);
        MailInfo mail;
        mail.ExpireDT = each.date;
        EXPECT_EQ(isDateSet(each.date), each.isSet);
        EXPECT_EQ(isWaiting(mail, now), each.waits);
        mail.StateType = 1;
        EXPECT_FALSE(isWaiting(mail, now));
    }
}

TEST(RecordRules, AGuildMissionStartsAfreshWithNewProgress) {
    GuildQuestInfo mission;
    EXPECT_FALSE(isMissionCompleted(mission));
    // Equal times count as completed. Only progress later than the completion opens the mission
    // again.
    mission.quest_complete_dt = mission.progress_upd_dt = "2024-03-05 12:00:00";
    EXPECT_TRUE(isMissionCompleted(mission));
    mission.progress_upd_dt = "2024-3-12 5:00:00";
    EXPECT_FALSE(isMissionCompleted(mission));
}

TEST(RecordRules, TellTheLoadOfAServer) {
    using enum ServerLoad;
    // Up to 70 percent is normal, up to 90 crowded, and beyond that full. Without any room a
    // single player makes the server full, while an empty one stays normal, so the rule must not
    // divide by the room.
    const struct {
        uint32_t players, room;
        ServerLoad load;
    } cases[] = {{70, 100, normal}, {71, 100, crowded}, {90, 100, crowded},
                 {91, 100, full},   {1, 0, full},       {0, 0, normal}};
    for (const auto& each : cases) {
        SServerInfo server;
        server.ushCurrentUserCount = each.players;
        server.ushMaxUserCount = each.room;
        EXPECT_EQ(loadOf(server), each.load) << each.players << " of " << each.room;
    }
}

TEST(RecordRules, TheFirstOfTheLatestCharactersWasPlayedLast) {
    std::vector<Rec<AccountUnitInfo>> characters;
    EXPECT_FALSE(lastPlayed(characters));
    // Months lack a leading zero here, so dates have to be compared as dates: as plain text
    // "2024-9-30" would come after "2024-10-01". Of the two equal latest dates the first wins,
    // which is index 2.
    for (const char* date : {"", "2024-9-30 10:00:00", "2024-10-01 10:00:00", "2024-10-01 10:00:00"})
        characters.emplace_back(makeRec<AccountUnitInfo>())->strLastUpdateDT = date;
    EXPECT_EQ(lastPlayed(characters), characters[2]);
}

TEST(RecordRules, AListingGoesFromSaleToSettlement) {
    // Both answers need a state of 0. Sale values 0 and 1 are still on sale, and a listing at 2
    // can be settled once its proceeds value is 1.
    const struct {
        uint32_t state, sale, proceeds;
        bool onSale, ready;
    } cases[] = {{0, 0, 0, true, false}, {0, 1, 0, true, false},  {0, 2, 0, false, false},
                 {0, 2, 1, false, true}, {0, 3, 1, false, false}, {1, 0, 0, false, false},
                 {1, 2, 1, false, false}};
    for (const auto& each : cases) {
        // The distance from the start of the array is the case's index, which works only while
        // each is a reference.
        SCOPED_TRACE(&each - cases);
        TradeMarketInfo listing;
        listing.state_type = each.state;
        listing.sell_type = each.sale;
        listing.addfare_type = each.proceeds;
        EXPECT_EQ(isOnSale(listing), each.onSale);
        EXPECT_EQ(isReadyToSettle(listing), each.ready);
    }
}

TEST(RecordRules, AListingWithoutItemsHasNoUnitPrice) {
    GuildStorageSellInfo listing;
    listing.ullPurchasePrice = 100;
    // No items means a price of 0 instead of a division by zero. With three items 100 / 3 is cut
    // down to 33.
    EXPECT_EQ(unitPrice(listing), 0u);
    listing.ullItemCount = 3;
    EXPECT_EQ(unitPrice(listing), 33u);
}

TEST(RecordRules, EmptyRecordsHoldNothingButAreNotGone) {
    EXPECT_TRUE(isInInventory(RuneInfo()));
    EXPECT_TRUE(isInStock(GuildStorageGemInfo()));
    EXPECT_FALSE(isInStock(GuildStorageItemInfo()));
    EXPECT_FALSE(holdsPlace(MemoryPositionInfo()));
    EXPECT_FALSE(isUnplayed(GachaJackpotHiddenPetInfo()));
    // back() needs at least one element, so picksOf and cardsOf must return their places even for
    // an empty record.
    EXPECT_EQ(picksOf(GachaJackpotHiddenPetChoiceInfo()).back().position, 0u);
    EXPECT_EQ(cardsOf(GachaJackpotBonusRewardInfo()).back().id, 0u);
}

TEST(RecordRules, FreeSlotsOfARaidGoWithTheirBuffs) {
    SGuildRaidInfo raid;
    auto party = raid.sGuildRaidPartyInfoList.emplace_back(makeRec<SGuildRaidPartyInfo>());
    // Buffs belong to players by position. Players 0, 1 and 3 are free slots, so buffs 0 and 1 go
    // with the first two and buff 2 stays with character 7. Character 8 has no buff, as the buff
    // list is shorter than the player list.
    for (uint64_t character : {0, 0, 7, 0, 8})
        party->PartyPlayerInfoList.emplace_back(makeRec<PartyPlayerInfo>())->Cuid = character;
    for (int i = 0; i < 3; ++i) party->PartyPlayerBuffInfoList.push_back(makeRec<PartyPlayerBuffInfo>());
    // Copied beforehand, because dropFreeSlots shortens the lists in place.
    const auto members = party->PartyPlayerInfoList;
    const auto buffs = party->PartyPlayerBuffInfoList;

    dropFreeSlots(raid);
    EXPECT_EQ(party->PartyPlayerInfoList, (std::vector{members[2], members[4]}));
    EXPECT_EQ(party->PartyPlayerBuffInfoList, std::vector{buffs[2]});
}

}  // namespace
}  // namespace halvard
