#pragma once

// What the guild has won, offers to its members and has sold to them. Its screens and badges ask here.

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/guild_quests.h"
#include "client/net/protocol/forward/guild_storage.h"

namespace halvard {

// A monster that the guild killed, and what it left.
struct GuildKill {
    Rec<GuildMonsterContributionInfo> kill;
    Records<GuildStorageAcquireInfo> loot;
};

struct GuildSale {
    Rec<GuildStorageSellInfo> sale;
    Rec<GuildStorageSellHistoryInfo> purchase{};  // none if the client has not heard of it
};

// What a division of the storage's money costs it. The members get `shared`.
struct GuildDivision {
    uint64_t shared = 0, fee = 0;
    uint64_t cost() const { return shared + fee; }
};

namespace UIGuildHelper {

// In the order of the store
Records<GuildStorageSellInfo> offersOfStorage();
std::vector<GuildSale> salesToSettle();
Records<GuildStorageAcquireInfo> lootToReceive();  // the oldest first
std::vector<GuildKill> killsWithLoot();

size_t countSalesToSettle();

bool isOnOffer(const GuildStorageSellInfo& sale);
int64_t timeToReceive();                  // seconds, from the kill on
int64_t timeToSettle();                   // seconds, from the purchase on
uint64_t proceedsOf(uint64_t salePrice);  // what the storage gets of it

float divisionFee();  // in percent
GuildDivision divisionOf(uint64_t each, size_t members);
uint64_t mostForEach(uint64_t balance, size_t members);  // that the balance pays, with the fee

}  // namespace UIGuildHelper
}  // namespace halvard
