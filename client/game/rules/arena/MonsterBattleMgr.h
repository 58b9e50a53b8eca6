#pragma once

// The hall of the arena, in which players bet on fighting monsters. It lies beside the field, which is muted
// meanwhile, and has a camera and a UI root of its own; whatever hangs there goes when the player leaves. It
// is done in client/ui/arena/.

#include <string>

#include "client/game/rules/arena/BattleRecord.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {
class Camera;
}

namespace halvard::MonsterBattleMgr {

void EnterMonsterBattle();  // asks the player first
void ConfirmMonsterBattle();
// Also ends an entering that is under way. Does nothing outside of it.
void LeaveMonsterBattle();
bool MonsterBattleActive();  // from the server's consent on, while the hall may still load

// A new screen, by the name of its template; none if there is no such screen. Listed ones keep the back key
// from leaving the hall.
Ref<SceneObject> OpenUI(std::string_view UIName, bool AddList);
int32_t GetOpenUICnt();  // of the listed ones, and of messages to the player
// The one of this name that is open, as it is, or else a new one.
Ref<SceneObject> OpenPopup(std::string_view PanelName, Ref<SceneObject> ParentTrn = nullptr);
inline int32_t PopupOpenCnt = 0;  // of these popups, those that show and count themselves
Ref<SceneObject> UICamera_();
Ref<Camera> MainCamera();

// In place of those of the field, which are out of sight. Times are in seconds.
void ShowIndicatorPanel(bool active);
void ShowToastErrorMessagePanel(const std::string& msg, float showTime);
void HideToastErrorMessagePanel();
void ShowToastMessagePanel(const std::string& msg, float showTime);

// Their latest fights, and what came of them for the first one (the latest ten). A refusal calls nothing.
void GetMonsterBattleInfos(uint32_t monster_id_1, uint32_t monster_id_2,
                           Action<const Records<MonsterBattleInfo>&> CB);
void GetMonsterBattleScore(uint32_t monster_id_1, uint32_t monster_id_2, Action<const BattleScore&> CB);

}  // namespace halvard::MonsterBattleMgr
