#pragma once

// Hits, and the deaths that they lead to.

#include "practice/server/Unit.h"

namespace halvard::practice {

// The living monster of this Suid for a character, the living character for a monster; else none.
Unit* foeOf(const Unit& attacker, uint32_t suid);

// Rolls the damage from attack and defence. `skill` and `ability` are rows, for the client's effects.
void strike(Unit& attacker, Unit& victim, float strength = 1, uint32_t skill = 0, uint32_t ability = 0);
// So much, without any luck.
void hurt(Unit& attacker, Unit& victim, int32_t damage);

}  // namespace halvard::practice
