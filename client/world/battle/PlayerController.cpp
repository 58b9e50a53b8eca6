/*
 * Gives the methods of PlayerController bodies that do nothing except pass their own names to
 * NOT_BUILT. Those with a result return false after it, so a caller that gets an answer is told
 * that nothing was set, found or moved. No target, position or other state changes here.
 */
#include "client/world/battle/PlayerController.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

bool PlayerController::SetTarget(const Ref<Unit>&, bool /*isAuto*/, bool /*isAttackButton*/) {
    NOT_BUILT("PlayerController.SetTarget");
    return false;
}

void PlayerController::ResetTarget(bool /*SendPacket*/) {
    NOT_BUILT("PlayerController.ResetTarget");
}

bool PlayerController::CheckAttackTargetByMyHolything(const Ref<Unit>&, bool /*isAuto*/,
                                                      bool /*showMessage*/) {
    NOT_BUILT("PlayerController.CheckAttackTargetByMyHolything");
    return false;
}

bool PlayerController::MovePosition(Vec3) {
    NOT_BUILT("PlayerController.MovePosition");
    return false;
}

void PlayerController::RequestAttack() {
    NOT_BUILT("PlayerController.RequestAttack");
}

void PlayerController::RefreshHolythingAttackTarget() {
    NOT_BUILT("PlayerController.RefreshHolythingAttackTarget");
}

bool PlayerController::CheckWall(const Ref<Unit>&) {
    NOT_BUILT("PlayerController.CheckWall");
    // Empty braces make a bool false, the same answer as in the methods above.
    return {};
}

void PlayerController::onFrame() {
    NOT_BUILT("PlayerController.onFrame");
}

}  // namespace halvard
