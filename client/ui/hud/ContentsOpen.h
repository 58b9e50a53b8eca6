#pragma once

// From which level on the features behind the HUD's buttons are open.

#include <cstdint>

#include "client/ui/hud/HudButton.h"

namespace halvard::UILogic {

uint32_t ContentsOpenLevelCheck(eHudButton);  // 0 for one that always is

}  // namespace halvard::UILogic
