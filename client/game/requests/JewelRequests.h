#pragma once

// Jewels, and the pieces that hold them.

#include <span>
#include <vector>

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResJewelEquip;
struct ResJewelUnEquip;

namespace MClient {

void JewelEquip(uint64_t JewelGsn, uint64_t EquipmentGsn, OnReply<ResJewelEquip> callback);
void JewelUnEquip(uint64_t JewelGsn, uint64_t EquipmentGsn, OnReply<ResJewelUnEquip> callback);

}  // namespace MClient
}  // namespace halvard
