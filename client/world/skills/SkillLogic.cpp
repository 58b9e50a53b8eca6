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

bool SkillLogic::ServerUseSkill(uint32_t, uint32_t, bool, uint32_t, bool, Action<>) {
    NOT_BUILT("SkillLogic.ServerUseSkill");
    return false;
}

}  // namespace halvard
