#pragma once

// The reward for last week's rank in the city.

#include "client/ui/frame/UIBasePanel.h"
#include "client/ui/items/UIItemIcon.h"

namespace halvard {

// Argument: the rank.
class RankingRewardPopup : public UIBasePanel {
public:
    void CreateRewardItems(const std::vector<UIItemIcon::Data>& items);
};

}  // namespace halvard
