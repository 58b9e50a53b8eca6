#pragma once

// The arena in which players bet on fighting monsters.

#include "engine/core/SceneObject.h"

namespace halvard {
class Camera;
}

namespace halvard::MonsterBattleMgr {

// Whether it covers the screen, with a UI of its own.
bool MonsterBattleActive();
// Does nothing outside of it.
void LeaveMonsterBattle();
Ref<SceneObject> OpenPopup(std::string_view name);  // none if it has no such popup
inline int32_t PopupOpenCnt = 0;                    // of these popups, those that show
Ref<SceneObject> UICamera_();
Ref<Camera> MainCamera();
void ShowToastErrorMessagePanel(const std::string& msg, float showTime);

void EnterMonsterBattle();  // asks the player first

}  // namespace halvard::MonsterBattleMgr
