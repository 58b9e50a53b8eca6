#include "client/ui/hud/FieldPanels.h"

#include "engine/core/Engine.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

void UITargetSearchPanel::AllDisableItem() {
    NOT_BUILT("UITargetSearchPanel.AllDisableItem");
}

void HUDNpcCitizenPanel::EndPlayerMoveToNpc() {
    NOT_BUILT("HUDNpcCitizenPanel.EndPlayerMoveToNpc");
}

void endWalkToNpc() {
    if (const auto list = findOne<HUDNpcCitizenPanel>()) list->EndPlayerMoveToNpc();
}

}  // namespace halvard
