#pragma once

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

// All about a buff. Argument: its id.
class UIBuffInfoPopup : public UIBasePanel {};

}  // namespace halvard
