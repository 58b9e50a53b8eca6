#pragma once

// The main character decides its states itself, and tells the server.

#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

Ref<Unit> usableHero();                  // none unless the main character takes part in play
bool isInSkillOrStun(const Unit& hero);  // after which its fight goes on by itself

// The server is told first, so that what the new state sends comes after it.
void changeAndReport(Unit& hero, UnitState state, uint32_t TargetSuid = 0);
void giveUpTarget(Unit& hero);  // and go back to Idle
void stopAutoPlay();            // also without a connection

}  // namespace halvard
