/*
 * Switches the main camera off and back on, and converts dungeon coins by a configured rate.
 */
#include "client/ui/UILogic.h"

#include "client/data/ConfigLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "engine/world/Camera.h"

namespace halvard {

void UILogic::OnMainCameraEnable(bool enable) {
    // Remembers which camera was switched off, so that the same one is enabled again.
    static Ref<Camera> switchedOff;
    if (enable && switchedOff) switchedOff->setEnabled(true);
    if (enable || !mainCamera()) return;
    switchedOff = mainCamera();
    switchedOff->setEnabled(false);
}

// Rounds down: at a rate of 100, a count of 250 gives 2. Without the row the count stays as it is,
// and a rate of 0 or less gives 0.
uint64_t UILogic::ConvertDungeonCoinValue(uint64_t count) {
    auto perCoin = LowDataMgr::GetConfigInfo(1007);
    if (!perCoin) return count;
    return perCoin->ConfigValue > 0 ? count / uint64_t(perCoin->ConfigValue) : 0;
}

}  // namespace halvard
