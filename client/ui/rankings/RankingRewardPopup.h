#pragma once

#include "client/ui/quests/UIAchieveRewardPopup.h"

namespace halvard {

// The reward for last week's rank in the city.
class RankingRewardPopup : public UIAchieveRewardPopup {
public:
    struct Arguments {
        uint32_t rank = 0;
        std::vector<UIItemIcon::Data> items = {};
    };

    void Opened(const Arguments& asked);
};

}  // namespace halvard
