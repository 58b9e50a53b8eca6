#pragma once

// Leads the client from scene to scene:
//
//     SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE);   // where the main character is
//
// Every change goes through an empty scene, in which the old world is torn down and the content of the next
// one is loaded.

#include "client/base/Singletons.h"
#include "client/services/SceneStateBase.h"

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
    bool IsChangingScene() const { return isChanging_; }  // from then until that scene stands

    SceneState CurrState() const { return machine_.CurrentState(); }
    Ref<SceneStateBase> CurrentStateBase() const { return cast<SceneStateBase>(machine_.Current()); }
    template <class T>
    Ref<T> GetState() const {
        return object()->get<T>();
    }

    // Frames in half a second, on average since the start, and frames since the last half second.
    static int32_t GetAverageFrame();
    static int32_t GetNowFrame();

    void ShowConsole(bool type);  // the end of the log, over all screens

    // Called by the states.
    void EmptyToNextScene();  // when the empty scene stands
    void OnLoadingSuccess();  // when the scene of the action stands
    void GoBackToLogin();     // when there is no stage to enter

    void onStart() override;

protected:
    void Init() override;

private:
    Routine SampleFrames();

    FSM::FSM<SceneAction, SceneState, SceneManagerCustom> machine_{this};
    SceneAction nextAction_ = SceneAction::GO_LOGIN;
    Action<> LoadingSuccessCB;
    bool isChanging_ = false;
    int32_t TotalFrame = 0, TotalFrameCnt = 0;  // frames, and the half seconds in which they were counted
    int32_t PrevFrameCnt = 0;
};

}  // namespace halvard
