#pragma once

// What the character carries.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class InventoryPanel : public UIBasePanel {
public:
    // Hide closes the character's screen beside it too.
    void HideAndNotCloseCharacterPanel();
};

}  // namespace halvard
