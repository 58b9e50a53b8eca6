#pragma once

// Crafting.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class MakingItemPanel : public UIBasePanel {
public:
    bool isPlayMaking = false;
    void SetLateInit(uint32_t recipeTid);  // turns to it, as the argument of an opening does
};

}  // namespace halvard
