#pragma once

// Leads the client from scene to scene:
//
//     SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE);   // where the main character is
//
// Every change goes through an empty scene, in which the old world is torn down and the content of the next
// one is loaded.

#include "client/app/FSM.h"
#include "client/app/Singletons.h"

namespace halvard {

enum class SceneState { START, LOGIN, STAGE, EMPTY_SCENE };
NAMES(SceneState, START, LOGIN, STAGE, EMPTY_SCENE)
enum class SceneAction { GO_LOGIN, GO_STAGE, GO_EMPTYSCENE };
NAMES(SceneAction, GO_LOGIN, GO_STAGE, GO_EMPTYSCENE)

class SceneManagerCustom : public Immortal<SceneManagerCustom> {
public:
    // Calls back once the login or stage scene stands. Asked again before that, only the last action and its
    // callback count.
    static void ActionEvent(SceneAction NewAction, Action<> callback = {});

    SceneState CurrState() const { return machine_.CurrentState(); }

    // Called by the states.
    void EmptyToNextScene();  // when the empty scene stands
    void OnLoadingSuccess();  // when the scene of the action stands
    void GoBackToLogin();     // when there is no stage to enter

protected:
    void Init() override;

private:
    FSM::FSM<SceneAction, SceneState, SceneManagerCustom> machine_{this};
    SceneAction nextAction_ = SceneAction::GO_LOGIN;
    Action<> LoadingSuccessCB;
};

}  // namespace halvard
