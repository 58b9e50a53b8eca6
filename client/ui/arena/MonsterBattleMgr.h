#pragma once

// The arena in which players bet on fighting monsters.

#include "engine/core/NotBuilt.h"
#include "engine/core/SceneObject.h"

namespace halvard::MonsterBattleMgr {

// Whether it covers the screen, with a UI of its own.
inline bool MonsterBattleActive() {
    NOT_BUILT("MonsterBattleMgr.MonsterBattleActive");
    return false;
}
// Does nothing outside of it.
inline void LeaveMonsterBattle() {
    NOT_BUILT("MonsterBattleMgr.LeaveMonsterBattle");
}
inline Ref<SceneObject> UICamera_() {
    NOT_BUILT("MonsterBattleMgr.UICamera_");
    return nullptr;
}

}  // namespace halvard::MonsterBattleMgr
