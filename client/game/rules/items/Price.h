#pragma once

#include <cstdint>

namespace halvard {

// An amount of a currency, or of any item that is counted.
struct Price {
    uint32_t item = 0;
    uint64_t count = 0;

    uint64_t held() const;  // by the character
    bool isHeld() const { return held() >= count; }
};

}  // namespace halvard
