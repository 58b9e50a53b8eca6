/*
 * Sends the requests that follow a death, each handed to ask with the caller's callback for the
 * reply. The two restore calls carry a slot and the choice of payment.
 */
#include "client/game/requests/DeathRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/death.h"

namespace halvard {

void MClient::RestoreExp(uint32_t Slot, bool UseGold, bool UseCash, OnReply<ResRestoreExp> callback) {
    // The parameters put gold before cash while the fields put cash first. Both are bool, so the
    // field names are what keep them from being swapped.
    ask(ReqRestoreExp{.SlotId = Slot, .UseCash = UseCash, .UseGold = UseGold}, callback);
}

void MClient::RestoreEquipment(uint32_t Slot, bool UseGold, bool UseCash,
                               OnReply<ResRestoreEquipment> callback) {
    ask(ReqRestoreEquipment{.SlotId = Slot, .UseCash = UseCash, .UseGold = UseGold}, callback);
}

void MClient::Revival(OnReply<ResRevival> callback) {
    // Revival offers its callers no payment choice, so cash is always declined.
    ask(ReqRevival{.UseCash = false}, callback);
}

}  // namespace halvard
