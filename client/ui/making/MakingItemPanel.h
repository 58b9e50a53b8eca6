#pragma once

// Crafting.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class MakingItemPanel : public UIBasePanel {
public:
    bool isPlayMaking = false;
};

}  // namespace halvard
