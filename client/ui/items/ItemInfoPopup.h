#pragma once

#include "client/ui/UIBasePanel.h"

namespace halvard {

// All about one item. Argument: the record that the player owns, or a ViewLowDataInfo.
class ItemInfoPopup : public UIBasePanel {};

}  // namespace halvard
