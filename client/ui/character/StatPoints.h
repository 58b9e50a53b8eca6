#pragma once

// Stat points that the player tries out before he confirms them. They are kept in NetData::PrevStatArr, and
// each change fires UpdateStatInfo.

#include <cstdint>

#include "client/base/Event.h"
#include "engine/core/Math.h"

namespace halvard {

enum class eCharacterStat;

EVENT(UpdateStatInfo)

namespace StatPoints {

inline constexpr Color triedColor = rgb(255, 235, 4);  // of a value with such points

int32_t left();                        // not tried out yet
int32_t triedOn(eCharacterStat stat);  // one of the five base stats
bool canAdd(eCharacterStat stat);      // up to the limit of the class

// These do nothing where nothing is to be done.
void add(eCharacterStat stat);
void takeBack(eCharacterStat stat);
void reset();
void confirm();  // if the server refuses, they stay

}  // namespace StatPoints
}  // namespace halvard
