#pragma once

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

// Signs an account in.
class UIAccountLoginPanel : public UIBasePanel {};

}  // namespace halvard
