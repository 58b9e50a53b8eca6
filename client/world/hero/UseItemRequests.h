#pragma once

// Using items.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/inventory.h"

namespace halvard {

struct ItemUse {
    uint32_t ItemId = 0;
    uint32_t UseCnt = 1;
    uint64_t ItemGsn = 0;                                              // of an item with a lifetime
    uint32_t SelectValue_1 = 0, SelectValue_2 = 0, SelectValue_3 = 0;  // chosen from a box
    bool AutoUse = false;                                              // opened right after it was bought
};

namespace MClient {

// False if it was not sent. Neither is it while the same item waits for its reply, for up to half a second.
bool UseItem(const ItemUse& use, OnReply<ResUseItem> callback);
void freeItemUseLock(uint32_t ItemId);

// The player holds a quick slot with a potion, and lets go of it.
void UseQuickPotionStart(uint32_t ItemTid);
void UseQuickPotionEnd(uint32_t ItemTid);

}  // namespace MClient
}  // namespace halvard
