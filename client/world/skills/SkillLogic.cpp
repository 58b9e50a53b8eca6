#include "client/world/skills/SkillLogic.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

bool SkillLogic::IsBuffCheck(const JsonCustomData& /*abilities*/) {
    NOT_BUILT("SkillLogic.IsBuffCheck");
    return true;
}

int32_t SkillLogic::GetBehaviorStopStateTransitionTime() {
    NOT_BUILT("SkillLogic.GetBehaviorStopStateTransitionTime");
    return {};
}

}  // namespace halvard
