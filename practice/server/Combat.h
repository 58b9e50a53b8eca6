#pragma once

// Hits, and the deaths that they lead to.

#include "practice/server/Unit.h"

namespace halvard::practice {

// The living unit of this Suid that it may strike: characters outside safe areas each other too. Else none.
Unit* foeOf(const Unit& attacker, uint32_t suid);
bool isSafe(const Stage& stage);  // no character can be struck by another one

// Towards the prey, and then blow after blow.
void hunt(Unit& hunter, const Unit& prey, float seconds);

// Rolls the damage from attack and defence. `skill` and `ability` are rows, for the client's effects.
void strike(Unit& attacker, Unit& victim, float strength = 1, uint32_t skill = 0, uint32_t ability = 0);
// So much, without any luck.
void hurt(Unit& attacker, Unit& victim, int32_t damage);

}  // namespace halvard::practice
