#pragma once

#include "client/data/LowMainObject.h"
#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

// All about one item. Argument: the record that the player owns, or a ViewLowDataInfo.
class ItemInfoPopup : public UIBasePanel {
public:
    // Opens it, or turns the open one to this item.
    static void Show(const ItemObject& item, bool isMainPosition = false);
};

}  // namespace halvard
