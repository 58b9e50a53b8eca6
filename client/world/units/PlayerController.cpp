/*
 * ResetTarget ignores its argument and only hands its name to NOT_BUILT.
 */
#include "client/world/units/PlayerController.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void PlayerController::ResetTarget(bool /*SendPacket*/) {
    NOT_BUILT("PlayerController.ResetTarget");
}

}  // namespace halvard
