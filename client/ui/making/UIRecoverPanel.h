#pragma once

// Buys back what deaths have cost.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIRecoverPanel : public UIBasePanel {};

}  // namespace halvard
