#pragma once

#include <cstdint>

namespace halvard {

// The stages that are no dungeons: the home continent, and the one that the four others share.
inline constexpr uint32_t baltStage = 100, outerStage = 200;

}  // namespace halvard
