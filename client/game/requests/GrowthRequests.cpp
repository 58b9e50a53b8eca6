/*
 * Sends the requests for stat points and for restoring what a death has cost, each with the
 * caller's callback.
 */
#include "client/game/requests/GrowthRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/status.h"

namespace halvard {

// Five numbers of one type, so their order matters: 1, 0, 0, 2, 0 sends StrStat 1 and ConStat 2.
// They go out as given, without a sum or a limit here.
void MClient::ChangeUnitStat(uint32_t Str, uint32_t Dex, uint32_t Int, uint32_t Con, uint32_t Wis,
                             OnReply<ResChangeUnitStat> callback) {
    ask(ReqChangeUnitStat{.StrStat = Str, .DexStat = Dex, .IntStat = Int, .ConStat = Con, .WisStat = Wis},
        callback);
}

void MClient::RestoreExp(uint32_t Slot, bool UseGold, bool UseCash, OnReply<ResRestoreExp> callback) {
    // Gold and cash change places between parameters and fields; the names keep them apart.
    ask(ReqRestoreExp{.SlotId = Slot, .UseCash = UseCash, .UseGold = UseGold}, callback);
}

void MClient::RestoreEquipment(uint32_t Slot, bool UseGold, bool UseCash,
                               OnReply<ResRestoreEquipment> callback) {
    ask(ReqRestoreEquipment{.SlotId = Slot, .UseCash = UseCash, .UseGold = UseGold}, callback);
}

}  // namespace halvard
