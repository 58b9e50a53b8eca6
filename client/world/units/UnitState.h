#pragma once

// What a unit is doing. The server speaks of the states by these numbers.

#include "engine/core/Reflect.h"

namespace halvard {

enum class UnitState {
    Idle,
    Move,
    Attack,
    Skill,
    MoveToAttack,
    MoveToSkill,
    Wander,
    Adnormal,
    Dying,
    Dead,
    Casting,
    End  // of a unit that is not in the world
};
NAMES(UnitState, Idle, Move, Attack, Skill, MoveToAttack, MoveToSkill, Wander, Adnormal, Dying, Dead, Casting,
      End)

enum class UnitEvent { Idle, Move, Attack, Skill, Dying, End };
NAMES(UnitEvent, Idle, Move, Attack, Skill, Dying, End)

}  // namespace halvard
