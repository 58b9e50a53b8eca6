#pragma once

// Sets jewels and takes them out, each with a request of its own that waits for the answer to the last.

#include <cstdint>
#include <vector>

#include "engine/objects/Action.h"

namespace halvard {

struct JewelMove {
    uint64_t jewel, piece;
    bool isSet = false;     // else it is taken out
    uint64_t replaced = 0;  // taken out first; if it has to stay, so has the new one
};

// Goes on when the screen that asked has closed. Afterwards the callback learns how many of them worked.
// There is one run at a time: while one is under way, nothing happens.
void moveJewels(std::vector<JewelMove> moves, Action<size_t> done);
bool areJewelsMoving();

}  // namespace halvard
