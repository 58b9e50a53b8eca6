/*
 * Wraps each teleport and each change to a saved position in its own message and passes it to ask
 * with the callback. Saved positions are addressed by slot number, which is sent on without a
 * range check.
 */
#include "client/game/requests/TeleportRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/teleport.h"

namespace halvard::MClient {

void WorldmapTeleport(uint32_t TeleportTid, OnReply<ResWorldmapTeleport> callback) {
    ask(ReqWorldmapTeleport{.TeleportTid = TeleportTid}, callback);
}

void NpcTeleport(uint32_t NpcSuid, uint32_t TeleportTid, OnReply<ResNpcTeleport> callback) {
    ask(ReqNpcTeleport{.NpcSuid = NpcSuid, .TeleportTid = TeleportTid}, callback);
}

void AddMemoryPosition(uint32_t Slot, const std::string& Title, OnReply<ResAddMemoryPosition> callback) {
    ask(ReqAddMemoryPosition{.Slot = Slot, .Title = Title}, callback);
}

void MemoryPositionTeleport(uint32_t Slot, uint32_t UseItemId, OnReply<ResMemoryPositionTeleport> callback) {
    // The message names its fields in another order than the parameters, and both are uint32_t, so
    // a swap would compile. The field names keep slot and item apart.
    ask(ReqMemoryPositionTeleport{.UseItemId = UseItemId, .TargetSlot = Slot}, callback);
}

void MemoryPositionRemove(uint32_t Slot, OnReply<ResMemoryPositionRemove> callback) {
    ask(ReqMemoryPositionRemove{.Slot = Slot}, callback);
}

void MemoryPositionSlotChange(uint32_t Slot_1, uint32_t Slot_2,
                              OnReply<ResMemoryPositionSlotChange> callback) {
    ask(ReqMemoryPositionSlotChange{.Slot_1 = Slot_1, .Slot_2 = Slot_2}, callback);
}

void MemoryPositionNameChange(uint32_t Slot, const std::string& Title,
                              OnReply<ResMemoryPositionNameChange> callback) {
    ask(ReqMemoryPositionNameChange{.Slot = Slot, .Title = Title}, callback);
}

}  // namespace halvard::MClient
