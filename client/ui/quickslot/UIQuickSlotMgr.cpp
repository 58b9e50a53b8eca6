#include "client/ui/quickslot/UIQuickSlotMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

bool UIQuickSlotMgr::IsNoItemCoolTimeMsg() {
    NOT_BUILT("UIQuickSlotMgr.IsNoItemCoolTimeMsg");
    return false;
}

}  // namespace halvard
