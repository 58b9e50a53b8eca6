#pragma once

// What the character owns. What it has used up, sold or stored away stays listed: a stack with the count 0, a
// piece that fails isInInventory. Handlers change it through Gain.h.

#include <cstdint>
#include <map>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/items.h"
#include "client/net/protocol/forward/storage.h"

namespace halvard {

class InventoryStore : public Store<InventoryStore> {
public:
    InventoryStore();

    Records<ItemInfo> ItemInfos;
    Records<UniqueItemInfo> UniqueItemInfos;
    Records<EquipmentInfo> EquipmentInfos;
    Records<JewelInfo> JewelInfos;
    Records<RuneInfo> RuneInfos;

    Rec<UnitSlotInfo> m_UnitSlotInfo;
    float InvenWeight = 0, InvenTotalWeight = 0;  // carried, and allowed
    uint32_t InvenPenaltyLv = 0;
    // The enchanting screen presents a result before it tells of the changed pieces itself.
    bool isEnchanting = false;
    uint32_t LastUseItemId = 0;  // the item that brought the latest gacha presentation

    Rec<ItemInfo> GetItem(uint64_t tid) const;
    uint64_t GetItemCount(uint64_t tid) const;
    // Of the first such stack, not of all.
    uint64_t GetItemCount_ItemGroup(uint32_t group) const;
    uint64_t GetItemCount_ItemType(uint32_t type) const;
    Rec<EquipmentInfo> GetEquipment(uint64_t gsn) const;
    Rec<JewelInfo> GetJewelInfo(uint64_t gsn) const;
    Rec<RuneInfo> GetRune(uint64_t gsn) const;
    // Of those in the inventory.
    uint32_t GetRuneCount(uint32_t Tid) const;
    uint32_t GetRuneCount(uint32_t Tid, uint32_t Enchant) const;

    // Changes a count, which ends at 0 and at the greatest number.
    void AddItem(uint32_t Id, int64_t Cnt);
    // These two set what is held, and tell nobody.
    void AddItem(const Rec<ItemInfo>& stack);
    void AddUniqueItem(const Rec<UniqueItemInfo>& item);
    // With isCallEvent one that comes or goes also fires "InventoryUpdateEvent"; AllNotEvent fires nothing.
    void AddEquipment(const Rec<EquipmentInfo>& piece, bool isCallEvent, bool AllNotEvent = false);
    void AddJewelInfo(const Rec<JewelInfo>& jewel, bool isCallEvent);
    // If the player has new runes appraised automatically, they are announced only after that.
    void AddRune(const Rec<RuneInfo>& rune, bool isCallEvent);
    Rec<EquipmentInfo> DeleteEquipment(uint64_t gsn);

private:
    std::map<uint32_t, bool> beingAppraised_;  // with their isCallEvent
};

}  // namespace halvard
