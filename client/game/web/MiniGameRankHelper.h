#pragma once

// The leaderboard of the mini game, at the service that the boot configuration names. Callbacks get nothing
// if the call has failed.

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Reflect.h"
#include "engine/objects/Action.h"

namespace halvard {

struct RankItems {
    std::string id;
    uint64_t score = 0;
    uint64_t rank = 0;  // 1 is the best
    FIELDS(RankItems, id, score, rank)
};

namespace MiniGameRankHelper {

void InsertScore(const std::string& id, uint64_t score, Action<bool> callback = {});
void GetRank(int16_t count, Action<std::optional<std::vector<RankItems>>> callback);
void GetMyRank(const std::string& id, Action<std::optional<RankItems>> callback);

}  // namespace MiniGameRankHelper
}  // namespace halvard
