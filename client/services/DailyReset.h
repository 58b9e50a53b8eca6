#pragma once

namespace halvard {

// The server has begun to count anew: so do the records of the player, the badges and the dungeon screens.
void beginDay();
void beginWeek();

}  // namespace halvard
