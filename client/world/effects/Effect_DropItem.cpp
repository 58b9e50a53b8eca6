#include "client/world/effects/Effect_DropItem.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void Effect_DropItem::Show(const Ref<SceneObject>&, const Ref<SceneObject>&, eItemType, uint32_t) {
    NOT_BUILT("Effect_DropItem.Show");
}

void Effect_DropItem::InitItem() {
    NOT_BUILT("Effect_DropItem.InitItem");
}

}  // namespace halvard
