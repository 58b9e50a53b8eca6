#include "client/world/effects/TableEffects.h"

#include "client/data/SkillLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/world/units/Unit.h"

namespace halvard {

void UILogic::OnShowUnitEffect(uint32_t effectTid, const Ref<Unit>& target) {
    if (target) target->effects.SpawnEffect(LowDataMgr::GetEffectLowData(effectTid), 2.5f);
}

}  // namespace halvard
