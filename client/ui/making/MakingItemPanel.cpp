#include "client/ui/making/MakingItemPanel.h"

#include "client/game/rules/items/EquipmentRules.h"
#include "client/ui/frame/UIMgr.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

void MakingItemPanel::SetLateInit(uint32_t) {
    NOT_BUILT("MakingItemPanel.SetLateInit");
}

bool UILogic::IsPlayMakingItem() {
    const auto screen = UIMgr::GetUI<MakingItemPanel>();
    return screen && screen->isPlayMaking;
}

}  // namespace halvard
