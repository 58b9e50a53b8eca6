#pragma once

// The older arena, in which gold is bet on the same fights. Nobody gets there by himself.

#include "practice/server/Character.h"

namespace halvard::practice {

// From now on a visitor of the arena hears of its races in the older way too, until he leaves. He has bet on
// some that are over, and has not claimed the latest of these bets.
void playBetting(Character& me);

}  // namespace halvard::practice
