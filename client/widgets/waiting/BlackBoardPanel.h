#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

// Covers the screen in black.
struct BlackBoardPanel : UIBasePanel {
    void Init() override { IsNotOpenSleepPanel = IsMutePrev = true; }
};

}  // namespace halvard
