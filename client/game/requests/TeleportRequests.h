/*
 * Declares travel by world map, by NPC and to a saved position, and the upkeep of those positions
 * by slot. The answers come through callbacks, which have no default here.
 */
#pragma once

// Teleports, and the positions that the character has saved.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/teleport.h"

namespace halvard::MClient {

void WorldmapTeleport(uint32_t TeleportTid, OnReply<ResWorldmapTeleport> callback);
void NpcTeleport(uint32_t NpcSuid, uint32_t TeleportTid, OnReply<ResNpcTeleport> callback);

// Saves the place where the character stands.
void AddMemoryPosition(uint32_t Slot, const std::string& Title, OnReply<ResAddMemoryPosition> callback);
// Slot comes first and the item second. Both have the same type, so the compiler does not notice
// arguments in the wrong order.
void MemoryPositionTeleport(uint32_t Slot, uint32_t UseItemId, OnReply<ResMemoryPositionTeleport> callback);
void MemoryPositionRemove(uint32_t Slot, OnReply<ResMemoryPositionRemove> callback);
void MemoryPositionSlotChange(uint32_t Slot_1, uint32_t Slot_2,
                              OnReply<ResMemoryPositionSlotChange> callback);
void MemoryPositionNameChange(uint32_t Slot, const std::string& Title,
                              OnReply<ResMemoryPositionNameChange> callback);

}  // namespace halvard::MClient
