#pragma once

// Captions that several screens of the map and of dungeons share.

#include <cstdint>

namespace halvard {

inline constexpr uint32_t townspeopleText = 91310011, monstersText = 91320023, floorsText = 91320026,
                          dropsText = 91320012, walkText = 91250022, teleportText = 91200001,
                          chargeText = 91320024, enterText = 91320025, feeText = 91320036,
                          takeText = 91250023;

}  // namespace halvard
