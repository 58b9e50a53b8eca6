#pragma once

// What all states of a unit are. They are made anew for each life of their unit, and parent()->CurrentState()
// is the new state already while that enters.

#include "client/base/FSM.h"
#include "client/world/units/Unit.h"

namespace halvard {

struct UnitStateBase : FSM::BaseState<Unit> {
    // The unit is in this state and is told to enter it again: another blow, or another cast.
    virtual void Repeat() {}
};

// Gives a new machine all its states, as components of the unit's object.
void addUnitStates(Unit& unit, UnitMachine& machine);

}  // namespace halvard
