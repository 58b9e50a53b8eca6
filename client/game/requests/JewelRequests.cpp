/*
 * Sends the requests to put a jewel into a piece of equipment or take it out; both name the jewel
 * first and the piece second, two serials of one type that swap unnoticed.
 */
#include "client/game/requests/JewelRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/jewels.h"

namespace halvard {

void MClient::JewelEquip(uint64_t JewelGsn, uint64_t EquipmentGsn, OnReply<ResJewelEquip> callback) {
    ask(ReqJewelEquip{.JewelGsn = JewelGsn, .EquipmentGsn = EquipmentGsn}, callback);
}

void MClient::JewelUnEquip(uint64_t JewelGsn, uint64_t EquipmentGsn, OnReply<ResJewelUnEquip> callback) {
    ask(ReqJewelUnEquip{.JewelGsn = JewelGsn, .EquipmentGsn = EquipmentGsn}, callback);
}

}  // namespace halvard
