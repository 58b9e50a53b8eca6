/*
 * Drives the changes between scenes as a state machine. ActionEvent stores the wanted action with
 * its callback and goes to the empty scene, which calls EmptyToNextScene when it has loaded. The
 * login or stage state reached from there ends the change through OnLoadingSuccess. Beside this, a
 * routine samples the frame count twice a second.
 */
#include "client/services/SceneManagerCustom.h"

#include "client/app/scenes/EmptySceneState.h"
#include "client/app/scenes/LoginState.h"
#include "client/app/scenes/StageState.h"
#include "client/app/scenes/StartState.h"
#include "client/services/LoopUpdater.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Time.h"
#include "engine/ui/LogConsole.h"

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
    for (SceneState state : {START, LOGIN, STAGE}) machine_.RegistEvent(state, GO_EMPTYSCENE, EMPTY_SCENE);
    // Login can be reached straight from the stage, which GoBackToLogin relies on. The stage
    // itself can be entered only from the empty scene.
    for (SceneState state : {START, STAGE, EMPTY_SCENE}) machine_.RegistEvent(state, GO_LOGIN, LOGIN);
    machine_.RegistEvent(EMPTY_SCENE, GO_STAGE, STAGE);
    object()->add<LoopUpdater>();
    // The first state begins here, so states, transitions and LoopUpdater have to be in place
    // before.
    machine_.Enable(START);
}

void SceneManagerCustom::onStart() {
    start(SampleFrames());
}

Routine SceneManagerCustom::SampleFrames() {
    for (;;) {
        PrevFrameCnt = Time::frameCount();
        co_await seconds(0.5f);
        // Adds the frames of the last half second: a value of 30 means about 60 frames per second.
        TotalFrame += GetNowFrame();
        ++TotalFrameCnt;
        // Sum and count start over together, because an old count with a new sum would spoil the
        // average. The limit lies below 2,147,483,647, the largest int32_t.
        if (TotalFrame >= 2'000'000'000) TotalFrame = TotalFrameCnt = 0;
    }
}

int32_t SceneManagerCustom::GetAverageFrame() {
    const auto manager = instance();
    return manager->TotalFrameCnt ? manager->TotalFrame / manager->TotalFrameCnt : 0;
}

int32_t SceneManagerCustom::GetNowFrame() {
    return Time::frameCount() - instance()->PrevFrameCnt;
}

void SceneManagerCustom::ShowConsole(bool type) {
    object()->getOrAdd<LogConsole>()->show(type);
}

void SceneManagerCustom::ActionEvent(SceneAction NewAction, Action<> callback) {
    auto manager = instance();
    manager->nextAction_ = NewAction;
    manager->isChanging_ = true;
    manager->LoadingSuccessCB = std::move(callback);
    // In the empty scene there are two cases. While it loads, its OnSceneLoaded will pick up the
    // new action; once it has loaded nothing else would, so the step is taken here. A second call
    // before the change ends replaces action and callback, and the first callback is not run.
    if (manager->CurrState() != SceneState::EMPTY_SCENE)
        manager->machine_.ChangeState(SceneAction::GO_EMPTYSCENE);
    else if (!LoopUpdater::Instance->IsSceneLoading)
        manager->EmptyToNextScene();
}

void SceneManagerCustom::EmptyToNextScene() {
    if (nextAction_ != SceneAction::GO_EMPTYSCENE) machine_.ChangeState(nextAction_);
}

void SceneManagerCustom::OnLoadingSuccess() {
    isChanging_ = false;
    // The member is emptied before the call, so a callback that starts another ActionEvent does
    // not lose the new callback it has just stored.
    std::exchange(LoadingSuccessCB, {})();
}

void SceneManagerCustom::GoBackToLogin() {
    // The callback was meant for the change that is given up here. Left in place, it would run
    // when the login scene reports success.
    LoadingSuccessCB = {};
    machine_.ChangeState(SceneAction::GO_LOGIN);
}

}  // namespace halvard
