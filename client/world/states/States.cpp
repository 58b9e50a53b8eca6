#include "client/world/states/UnitStateBase.h"
#include "engine/core/NotBuilt.h"

namespace halvard {

void addUnitStates(Unit& unit, UnitMachine& machine) {
    NOT_BUILT("UnitStateBase.states");
    for (int state = 0; state < int(UnitState::End); ++state)
        machine.AddState(UnitState(state), unit.object()->add<UnitStateBase>());
}

}  // namespace halvard
