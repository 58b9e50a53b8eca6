#include "client/game/requests/PresetRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/presets.h"

namespace halvard {

void MClient::ChangePresetIdx(uint32_t PresetIdx, OnReply<ResChangePresetIdx> callback) {
    ask(ReqChangePresetIdx{.PresetIdx = PresetIdx}, callback);
}

void MClient::ChangeQuickPresetInfo(uint32_t PresetType, uint32_t PresetIdx, uint32_t Gsn,
                                    OnReply<ResChangeQuickPresetInfo> callback) {
    ask(ReqChangeQuickPresetInfo{.PresetIdx = PresetIdx, .PresetType = PresetType, .Gsn = Gsn}, callback);
}

void MClient::ChangeQuickSlot(uint32_t Slot, uint64_t Gsn, eQuickSlotType ItemType, bool AutoType,
                              OnReply<ResChangeQuickSlot> callback) {
    const QuickSlotInfo slot{.Slot = Slot, .Gsn = Gsn, .ItemType = uint32_t(ItemType), .AutoType = AutoType};
    ask(ReqChangeQuickSlot{.QuickSlotinfo = makeRec<QuickSlotInfo>(slot)}, callback);
}

}  // namespace halvard
