#pragma once

// A value over time through keys, smooth between them, with the first and last value outside.

#include <vector>

#include "engine/core/Reflect.h"

namespace halvard {

struct Curve {
    struct Key {
        float time = 0, value = 0;
        float in = 0, out = 0;  // slopes before and after
        FIELDS(Key, time, value, in, out)
    };
    std::vector<Key> keys;  // by time

    float at(float time) const;  // 0 without keys
    FIELDS(Curve, keys)
};

}  // namespace halvard
