/*
 * Passes each call's name to NOT_BUILT; the arguments go unused and therefore have no names.
 */
#include "client/net/requests/CombatRequests.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void MClient::SetTarget(uint32_t, bool, OnReply<ResSetTargetTest>) {
    NOT_BUILT("MClient.SetTarget");
}

void MClient::ChangeState(UnitState, uint32_t) {
    NOT_BUILT("MClient.ChangeState");
}

}  // namespace halvard
