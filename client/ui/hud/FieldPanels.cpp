#include "client/ui/hud/FieldPanels.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UITargetSearchPanel::AllDisableItem() {
    NOT_BUILT("UITargetSearchPanel.AllDisableItem");
}

}  // namespace halvard
