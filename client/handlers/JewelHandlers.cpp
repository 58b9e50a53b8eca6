/*
 * Stores the jewel and the equipment that an equip or unequip answer carries, then names the jewel
 * to listeners, unless its record is absent or its Gsn is zero.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/Gain.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/jewels.h"

namespace halvard {
namespace {

void moveJewel(const auto& reply) {
    gain(reply.Jewelinfo, reply.Equipmentinfo);
    if (reply.Jewelinfo && reply.Jewelinfo->Gsn != 0) fire(JewelDataUpdateEvent, reply.Jewelinfo->Gsn);
}

}  // namespace

HANDLER(OnJewelEquip, ResJewelEquip) {
    moveJewel(*message);
}

HANDLER(OnJewelUnEquip, ResJewelUnEquip) {
    moveJewel(*message);
}

}  // namespace halvard
