#pragma once

// What shows while the device rests and the character plays on.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class SleepModePanel : public UIBasePanel {};

}  // namespace halvard
