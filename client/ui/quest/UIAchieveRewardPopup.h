#pragma once

// Rewards that were received.

#include "client/ui/frame/UIBasePanel.h"
#include "client/ui/items/UIItemIcon.h"

namespace halvard {

// Arguments: the quest, and the kind of popup; 0 and 2 for a plain list of rewards.
class UIAchieveRewardPopup : public UIBasePanel {
public:
    void CreateRewardItems(const std::vector<UIItemIcon::Data>& items);
};

}  // namespace halvard
