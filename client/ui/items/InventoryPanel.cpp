#include "client/ui/items/InventoryPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

void InventoryPanel::HideAndNotCloseCharacterPanel() {
    NOT_BUILT("InventoryPanel.HideAndNotCloseCharacterPanel");
}

}  // namespace halvard
