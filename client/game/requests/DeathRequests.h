#pragma once

// Getting up again, and buying back what a death has cost.

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResRestoreEquipment;
struct ResRestoreExp;
struct ResRevival;

namespace MClient {

void RestoreExp(uint32_t Slot, bool UseGold, bool UseCash, OnReply<ResRestoreExp> callback);
void RestoreEquipment(uint32_t Slot, bool UseGold, bool UseCash, OnReply<ResRestoreEquipment> callback);

void Revival(OnReply<ResRevival> callback);

}  // namespace MClient
}  // namespace halvard
