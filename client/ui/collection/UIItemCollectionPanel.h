#pragma once

// The collections of items.

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIItemCollectionPanel : public UIBasePanel {
public:
    void SetShotCut(const std::string& itemName);  // lists those that take it
};

}  // namespace halvard
