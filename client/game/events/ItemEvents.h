#pragma once

// Changes of what the character owns.

#include <cstdint>

#include "client/base/Event.h"
#include "client/net/protocol/forward/death.h"
#include "client/net/protocol/forward/items.h"
#include "engine/core/Rec.h"

namespace halvard {

struct EquipEnchantItemMixInfo;
struct EquipEnchantItemMixSelectInfo;

EVENT(InventoryUpdateEvent)          // things came or went
EVENT(InventoryItemInfoUpdateEvent)  // only the count of a stack changed
EVENT(InvenWeightUpdateEvent)
EVENT(NotiveUIView)  // a new kind of item
EVENT(MoneyUpdate)
EVENT(LuannaBlessUpdate)
EVENT(UpdateAreaPoint, uint64_t /*the dungeon coins that a drop has brought*/)
EVENT(UpdateDropList, Rec<NotiMonsterDrop>)
EVENT(PresetUpdateEvent)

EVENT(ItemDataAddEvent)
EVENT(ItemDataDeleteEvent, uint32_t /*Tid of a stack that is used up*/)
EVENT(EquipmentDataAddEvent)
EVENT(EquipmentDataDeleteEvent)
EVENT(JewelDataAddEvent)
EVENT(RuneDataAddEvent)

EVENT(ItemDataUpdateEvent, uint32_t /*Tid*/)
EVENT(EquipmentDataUpdateEvent, uint64_t /*Gsn*/)
EVENT(JewelDataUpdateEvent, uint64_t /*Gsn*/)
EVENT(RuneDataUpdateEvent, uint64_t /*Gsn*/)
EVENT(UnRuneEquipUpdate, uint64_t /*Gsn*/)
EVENT(ItemCollectionUpdateEvent, uint32_t /*collection*/)

EVENT(SkillBookResultEvent, Rec<ItemInfo> /*the books gained*/)
EVENT(RecvHandlerOnItemMix, Rec<EquipEnchantItemMixInfo> /*none if nothing can come of it*/)
EVENT(RecvHandlerOnItemMixSelect, Rec<EquipEnchantItemMixSelectInfo>)

// What deaths have cost, and can be bought back.
enum class eRecoverEvent { None, DeathNoti, OpenRecoverPanel };
EVENT(RecoverUpdate, eRecoverEvent)

}  // namespace halvard
