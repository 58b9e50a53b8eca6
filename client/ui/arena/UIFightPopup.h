#pragma once

// Shown when a fight item is used. Argument: its text.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIFightPopup : public UIBasePanel {};

}  // namespace halvard
