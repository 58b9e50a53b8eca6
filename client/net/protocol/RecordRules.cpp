/*
 * Turns the raw numbers and date texts of server records into yes or no answers, sums and choices.
 * Nothing is kept between calls, and the current time comes in as an argument. Date comparisons go
 * through dateOf, which gives an unreadable text a default date; isDateSet is asked first where
 * such a text must not count as a date. Only dropFreeSlots changes the record it is given.
 */
#include "client/net/protocol/RecordRules.h"

#include <algorithm>

#include "client/net/protocol/account.h"
#include "client/net/protocol/collections.h"
#include "client/net/protocol/dungeons.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_raid.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/guild_storage.h"
#include "client/net/protocol/mail.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/trade.h"

namespace halvard {
namespace {

constexpr int neverYear = 1970;

// A text that is no date lies before all others.
DateTime dateOf(std::string_view text) {
    return DateTime::parse(text).value_or(DateTime());
}

}  // namespace

bool isDateSet(std::string_view date) {
    const auto read = DateTime::parse(date);
    return read && read->year() != neverYear;
}

bool lasts(std::string_view start, int64_t seconds, DateTime now) {
    // A start less than one second ahead of `now` already counts as begun. With 60 seconds, -0.5
    // and 59.9 passed give true, 60 gives false.
    const double passed = (now - dateOf(start)).totalSeconds();
    return passed > -1 && passed < double(seconds);
}

bool isListed(const SServerInfo& server) {
    return (server.eServerType == EServerType::eST_Game ||
            server.eServerType == EServerType::eST_Development) &&
           !server.bDisableFromList;
}

bool isOpen(const SServerInfo& server) {
    return server.eServerType != EServerType::eST_None && !server.bIsWarning;
}

ServerLoad loadOf(const SServerInfo& server) {
    // Without a limit there is no ratio to divide for: a single user makes the server full, none
    // leaves it normal.
    if (server.ushMaxUserCount == 0)
        return server.ushCurrentUserCount > 0 ? ServerLoad::full : ServerLoad::normal;
    const float ratio = float(server.ushCurrentUserCount) / float(server.ushMaxUserCount);
    // Both limits are exclusive. Of 100 places, 70 taken is normal, 71 and 90 are crowded, 91 is
    // full.
    return ratio > 0.9f ? ServerLoad::full : ratio > 0.7f ? ServerLoad::crowded : ServerLoad::normal;
}

Rec<AccountUnitInfo> lastPlayed(std::span<const Rec<AccountUnitInfo>> characters) {
    // Among equal dates the first character wins. One with an unreadable date is chosen only if no
    // other has a later one.
    const auto last = std::max_element(
        characters.begin(), characters.end(),
        [](const auto& a, const auto& b) { return dateOf(a->strLastUpdateDT) < dateOf(b->strLastUpdateDT); });
    return last != characters.end() ? *last : nullptr;
}

uint64_t secondsLeft(const UnitDungeonInfo& dungeon) {
    // Widened before adding, so that the sum is made in 64 bits.
    return uint64_t(dungeon.free_duration_sec) + dungeon.charge_duration_sec;
}

bool isFilled(const ItemCollectionInfo& slot) {
    return slot.item_gsn != 0 || slot.item_id != 0;
}

bool isWaiting(const MailInfo& mail, DateTime now) {
    // An expiry date in 1970 counts as none, so such a mail does not run out. One that expires
    // exactly at `now` still waits.
    return mail.StateType == 0 && (!isDateSet(mail.ExpireDT) || dateOf(mail.ExpireDT) >= now);
}

bool isOnSale(const TradeMarketInfo& listing) {
    return listing.state_type == 0 && listing.sell_type < 2;
}

bool isReadyToSettle(const TradeMarketInfo& listing) {
    // Cannot hold together with isOnSale, which wants a sell_type below 2.
    return listing.state_type == 0 && listing.sell_type == 2 && listing.addfare_type == 1;
}

bool hasLeft(const GuildMemberInfo& member) {
    // Both must be none: a member without a position but with a legion still belongs to the guild.
    return member.guild_position == uint32_t(EGuildPosition::eGP_None) &&
           member.guild_legion == uint32_t(EGuildLegion::eGL_None);
}

bool isInStock(const GuildStorageItemInfo& stack) {
    return stack.ullItemCount != 0;
}

bool isOnOffer(const GuildStorageSellInfo& sale, int64_t seconds, DateTime now) {
    return sale.state_type == 0 && sale.sell_type == 0 && lasts(*sale.sell_reg_dt, seconds, now);
}

bool isUnsettled(const GuildStorageSellInfo& sale) {
    return sale.state_type == 0 && sale.addfare_type == 1;
}

bool isWaiting(const GuildStorageAcquireInfo& loot, int64_t seconds, DateTime now) {
    return loot.state_type == 0 && lasts(*loot.item_reg_dt, seconds, now);
}

bool isMissionCompleted(const GuildQuestInfo& mission) {
    // Progress later than the completion belongs to a new round: completed at 10:00 and progress
    // at 10:05 is not completed. Equal times count as completed.
    return isDateSet(mission.quest_complete_dt) &&
           dateOf(mission.quest_complete_dt) >= dateOf(mission.progress_upd_dt);
}

uint64_t contributionOf(const GuildQuestMemberInfo& member) {
    return uint64_t(member.quest_progress_1) + member.quest_progress_2 + member.quest_progress_3;
}

Rec<SGuildRaidPartyInfo> raidPartyOf(const SGuildRaidInfo& raid, uint64_t cuid) {
    // Free slots have Cuid 0, so a search for 0 would find the first party with one unless
    // dropFreeSlots ran before.
    for (const auto& party : raid.sGuildRaidPartyInfoList)
        for (const auto& member : party->PartyPlayerInfoList)
            if (member->Cuid == cuid) return party;
    return nullptr;
}

void dropFreeSlots(SGuildRaidInfo& raid) {
    for (const auto& party : raid.sGuildRaidPartyInfoList) {
        auto& members = party->PartyPlayerInfoList;
        auto& buffs = party->PartyPlayerBuffInfoList;
        // Runs from the back, so that erasing does not shift members still to be checked. The test
        // comes before the decrement, which keeps the unsigned index from wrapping in an empty
        // list.
        for (size_t i = members.size(); i-- > 0;) {
            if (members[i]->Cuid != 0) continue;
            members.erase(members.begin() + i);
            // Members and buffs belong together by index, so both lose the same one: members 7, 0,
            // 9 with buffs a, b, c leave 7, 9 and a, c. The buff list may be shorter.
            if (i < buffs.size()) buffs.erase(buffs.begin() + i);
        }
    }
}

}  // namespace halvard
