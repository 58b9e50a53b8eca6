#include "client/world/effects/EffectMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

Ref<EffectDestroyObj> EffectMgr::GetEffect(std::string_view) {
    NOT_BUILT("EffectMgr.GetEffect");
    return {};
}

Ref<SceneObject> EffectMgr::Instantiate(std::string_view, Vec3, float, const Ref<SceneObject>&) {
    NOT_BUILT("EffectMgr.Instantiate");
    return {};
}

void EffectMgr::SpawnMapTouchEffect(Vec3) {
    NOT_BUILT("EffectMgr.SpawnMapTouchEffect");
}

void EffectMgr::FreeMapTouchEffect() {
    NOT_BUILT("EffectMgr.FreeMapTouchEffect");
}

}  // namespace halvard
