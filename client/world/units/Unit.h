#pragma once

// A player, monster or NPC in the world.

#include <cstdint>

#include "engine/core/Component.h"

namespace halvard {

class Unit : public Component {
public:
    // From this many players in a stage on, further ones get a stand-in body. The tables set it.
    static inline int32_t CreateDummyModelCnt = 99999;
};

}  // namespace halvard
