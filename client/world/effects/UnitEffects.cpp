#include "client/world/effects/UnitEffects.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UILogic::OnShowUnitEffect(uint32_t /*effectTid*/, const Ref<Unit>& /*target*/) {
    NOT_BUILT("UILogic.OnShowUnitEffect");
}

}  // namespace halvard
