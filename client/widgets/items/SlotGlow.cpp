/*
 * Spawns the slot glow effect for a slot and sets its destroy delay; when no effect comes back,
 * nothing more happens.
 */
#include "client/widgets/items/SlotGlow.h"

#include "client/world/effects/EffectMgr.h"

namespace halvard {

void glowOn(SceneObject* slot, int depth, float seconds, Vec3 place) {
    const auto glow = EffectMgr::instance()->SpawnUIEffect("Effect_Inven_Slot_Glow", place, 1.f, depth, slot);
    if (!glow) return;
    glow->DestroyDelay = seconds;
    glow->IsDisableDistroy = true;
}

}  // namespace halvard
