#pragma once

namespace halvard {

// Which letters the character has read.
class RedDotGlobalData {
public:
    void Reset();
};

}  // namespace halvard
