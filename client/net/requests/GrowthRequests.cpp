/*
 * Sends stat changes and the requests that restore experience or equipment, each passed to ask
 * with its callback.
 */
#include "client/net/requests/GrowthRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/status.h"

namespace halvard {

// Five uint32_t values in a row: (3, 0, 1, 0, 0) sends StrStat 3 and IntStat 1, and a wrong order
// still compiles.
void MClient::ChangeUnitStat(uint32_t Str, uint32_t Dex, uint32_t Int, uint32_t Con, uint32_t Wis,
                             OnReply<ResChangeUnitStat> callback) {
    ReqChangeUnitStat request;
    request.StrStat = Str;
    request.DexStat = Dex;
    request.IntStat = Int;
    request.ConStat = Con;
    request.WisStat = Wis;
    ask(request, callback);
}

// UseGold and UseCash are independent flags; both true or both false is sent as given.
void MClient::RestoreExp(uint32_t Slot, bool UseGold, bool UseCash, OnReply<ResRestoreExp> callback) {
    ReqRestoreExp request;
    request.SlotId = Slot;
    request.UseGold = UseGold;
    request.UseCash = UseCash;
    ask(request, callback);
}

void MClient::RestoreEquipment(uint32_t Slot, bool UseGold, bool UseCash,
                               OnReply<ResRestoreEquipment> callback) {
    ReqRestoreEquipment request;
    request.SlotId = Slot;
    request.UseGold = UseGold;
    request.UseCash = UseCash;
    ask(request, callback);
}

}  // namespace halvard
