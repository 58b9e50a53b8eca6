#pragma once

// Locking, mixing and deleting what the character owns.

#include <span>

#include "client/game/connection/OnReply.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/inventory.h"
#include "client/net/protocol/forward/items.h"

namespace halvard {

struct SendSkillBookData {
    uint32_t Tid_1 = 0, Tid_2 = 0, Tid_3 = 0, Tid_4 = 0;
};

namespace MClient {

// A stack is named by its Tid alone.
void ItemLock(eItemType type, uint64_t Gsn, uint32_t Tid, OnReply<ResItemLock> callback);
void ItemUnlock(eItemType type, uint64_t Gsn, uint32_t Tid, OnReply<ResItemUnlock> callback);

void DeleteEquipment(uint64_t Gsn, OnReply<ResDeleteEquipment> callback);
void DeleteItem(uint32_t Tid, uint64_t Cnt, OnReply<ResDeleteItem> callback);
void DeleteJewel(uint64_t Gsn, OnReply<ResDeleteJewel> callback);
void DeleteRune(uint64_t Gsn, OnReply<ResDeleteRune> callback);

// Rolls what the materials could become; the key of its reply then takes the result.
void ItemMix(std::span<const uint64_t> equipment, const Records<ItemInfo>& items,
             OnReply<ResItemMix> callback);
void ItemMixSelect(uint32_t CurrentKeyValue, OnReply<ResItemMixSelect> callback);
void SkillBookMix(std::span<const SendSkillBookData> mixes, OnReply<ResSkillBookMix> callback);

}  // namespace MClient
}  // namespace halvard
