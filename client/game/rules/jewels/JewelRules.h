#pragma once

// The sockets of equipment, and for which pieces the game has opened them.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/forward/items.h"

namespace halvard {

class JsonCustomData;

enum class eJewelOpenType { None, Equipment, Accessory };

namespace UILogic {

bool isFindEquipJewel(const Records<EquipmentJewelInfo>& sockets);
bool IsEquipmentJewelEquiped(const Rec<EquipmentInfo>& equipInfo);
bool IsJewelEquiped(const Rec<JewelInfo>& jewelInfo);

uint32_t GetJewelSlotCount(Row<EquipLowData::EquipInfoInfo> lowEquipInfo, uint32_t Enchant);
uint32_t GetJewelSlotCount(const Rec<EquipmentInfo>& equipmentInfo, bool isMaximum);
// The first enchant level with this socket; 0 if none has it.
uint32_t GetJewelSlotLimitEnchantLevel(const Rec<EquipmentInfo>& equipmentInfo, uint32_t slotIndex);

// By the ItemType of equipment; of a list the first counts.
eJewelOpenType GetJewelOpenType(uint32_t ApplyEquipType);
eJewelOpenType GetJewelOpenType(const JsonCustomData& ApplyEquipType);
eJewelOpenType jewelOpenTypeOfKind(uint32_t CategoryKind);
bool isOpenPossibleJewelOpenType(eJewelOpenType type);
bool isOpenPossibleJewelOpenType(const JsonCustomData& ApplyEquipType);
bool isOpenPossibleJewelEquipCategoryKind(uint32_t CategoryKind);

}  // namespace UILogic
}  // namespace halvard
