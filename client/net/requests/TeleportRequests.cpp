/*
 * Requests teleports and looks after the list of remembered positions. Positions are named by
 * their slot, which the caller must know; this code neither stores slots nor checks them. Each
 * call is one request through ask, and its outcome arrives only in the callback.
 */
#include "client/net/requests/TeleportRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/teleport.h"

namespace halvard::MClient {

void WorldmapTeleport(uint32_t TeleportTid, OnReply<ResWorldmapTeleport> callback) {
    ask(with(&ReqWorldmapTeleport::TeleportTid, TeleportTid), callback);
}

void NpcTeleport(uint32_t NpcSuid, uint32_t TeleportTid, OnReply<ResNpcTeleport> callback) {
    ReqNpcTeleport request;
    request.NpcSuid = NpcSuid;
    request.TeleportTid = TeleportTid;
    ask(request, callback);
}

void AddMemoryPosition(uint32_t Slot, const std::string& Title, OnReply<ResAddMemoryPosition> callback) {
    ReqAddMemoryPosition request;
    request.Slot = Slot;
    request.Title = Title;
    ask(request, callback);
}

void MemoryPositionTeleport(uint32_t Slot, uint32_t UseItemId, OnReply<ResMemoryPositionTeleport> callback) {
    ReqMemoryPositionTeleport request;
    // The same slot number that the other calls put in Slot goes into TargetSlot here.
    request.TargetSlot = Slot;
    request.UseItemId = UseItemId;
    ask(request, callback);
}

void MemoryPositionRemove(uint32_t Slot, OnReply<ResMemoryPositionRemove> callback) {
    ask(with(&ReqMemoryPositionRemove::Slot, Slot), callback);
}

void MemoryPositionSlotChange(uint32_t Slot_1, uint32_t Slot_2,
                              OnReply<ResMemoryPositionSlotChange> callback) {
    ReqMemoryPositionSlotChange request;
    // Both slots are passed in the caller's order, and equal ones aren't filtered out.
    request.Slot_1 = Slot_1;
    request.Slot_2 = Slot_2;
    ask(request, callback);
}

void MemoryPositionNameChange(uint32_t Slot, const std::string& Title,
                              OnReply<ResMemoryPositionNameChange> callback) {
    // Has the same two fields as AddMemoryPosition but a request type of its own, which is what
    // tells renaming from adding.
    ReqMemoryPositionNameChange request;
    request.Slot = Slot;
    request.Title = Title;
    ask(request, callback);
}

}  // namespace halvard::MClient
