/*
 * Builds the requests that improve equipment, jewels and accessories, and gives them to ask with
 * the caller's callback. Before sending, the list requests drop their empty places, and some
 * others must first fit a 64-bit Gsn into the request's own field. If that fails, the callback
 * gets an empty reply at once and nothing is sent.
 */
#include "client/game/requests/EquipmentRequests.h"

#include "client/game/connection/Request.h"
#include "client/game/requests/Serials.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/jewels.h"

namespace halvard {

void MClient::EquipmentEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId, bool UseEthereal,
                               OnReply<ResEquipEnchant> callback) {
    ReqEquipEnchant request{.listEquipGsn = Gsns, .UseItemId = UseItemId, .UseEthereal = UseEthereal};
    // The erase works on the request's own list, so the caller's places stay as they are. Order is
    // kept: 5, 0, 7 goes out as 5, 7. A list of nothing but zeros is still sent, as an empty one.
    std::erase(request.listEquipGsn, 0);
    ask(request, callback);
}

void MClient::JewelEnchant(const std::vector<uint64_t>& Gsns, uint32_t UseItemId,
                           OnReply<ResJewelEnchant> callback) {
    ReqJewelEnchant request{.listGsn = Gsns, .UseItemId = UseItemId};
    // Zeros mark empty places here too, and are taken out of the request's list, not the caller's.
    std::erase(request.listGsn, 0);
    ask(request, callback);
}

void MClient::AccessoryEnchant(uint64_t MainGsn, std::span<const uint64_t> SubGsns,
                               OnReply<ResAccessoryEnchant> callback) {
    ReqAccessoryEnchant request;
    // The main Gsn is tried first, and a failure there skips the others. One Gsn that fails stops
    // the whole request, so no partial set of accessories is sent.
    if (!narrowInto(request.MainGsn, MainGsn) || !narrowInto(request.SubGsns, SubGsns)) return callback({});
    ask(request, callback);
}

void MClient::EquipmentElementEnchant(uint64_t Gsn, uint32_t UseItemId,
                                      OnReply<ResEquipmentElementEnchant> callback) {
    ask(ReqEquipmentElementEnchant{.EquipGsn = Gsn, .UseItemId = UseItemId}, callback);
}

void MClient::EquipmentElementChange(uint64_t Gsn, uint32_t SelectType,
                                     OnReply<ResEquipmentElementChange> callback) {
    ask(ReqEquipmentElementChange{.EquipGsn = Gsn, .SelectElementType = SelectType}, callback);
}

void MClient::EquipmentAwaken(uint64_t Gsn, uint32_t SelectLevel, OnReply<ResEquipmentAwaken> callback) {
    ReqEquipmentAwaken request{.SelectLevel = SelectLevel};
    // SelectLevel is already in place; the request goes out only once the Gsn has been taken over
    // too.
    if (!narrowInto(request.EquipGsn, Gsn)) return callback({});
    ask(request, callback);
}

void MClient::AwakenEquipmentChange(uint64_t Gsn, OnReply<ResAwakenEquipmentChange> callback) {
    // The member pointer tells askAbout which field of the request the Gsn belongs in, so no
    // request is built by hand here.
    askAbout(&ReqAwakenEquipmentChange::EquipGsn, Gsn, callback);
}

}  // namespace halvard
