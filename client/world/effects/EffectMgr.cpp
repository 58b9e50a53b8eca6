#include "client/world/effects/EffectMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

Ref<SceneObject> EffectMgr::GetEffect(std::string_view /*name*/) {
    NOT_BUILT("EffectMgr.GetEffect");
    return nullptr;
}

void EffectMgr::SpawnMapTouchEffect(Vec3) {
    NOT_BUILT("EffectMgr.SpawnMapTouchEffect");
}

void EffectMgr::FreeMapTouchEffect() {
    NOT_BUILT("EffectMgr.FreeMapTouchEffect");
}

}  // namespace halvard
