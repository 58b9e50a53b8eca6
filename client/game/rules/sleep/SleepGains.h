#pragma once

// What the character has gained since the player left it to play by itself.

#include <optional>
#include <unordered_map>
#include <vector>

#include "client/game/rules/items/ItemKey.h"
#include "client/net/protocol/forward/death.h"

namespace halvard {

class SleepGains {
public:
    uint64_t money = 0, areaPoints = 0;
    std::vector<Rec<ViewLowDataInfo>> things;  // as they came; a stack grows where it is

    SleepGains();

    void add(const NotiMonsterDrop& drop);
    // In percent of what the present level needs, and below 0 after a death. None without a level.
    std::optional<double> expPercent() const;

private:
    void add(const LowMainObject& thing);

    uint64_t startExp_;
    std::unordered_map<ItemKey, size_t> stacks_;  // their places among the things
};

}  // namespace halvard
