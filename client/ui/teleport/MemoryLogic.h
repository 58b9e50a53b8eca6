#pragma once

// Positions that the character or its guild has saved. The callbacks run only after a success.

#include <cstdint>
#include <string>

#include "engine/objects/Action.h"

namespace halvard::UILogic {

inline constexpr uint32_t teleportScroll = 303110011;  // an item

// With isShowMsg the player is told why not.
bool isMemorySavePossible(uint32_t StageTid, bool isShowMsg);
bool IsMemoryTeleportPossible(uint32_t StageTid, bool isShowMsg);

void ServerMemoryPositionTeleport(uint32_t inSlot, Action<> callback);  // costs a scroll
void ServerMemoryPositionRemove(uint32_t inSlot, Action<> callback);
void ServerMemoryPositionSlotChange(uint32_t inSlot1, uint32_t inSlot2, Action<> callback);
void ServerMemoryPositionNameChange(uint32_t inSlot, const std::string& inName, Action<> callback);

void ServerGuildMemoryPositionTeleport(uint32_t inSlot, Action<> callback);
void ServerGuildMemoryPositionRemove(uint32_t inSlot, Action<> callback);
void ServerGuildMemoryPositionSlotChange(uint32_t inSlot1, uint32_t inSlot2, Action<> callback);
void ServerGuildMemoryPositionNameChange(uint32_t inSlot, const std::string& inName, Action<> callback);

}  // namespace halvard::UILogic
