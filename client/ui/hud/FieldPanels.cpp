/*
 * Gives two tab panel methods their bodies; neither reads its argument nor changes CurrentTabType.
 */
#include "client/ui/hud/FieldPanels.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UIQuestAndParyPanel::OnEventToggleTab(int32_t) {
    NOT_BUILT("UIQuestAndParyPanel.OnEventToggleTab");
}

void UIQuestAndParyPanel::OnSettingInfinityTower() {
    NOT_BUILT("UIQuestAndParyPanel.OnSettingInfinityTower");
}

}  // namespace halvard
