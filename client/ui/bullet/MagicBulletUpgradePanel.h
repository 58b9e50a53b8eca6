#pragma once

// Improving the magic bullets.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class MagicBulletUpgradePanel : public UIBasePanel {};

}  // namespace halvard
