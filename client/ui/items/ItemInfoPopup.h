#pragma once

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

// All about one item. Argument: the record that the player owns, or a ViewLowDataInfo.
class ItemInfoPopup : public UIBasePanel {};

}  // namespace halvard
