#pragma once

// What the character carries.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class InventoryPanel : public UIBasePanel {
public:
    static bool RuneAutoAppraiseFlag();  // the character has new runes appraised at once

    // Hide closes the character's screen beside it too.
    void HideAndNotCloseCharacterPanel();
};

}  // namespace halvard
