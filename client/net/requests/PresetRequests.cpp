/*
 * Sends preset and quick slot changes, each passed to ask with its callback.
 */
#include "client/net/requests/PresetRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/presets.h"

namespace halvard {

void MClient::ChangePresetIdx(uint32_t PresetIdx, OnReply<ResChangePresetIdx> callback) {
    ask(with(&ReqChangePresetIdx::PresetIdx, PresetIdx), callback);
}

// Gsn is 32-bit here but 64-bit in ChangeQuickSlot, so a larger number would be cut down on entry.
void MClient::ChangeQuickPresetInfo(uint32_t PresetType, uint32_t PresetIdx, uint32_t Gsn,
                                    OnReply<ResChangeQuickPresetInfo> callback) {
    ReqChangeQuickPresetInfo request;
    request.PresetType = PresetType;
    request.PresetIdx = PresetIdx;
    request.Gsn = Gsn;
    ask(request, callback);
}

void MClient::ChangeQuickSlot(uint32_t Slot, uint64_t Gsn, eQuickSlotType ItemType, bool AutoType,
                              OnReply<ResChangeQuickSlot> callback) {
    ReqChangeQuickSlot request;
    // The slot data sits in a nested record, which must be created before the lines below write
    // through it.
    request.QuickSlotinfo = makeRec<QuickSlotInfo>();
    request.QuickSlotinfo->Slot = Slot;
    request.QuickSlotinfo->Gsn = Gsn;
    // The record takes a plain number, hence the explicit cast from the enum.
    request.QuickSlotinfo->ItemType = uint32_t(ItemType);
    request.QuickSlotinfo->AutoType = AutoType;
    ask(request, callback);
}

}  // namespace halvard
