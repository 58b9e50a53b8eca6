#include "client/ui/teleport/UIMemoryPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void UIMemoryPanel::TabShotCut(eTab) {
    NOT_BUILT("UIMemoryPanel.TabShotCut");
}

}  // namespace halvard
