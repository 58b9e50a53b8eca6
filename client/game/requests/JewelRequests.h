#pragma once

// Jewels, and the pieces that hold them.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/jewels.h"

namespace halvard::MClient {

void JewelEquip(uint64_t JewelGsn, uint64_t EquipmentGsn, OnReply<ResJewelEquip> callback);
void JewelUnEquip(uint64_t JewelGsn, uint64_t EquipmentGsn, OnReply<ResJewelUnEquip> callback);

}  // namespace halvard::MClient
