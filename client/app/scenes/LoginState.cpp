/*
 * Runs the login scene with the CameraManager object switched off and a short shadow distance, and
 * undoes both on leaving. Once the scene is loaded, the account panel is opened before the
 * covering panels go away, and then the scene manager is told that the change is complete.
 */
#include "client/app/scenes/LoginState.h"

#include "client/services/SceneManagerCustom.h"
#include "client/services/Waiting.h"
#include "client/ui/gacha/mini/MiniGame.h"
#include "client/ui/login/UIAccountLoginPanel.h"
#include "client/world/camera/CameraManager.h"
#include "engine/world/Environment.h"

namespace halvard {

COMPONENT(LoginState)

void LoginState::OnEnter(Action<> completed) {
    SceneStateBase::OnEnter(std::move(completed));
    LoadLevelAsync("LoginScene3");
    quality().shadowDistance = 5;
    CameraManager::instance()->object()->setActive(false);  // the scene has a camera of its own
    UIMgr::ShowMiniGame(false);
}

void LoginState::OnSceneLoaded() {
    UIAccountLoginPanel::OpenInSavedRegion();
    UIMgr::HideBlackBoardPanel();
    UIMgr::CloseLoadingPanel();
    parent()->OnLoadingSuccess();
}

void LoginState::OnExit(Action<> completed) {
    SceneStateBase::OnExit(std::move(completed));
    CameraManager::instance()->object()->setActive(true);
    quality().level = 2;
    // A freshly built Quality supplies the default distance, so the number is not repeated here.
    quality().shadowDistance = Quality().shadowDistance;
}

}  // namespace halvard
