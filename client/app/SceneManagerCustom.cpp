/*
 * Keeps a state machine of four scenes, whose states are components on the manager's own object,
 * and one pending action with its callback. A request stores both before it moves the machine. The
 * states then report back: first the action is spent, later the callback.
 */
#include "client/app/SceneManagerCustom.h"

#include "client/app/EmptySceneState.h"
#include "client/app/LoginState.h"
#include "client/app/LoopUpdater.h"
#include "client/app/StageState.h"
#include "client/app/StartState.h"

namespace halvard {

COMPONENT(SceneManagerCustom)

void SceneManagerCustom::Init() {
    Immortal::Init();
    machine_.AddState(SceneState::START, object()->add<StartState>());
    machine_.AddState(SceneState::LOGIN, object()->add<LoginState>());
    machine_.AddState(SceneState::STAGE, object()->add<StageState>());
    machine_.AddState(SceneState::EMPTY_SCENE, object()->add<EmptySceneState>());

    using enum SceneState;
    using enum SceneAction;
    // START and LOGIN have no other way out, so no event leads straight from them to STAGE.
    for (SceneState state : {START, LOGIN, STAGE}) machine_.RegistEvent(state, GO_EMPTYSCENE, EMPTY_SCENE);
    machine_.RegistEvent(STAGE, GO_LOGIN, LOGIN);
    machine_.RegistEvent(EMPTY_SCENE, GO_LOGIN, LOGIN);
    machine_.RegistEvent(EMPTY_SCENE, GO_STAGE, STAGE);
    object()->add<LoopUpdater>();
    // Enabled last, when the states, their transitions and the LoopUpdater are in place.
    machine_.Enable(START);
}

void SceneManagerCustom::ActionEvent(SceneAction NewAction, Action<> callback) {
    auto manager = instance();
    manager->nextAction_ = NewAction;
    manager->LoadingSuccessCB = std::move(callback);
    // If the empty scene is still loading, storing the action is enough, as EmptyToNextScene reads
    // it later. If it already stands idle, the move is made here.
    if (manager->CurrState() != SceneState::EMPTY_SCENE)
        manager->machine_.ChangeState(SceneAction::GO_EMPTYSCENE);
    else if (!LoopUpdater::Instance->IsSceneLoading)
        manager->EmptyToNextScene();
}

void SceneManagerCustom::EmptyToNextScene() {
    if (nextAction_ != SceneAction::GO_EMPTYSCENE) machine_.ChangeState(nextAction_);
}

void SceneManagerCustom::OnLoadingSuccess() {
    // The member is emptied before the call, so a callback that requests another scene does not
    // have its new callback wiped.
    std::exchange(LoadingSuccessCB, {})();
}

void SceneManagerCustom::GoBackToLogin() {
    // The scene this callback waited for will not come, so it must not fire for the login.
    LoadingSuccessCB = {};
    machine_.ChangeState(SceneAction::GO_LOGIN);
}

}  // namespace halvard
