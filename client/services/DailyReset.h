#pragma once

namespace halvard {

// The server has begun to count anew: so do the records of the player, the badges and the dungeon screens.
void beginHour();  // purchases: each product has an hour of its own
void beginDay();   // after the hour with which it begins
void beginWeek();

}  // namespace halvard
