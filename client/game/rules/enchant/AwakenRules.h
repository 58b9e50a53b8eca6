#pragma once

// Which equipment can be awakened, or its options changed once it is.

#include <cstdint>
#include <optional>
#include <vector>

#include "client/data/tables/Forward.h"
#include "client/game/rules/items/Price.h"
#include "client/net/protocol/forward/items.h"
#include "engine/core/Rec.h"

namespace halvard {

// What it takes; a level counts from 0.
struct AwakenCost {
    struct Level {
        uint32_t materials = 0;
        uint32_t rate = 0;  // millionths
    };
    uint32_t material = 0;      // an item; 0: it cannot be done
    std::vector<Level> levels;  // the chances on offer; a change has one, which never fails
    Price price;
};

// Nothing if the piece is not meant for it. Locks, presets and jewels do not count.
std::optional<AwakenCost> awakenCostOf(const EquipmentInfo& piece, bool isOptionChange);
// Whether the badge invites to it: neither worn, nor locked, nor with jewels.
bool isFreeToAwaken(const EquipmentInfo& piece);
// Equipment that a change of this piece can give.
std::vector<uint32_t> optionChangeResults(uint32_t equipTid);

}  // namespace halvard
