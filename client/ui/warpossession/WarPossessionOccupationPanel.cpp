/*
 * Decides whether the occupation panel may open, by looking for other screens that stand in its
 * way.
 */
#include "client/ui/warpossession/WarPossessionOccupationPanel.h"
#include "client/game/rules/warpossession/WarPossessionHelper.h"
#include "client/ui/frame/UIPanelCloser.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void WarPossessionOccupationPanel::OnSettingRealTimeSync(int32_t, int32_t, DateTime) {
    NOT_BUILT("WarPossessionOccupationPanel.OnSettingRealTimeSync");
}

bool WarPossessionHelper::isOccupationPanelOpenPossible() {
    using UIPanelCloser::shownScreen;
    // One of the three being shown is enough to refuse.
    return !shownScreen("RuneEnchantPopupPanel") && !shownScreen("DecompositionPanel_New") &&
           !shownScreen("JewelEquipPopupPanel");
}

}  // namespace halvard
