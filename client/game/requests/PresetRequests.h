/*
 * Declares how a screen changes what the character wears and which preset or quick slot is in use.
 * Equipment and runes are named by the serial of one piece, mana bullets and bibles by a Tid.
 */
#pragma once

// What the character wears, its presets, and its quick slots.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/equipment.h"
#include "client/net/protocol/forward/presets.h"
#include "client/net/protocol/forward/runes.h"

namespace halvard::MClient {

void ChangePresetIdx(uint32_t PresetIdx, OnReply<ResChangePresetIdx> callback);
// Two of the three numbers are easily swapped, as the type of the preset comes before its index.
void ChangeQuickPresetInfo(uint32_t PresetType, uint32_t PresetIdx, uint32_t Gsn,
                           OnReply<ResChangeQuickPresetInfo> callback);
void ChangeQuickSlot(uint32_t Slot, uint64_t Gsn, eQuickSlotType ItemType, bool AutoType,
                     OnReply<ResChangeQuickSlot> callback);

// The callback can run before this returns, namely when the serial does not fit the request.
void Equipment(uint64_t Gsn, OnReply<ResEquipment> callback);
void UnEquipment(uint64_t Gsn, OnReply<ResUnEquipment> callback);

void EquipManaBullet(uint32_t Tid, OnReply<ResEquipManaBullet> callback);
void EquipBible(uint32_t Tid, OnReply<ResEquipBible> callback);

void RuneEquip(uint64_t Gsn, OnReply<ResRuneEquip> callback);
void RuneUnEquip(uint64_t Gsn, OnReply<ResRuneUnEquip> callback);

}  // namespace halvard::MClient
