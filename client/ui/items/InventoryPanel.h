#pragma once

// What the character carries.

#include "client/ui/frame/UIBasePanel.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

class InventoryPanel : public UIBasePanel {
public:
    // Hide closes the character's screen beside it too.
    void HideAndNotCloseCharacterPanel() { NOT_BUILT("InventoryPanel.HideAndNotCloseCharacterPanel"); }
};

}  // namespace halvard
