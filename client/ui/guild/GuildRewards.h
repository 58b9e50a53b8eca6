#pragma once

// What rows of the guild's tables give: up to three rewards.

#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

std::vector<UIItemIcon::Data> rewardsOf(const auto& row) {
    std::vector<UIItemIcon::Data> rewards;
    const auto add = [&](uint8_t type, uint32_t tid, uint64_t count) {
        if (type) rewards.push_back({.Tid = tid, .Count = count, .Tabletype = type});
    };
    add(row.RewardType1, row.RewardID1, row.RewardCount1);
    add(row.RewardType2, row.RewardID2, row.RewardCount2);
    add(row.RewardType3, row.RewardID3, row.RewardCount3);
    return rewards;
}

}  // namespace halvard
