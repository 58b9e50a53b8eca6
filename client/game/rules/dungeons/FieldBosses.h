#pragma once

#include <cstdint>

namespace halvard {

// It has come at its last time, and its next one is not told yet.
bool hasSpawned(uint32_t boss);

}  // namespace halvard
