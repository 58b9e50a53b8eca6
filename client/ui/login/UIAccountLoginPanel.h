#pragma once

#include "client/ui/UIBasePanel.h"

namespace halvard {

// Signs an account in.
class UIAccountLoginPanel : public UIBasePanel {};

}  // namespace halvard
