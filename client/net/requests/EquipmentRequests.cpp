/*
 * Sends the requests about equipment, jewels, magic bullets and related items. Callers give serial
 * numbers in 64 bits. Where a request needs them converted, narrowInto fills the field and can
 * refuse; then nothing is sent and the callback gets an empty reply before the method returns.
 * Requests with just the serial numbers to fill go through askAbout, those with further fields are
 * built by hand.
 */
#include "client/net/requests/EquipmentRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/jewels.h"
#include "client/net/protocol/magic_bullets.h"
#include "client/net/requests/Serials.h"

namespace halvard {

void MClient::Equipment(uint64_t Gsn, OnReply<ResEquipment> callback) {
    askAbout(&ReqEquipment::EquipGsn, Gsn, callback);
}

void MClient::UnEquipment(uint64_t Gsn, OnReply<ResUnEquipment> callback) {
    askAbout(&ReqUnEquipment::EquipGsn, Gsn, callback);
}

void MClient::EquipmentEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId, bool UseEthereal,
                               OnReply<ResEquipEnchant> callback) {
    ReqEquipEnchant request;
    request.listEquipGsn = Gsns;
    // Zeros stand for no piece, so 5, 0, 8 goes out as 5, 8. Only the request's copy changes, not
    // the caller's list. If nothing is left, the request is sent all the same.
    std::erase(request.listEquipGsn, 0);
    request.UseItemId = UseItemId;
    request.UseEthereal = UseEthereal;
    ask(request, callback);
}

void MClient::JewelEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId,
                           OnReply<ResJewelEnchant> callback) {
    ReqJewelEnchant request;
    request.listGsn = Gsns;
    // As in EquipmentEnchant, zeros are dropped from the copy and the order of the rest is kept.
    std::erase(request.listGsn, 0);
    request.UseItemId = UseItemId;
    ask(request, callback);
}

void MClient::AccessoryEnchant(uint64_t MainGsn, std::span<const uint64_t> SubGsns,
                               OnReply<ResAccessoryEnchant> callback) {
    ReqAccessoryEnchant request;
    // One refused number, main or sub, stops the whole request, so a partial list is not sent. The
    // callback must cope with an empty reply.
    if (!narrowInto(request.MainGsn, MainGsn) || !narrowInto(request.SubGsns, SubGsns)) return callback({});
    ask(request, callback);
}

void MClient::EquipmentElementEnchant(uint64_t Gsn, uint32_t UseItemId,
                                      OnReply<ResEquipmentElementEnchant> callback) {
    ReqEquipmentElementEnchant request;
    // Assigned directly, without narrowInto, so this call has no early way out and reaches ask
    // each time.
    request.EquipGsn = Gsn;
    request.UseItemId = UseItemId;
    ask(request, callback);
}

void MClient::EquipmentElementChange(uint64_t Gsn, uint32_t SelectType,
                                     OnReply<ResEquipmentElementChange> callback) {
    ReqEquipmentElementChange request;
    request.EquipGsn = Gsn;
    request.SelectElementType = SelectType;
    ask(request, callback);
}

void MClient::EquipmentAwaken(uint64_t Gsn, uint32_t SelectLevel, OnReply<ResEquipmentAwaken> callback) {
    ReqEquipmentAwaken request;
    request.SelectLevel = SelectLevel;
    // Must come before ask: a refused number would otherwise go out as a request without the right
    // piece.
    if (!narrowInto(request.EquipGsn, Gsn)) return callback({});
    ask(request, callback);
}

void MClient::AwakenEquipmentChange(uint64_t Gsn, OnReply<ResAwakenEquipmentChange> callback) {
    askAbout(&ReqAwakenEquipmentChange::EquipGsn, Gsn, callback);
}

void MClient::EquipDecomposition(std::span<const uint64_t> Gsns, OnReply<ResEquipDecomposition> callback) {
    // The same helper as for a single number, here with a list; unlike the enchant calls, this one
    // does not remove zeros itself.
    askAbout(&ReqEquipDecomposition::listGsns, Gsns, callback);
}

// Jewel first, then the equipment. Both are uint64_t, so a swapped pair compiles and names the
// wrong things.
void MClient::JewelEquip(uint64_t JewelGsn, uint64_t EquipmentGsn, OnReply<ResJewelEquip> callback) {
    ReqJewelEquip request;
    request.JewelGsn = JewelGsn;
    request.EquipmentGsn = EquipmentGsn;
    ask(request, callback);
}

// Needs the equipment as well as the jewel, in the same order as JewelEquip.
void MClient::JewelUnEquip(uint64_t JewelGsn, uint64_t EquipmentGsn, OnReply<ResJewelUnEquip> callback) {
    ReqJewelUnEquip request;
    request.JewelGsn = JewelGsn;
    request.EquipmentGsn = EquipmentGsn;
    ask(request, callback);
}

// Chosen by a 32-bit Tid, not by a serial number, so no conversion is needed. EquipBible works
// alike.
void MClient::EquipManaBullet(uint32_t Tid, OnReply<ResEquipManaBullet> callback) {
    ask(with(&ReqEquipManaBullet::Tid, Tid), callback);
}

void MClient::EquipBible(uint32_t Tid, OnReply<ResEquipBible> callback) {
    ask(with(&ReqEquipBible::Tid, Tid), callback);
}

void MClient::MagicBulletUpgrade(uint32_t Group, OnReply<ResMagicBulletUpgrade> callback) {
    ask(with(&ReqMagicBulletUpgrade::GroupId, Group), callback);
}

// The amount has 64 bits but the item's Tid 32; swapping them would cut a large amount short.
void MClient::MagicBulletAddExp(uint32_t ItemTid, uint64_t Cnt, OnReply<ResMagicBulletAddExp> callback) {
    ReqMagicBulletAddExp request;
    request.ItemTid = ItemTid;
    request.AddCnt = Cnt;
    ask(request, callback);
}

}  // namespace halvard
