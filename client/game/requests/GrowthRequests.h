#pragma once

// Spending stat points, and buying back what a death has cost.

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResChangeUnitStat;
struct ResRestoreEquipment;
struct ResRestoreExp;

namespace MClient {

void ChangeUnitStat(uint32_t Str, uint32_t Dex, uint32_t Int, uint32_t Con, uint32_t Wis,
                    OnReply<ResChangeUnitStat> callback);

void RestoreExp(uint32_t Slot, bool UseGold, bool UseCash, OnReply<ResRestoreExp> callback);
void RestoreEquipment(uint32_t Slot, bool UseGold, bool UseCash, OnReply<ResRestoreEquipment> callback);

}  // namespace MClient
}  // namespace halvard
