#pragma once

// What the character can offer to a recipe.

#include <cstdint>

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/items.h"

namespace halvard {

// A material is in the inventory and not locked, worn or joined with a jewel or a piece.
bool isGetMakeItemPossible_Equip(const Rec<EquipmentInfo>&, uint32_t Tid, uint32_t Enchant);
bool isGetMakeItemPossible_Rune(const Rec<RuneInfo>&, uint32_t Tid, uint32_t Enchant);
bool isGetMakeItemPossible_Jewel(const Rec<JewelInfo>&, uint32_t Tid, uint32_t Enchant);

Records<EquipmentInfo> GetMakeItemNetEquipmentInfos(uint32_t Tid, uint32_t Enchant);
Records<RuneInfo> GetMakeItemNetRuneInfos(uint32_t Tid, uint32_t Enchant);
Records<JewelInfo> GetMakeItemNetJewelInfos(uint32_t Tid, uint32_t Enchant);

uint32_t GetMakeItemEquipmentCnt(uint32_t Tid, uint32_t Enchant);
uint32_t GetMakeItemRuneCnt(uint32_t Tid, uint32_t Enchant);
uint32_t GetMakeItemJewelCnt(uint32_t Tid, uint32_t Enchant);
uint64_t GetMakeItemItemCnt(uint32_t Tid);  // with those in the storage

}  // namespace halvard
