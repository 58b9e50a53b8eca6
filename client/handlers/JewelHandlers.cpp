#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/store/DeathStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/jewels.h"
#include "client/net/protocol/presets.h"
#include "client/net/protocol/units.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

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
