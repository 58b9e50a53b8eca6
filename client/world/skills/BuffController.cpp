#include "client/world/skills/BuffController.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void BuffController::SetBuff(const Rec<BuffInfo>&) {
    NOT_BUILT("BuffController.SetBuff");
}

void BuffController::AllDestroy() {
    NOT_BUILT("BuffController.AllDestroy");
}

const Buff* BuffController::GetBuffByBuffFunction(uint32_t) const {
    NOT_BUILT("BuffController.GetBuffByBuffFunction");
    return {};
}

bool BuffController::PossibleMove() const {
    NOT_BUILT("BuffController.PossibleMove");
    return true;
}

bool BuffController::HasFuriousBuff() const {
    NOT_BUILT("BuffController.HasFuriousBuff");
    return {};
}

}  // namespace halvard
