#pragma once

// What a guild owns, has won and offers to its members.

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/guild_storage.h"
#include "client/net/protocol/items.h"
#include "practice/server/features/Guild.h"

namespace halvard::practice {

struct GuildGood {
    eItemType kind = eItemType::eItemType_Item;
    uint32_t tid = 0;
    uint64_t count = 1;
    uint32_t enchant = 0;
};

// The guild's members, each with what it did for a kill.
using KillShares = std::vector<std::pair<const Character*, uint32_t>>;

// Waits for a leader to take it in. The records are for those who have to know.
Records<GuildStorageAcquireInfo> awaitReceipt(Guild& guild, uint32_t monster,
                                              const std::vector<GuildGood>& goods, uint64_t kill = 0);
// The same for what a kill has left. The guild hears of it.
void leaveLoot(Guild& guild, uint32_t monster, const std::vector<GuildGood>& loot, const KillShares& shares,
               bool isOfDungeon = false);

}  // namespace halvard::practice
