#pragma once

// What the numbers and dates of a record mean, as far as the record alone tells it. Lists, badges and checks
// ask here, so that they agree. `now` is the server's time.

#include <array>
#include <cstdint>
#include <span>
#include <string_view>

#include "client/net/protocol/forward/account.h"
#include "client/net/protocol/forward/collections.h"
#include "client/net/protocol/forward/dungeons.h"
#include "client/net/protocol/forward/guild_quests.h"
#include "client/net/protocol/forward/guild_raid.h"
#include "client/net/protocol/forward/guild_records.h"
#include "client/net/protocol/forward/guild_storage.h"
#include "client/net/protocol/forward/mail.h"
#include "client/net/protocol/forward/trade.h"
#include "engine/core/Rec.h"
#include "engine/text/DateTime.h"

namespace halvard {

// Dates

// False for any date in 1970, and for a text that is no date.
bool isDateSet(std::string_view date);
// The seconds that begin then are not over. A text that is no date lies before all others.
bool lasts(std::string_view start, int64_t seconds, DateTime now);

// Servers and characters

bool isListed(const SServerInfo& server);  // the player may see it
bool isOpen(const SServerInfo& server);    // it is worth waiting in its queue

enum class ServerLoad { normal, crowded, full };
ServerLoad loadOf(const SServerInfo& server);

Rec<AccountUnitInfo> lastPlayed(std::span<const Rec<AccountUnitInfo>> characters);  // none of none

uint64_t secondsLeft(const UnitDungeonInfo& dungeon);

// A saved position, of the character or of its guild; without a place the slot is free.
bool holdsPlace(const auto& slot) {
    return slot.stage_id != 0;
}

// Things

// Equipment, jewels and runes stay in the store when they are stored away, sold or used up.
bool isInInventory(const auto& thing) {
    return thing.StateType == 0 && thing.Position == 0;
}

bool isFilled(const ItemCollectionInfo& slot);

// Not yet taken and not expired: it is listed and counted, provided that the mail table knows it. A mail
// whose date cannot be read is valid, so that what it carries is not lost.
bool isWaiting(const MailInfo& mail, DateTime now);

// Trade

bool isOnSale(const TradeMarketInfo& listing);
bool isReadyToSettle(const TradeMarketInfo& listing);

// Of a listing of the market or of the guild storage; rounded down, 0 without items.
uint64_t unitPrice(const auto& listing) {
    return listing.ullItemCount != 0 ? listing.ullPurchasePrice / listing.ullItemCount : 0;
}

// Gacha: equipment, pets and polymorphs have records of their own with the same fields.

// A hidden jackpot that was won and not yet played.
bool isUnplayed(const auto& jackpot) {
    return jackpot.reward_item_id != 0 && jackpot.state_type == 0;
}

struct JackpotPick {
    uint32_t position;  // on the board, from 1; 0: this pick was not made
    uint32_t grade;
};

std::array<JackpotPick, 8> picksOf(const auto& board) {
    return {{{board.card_position_1, board.card_type_1},
             {board.card_position_2, board.card_type_2},
             {board.card_position_3, board.card_type_3},
             {board.card_position_4, board.card_type_4},
             {board.card_position_5, board.card_type_5},
             {board.card_position_6, board.card_type_6},
             {board.card_position_7, board.card_type_7},
             {board.card_position_8, board.card_type_8}}};
}

struct BonusCard {
    uint32_t id, count;
};

// The cards of one draw of a bonus game, empty ones included.
std::array<BonusCard, 5> cardsOf(const auto& draw) {
    return {{{draw.reward_item_id_1, draw.reward_item_cnt_1},
             {draw.reward_item_id_2, draw.reward_item_cnt_2},
             {draw.reward_item_id_3, draw.reward_item_cnt_3},
             {draw.reward_item_id_4, draw.reward_item_cnt_4},
             {draw.reward_item_id_5, draw.reward_item_cnt_5}}};
}

// Guild

bool hasLeft(const GuildMemberInfo& member);

// In the guild storage and free to be offered: a stack, or a piece of equipment, a jewel or a rune.
bool isInStock(const GuildStorageItemInfo& stack);
bool isInStock(const auto& piece) {
    return piece.state_type == 0 && piece.item_position == 0;
}

// Sales of the storage to members: on offer for some seconds, then sold until the proceeds are settled.
bool isOnOffer(const GuildStorageSellInfo& sale, int64_t seconds, DateTime now);
bool isUnsettled(const GuildStorageSellInfo& sale);
// What the guild has won can be taken in for some seconds.
bool isWaiting(const GuildStorageAcquireInfo& loot, int64_t seconds, DateTime now);

// A weekly mission starts afresh with new progress. For a growth quest, isDateSet(quest_complete_dt) tells.
bool isMissionCompleted(const GuildQuestInfo& mission);
uint64_t contributionOf(const GuildQuestMemberInfo& member);

// None if the character is in no party of the raid.
Rec<SGuildRaidPartyInfo> raidPartyOf(const SGuildRaidInfo& raid, uint64_t cuid);
// The server sends free slots as members without a character; they go, each with its buffs.
void dropFreeSlots(SGuildRaidInfo& raid);

}  // namespace halvard
