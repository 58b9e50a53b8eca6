#pragma once

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

// Where a signed-in player chooses a channel and enters it.
class UILoginPanel : public UIBasePanel {};

}  // namespace halvard
