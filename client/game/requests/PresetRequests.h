#pragma once

// Presets and quick slots.

#include "client/game/connection/OnReply.h"

namespace halvard {

enum class eQuickSlotType : int32_t;
struct ResChangePresetIdx;
struct ResChangeQuickPresetInfo;
struct ResChangeQuickSlot;

namespace MClient {

void ChangePresetIdx(uint32_t PresetIdx, OnReply<ResChangePresetIdx> callback);
void ChangeQuickPresetInfo(uint32_t PresetType, uint32_t PresetIdx, uint32_t Gsn,
                           OnReply<ResChangeQuickPresetInfo> callback);
void ChangeQuickSlot(uint32_t Slot, uint64_t Gsn, eQuickSlotType ItemType, bool AutoType,
                     OnReply<ResChangeQuickSlot> callback);

}  // namespace MClient
}  // namespace halvard
