#pragma once

// What is worn in the character's presets, and where there is room.

#include <array>
#include <cstdint>

#include "client/data/Codes.h"
#include "client/net/protocol/forward/presets.h"

namespace halvard::UILogic {

// About the current preset. "Empty" means that the server has not sent it.
bool IsEquipAllEmpty();
bool IsRuneAllEmpty();
bool IsEquipCurrentPreset(uint64_t inGsn);
bool isEquipMultySlot(uint32_t SlotType);        // several pieces can be worn there
bool IsEquipCurrentSlot(eEquipSlotType inSlot);  // it has a free position
// The piece at the next filled position, round the slot; 0 if no other is filled.
uint64_t GetEquipmentNextSlotGsn(uint32_t CurSlot, uint32_t SlotType, bool isReverse);
// Whether one more accessory of this one's group would be too many.
bool IsEquipAccessorySameCheck(uint32_t inTid, bool isNotice);

// About all presets.
bool IsEquipAllPreset(uint64_t inGsn);
// For each preset its own index if it holds this piece or rune, which must be owned; else -1.
using PresetIndexList = std::array<int32_t, 6>;
PresetIndexList EquipPresetIndexCheck(ePresetType type, uint64_t EquipGsn);
bool isPresetArrCheck(const PresetIndexList& arr);  // some preset holds it
bool IsContainsPresetEquip(ePresetType type, uint64_t EquipGsn);

}  // namespace halvard::UILogic
