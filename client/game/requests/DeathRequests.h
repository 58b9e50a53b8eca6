#pragma once

// Getting up again, and buying back what a death has cost.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/death.h"

namespace halvard::MClient {

void RestoreExp(uint32_t Slot, bool UseGold, bool UseCash, OnReply<ResRestoreExp> callback);
void RestoreEquipment(uint32_t Slot, bool UseGold, bool UseCash, OnReply<ResRestoreEquipment> callback);

void Revival(OnReply<ResRevival> callback);

}  // namespace halvard::MClient
