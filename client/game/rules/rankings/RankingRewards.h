#pragma once

// What the ranks of a ranking earn.

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

// The texts for some ranks; 0 for those that the screen never needs.
struct RankTexts {
    uint32_t one, range, from, upTo, none;
};
// One rank, or the first and the last; with a 0 that end is open.
std::string ranksText(std::span<const uint32_t> ranks, const RankTexts& texts);

// What a rank grants, in the words of the table.
std::string rankBuffText(uint32_t rankingType, uint32_t rank);

}  // namespace halvard
