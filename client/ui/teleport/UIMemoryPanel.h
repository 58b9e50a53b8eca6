#pragma once

// The saved positions.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIMemoryPanel : public UIBasePanel {};

}  // namespace halvard
