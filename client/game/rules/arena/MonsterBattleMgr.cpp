/*
 * Supplies bodies for seven functions of the arena hall, each of which passes its own name to
 * NOT_BUILT. MonsterBattleActive then returns false, and OpenPopup, MainCamera and UICamera_
 * return null, so their callers must be ready for that. None of them reads its arguments or keeps
 * state.
 */
#include "client/game/rules/arena/MonsterBattleMgr.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

bool MonsterBattleMgr::MonsterBattleActive() {
    NOT_BUILT("MonsterBattleMgr.MonsterBattleActive");
    return false;
}

void MonsterBattleMgr::LeaveMonsterBattle() {
    NOT_BUILT("MonsterBattleMgr.LeaveMonsterBattle");
}

Ref<SceneObject> MonsterBattleMgr::OpenPopup(std::string_view) {
    NOT_BUILT("MonsterBattleMgr.OpenPopup");
    return nullptr;
}

Ref<Camera> MonsterBattleMgr::MainCamera() {
    NOT_BUILT("MonsterBattleMgr.MainCamera");
    return nullptr;
}

Ref<SceneObject> MonsterBattleMgr::UICamera_() {
    NOT_BUILT("MonsterBattleMgr.UICamera_");
    return nullptr;
}

void MonsterBattleMgr::ShowToastErrorMessagePanel(const std::string& /*msg*/, float /*showTime*/) {
    NOT_BUILT("MonsterBattleMgr.ShowToastErrorMessagePanel");
}

void MonsterBattleMgr::EnterMonsterBattle() {
    NOT_BUILT("MonsterBattleMgr.EnterMonsterBattle");
}

}  // namespace halvard
