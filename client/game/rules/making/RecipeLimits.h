#pragma once

// Who may make a recipe, how often and until when.

#include <cstdint>
#include <string>
#include <vector>

#include "client/data/tables/Forward.h"

namespace halvard {

// How often it may still be made; the greatest number without a limit.
uint64_t timesLeft(const MakeItemLowData::MakeItemInfoInfo& recipe);

struct RecipeLimits {
    struct Line {
        std::string text;
        bool isClosed = false;
    };
    std::vector<Line> lines;
    bool isClosed = false;  // to the player, now; perhaps without a line that tells why

    void add(std::string text, bool isReached = false);
};
RecipeLimits limitsOf(const MakeItemLowData::MakeItemInfoInfo& recipe);

}  // namespace halvard
