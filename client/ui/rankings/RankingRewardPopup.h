#pragma once

#include "client/ui/quests/UIAchieveRewardPopup.h"

namespace halvard {

// The reward for last week's rank in the city. Argument: the rank (uint32_t); then CreateRewardItems tells
// the rewards.
class RankingRewardPopup : public UIAchieveRewardPopup {
public:
    void LateInit() override;

    void CreateRewardItems(const std::vector<UIItemIcon::Data>& items);
};

}  // namespace halvard
