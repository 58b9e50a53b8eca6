/*
 * Sends changes to worn gear, runes, presets and quick slots. Values that are already in the form
 * of their message go straight to ask, while the 64-bit serials of equipment and runes go through
 * askAbout, which checks that they fit into 32 bits. If one does not, the callback gets an empty
 * outcome and nothing is sent.
 */
#include "client/game/requests/PresetRequests.h"

#include "client/game/connection/Request.h"
#include "client/game/requests/Serials.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/runes.h"

namespace halvard {

void MClient::ChangePresetIdx(uint32_t PresetIdx, OnReply<ResChangePresetIdx> callback) {
    ask(ReqChangePresetIdx{.PresetIdx = PresetIdx}, callback);
}

// The serial is already 32 bits wide here, so no check can tell whether the caller has cut it.
void MClient::ChangeQuickPresetInfo(uint32_t PresetType, uint32_t PresetIdx, uint32_t Gsn,
                                    OnReply<ResChangeQuickPresetInfo> callback) {
    ask(ReqChangeQuickPresetInfo{.PresetIdx = PresetIdx, .PresetType = PresetType, .Gsn = Gsn}, callback);
}

void MClient::ChangeQuickSlot(uint32_t Slot, uint64_t Gsn, eQuickSlotType ItemType, bool AutoType,
                              OnReply<ResChangeQuickSlot> callback) {
    // The slot is filled as a plain struct first, since the request holds it as a record made by
    // makeRec.
    const QuickSlotInfo slot{.Slot = Slot, .Gsn = Gsn, .ItemType = uint32_t(ItemType), .AutoType = AutoType};
    ask(ReqChangeQuickSlot{.QuickSlotinfo = makeRec<QuickSlotInfo>(slot)}, callback);
}

// A serial of 4294967297 would become 1 in 32 bits and name another piece; askAbout sees the
// difference and fails the request instead.
void MClient::Equipment(uint64_t Gsn, OnReply<ResEquipment> callback) {
    askAbout(&ReqEquipment::EquipGsn, Gsn, callback);
}

void MClient::UnEquipment(uint64_t Gsn, OnReply<ResUnEquipment> callback) {
    askAbout(&ReqUnEquipment::EquipGsn, Gsn, callback);
}

void MClient::EquipManaBullet(uint32_t Tid, OnReply<ResEquipManaBullet> callback) {
    ask(ReqEquipManaBullet{.Tid = Tid}, callback);
}

void MClient::EquipBible(uint32_t Tid, OnReply<ResEquipBible> callback) {
    ask(ReqEquipBible{.Tid = Tid}, callback);
}

void MClient::RuneEquip(uint64_t Gsn, OnReply<ResRuneEquip> callback) {
    askAbout(&ReqRuneEquip::Gsn, Gsn, callback);
}

void MClient::RuneUnEquip(uint64_t Gsn, OnReply<ResRuneUnEquip> callback) {
    askAbout(&ReqRuneUnEquip::Gsn, Gsn, callback);
}

}  // namespace halvard
