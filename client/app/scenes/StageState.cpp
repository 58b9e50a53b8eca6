/*
 * Loads the scene of the current stage and then creates the object that runs the stage. Without a
 * stage or a scene name it logs the reason and goes back to login, so no load is started and
 * OnSceneLoaded is not reached.
 */
#include "client/app/scenes/StageState.h"

#include "client/data/tables/StageLowData.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/services/SceneManagerCustom.h"
#include "client/ui/stage/GameInfoBase.h"
#include "engine/objects/Routine.h"
#include "engine/text/Format.h"

namespace halvard {

COMPONENT(StageState)

void StageState::OnEnter(Action<> completed) {
    SceneStateBase::OnEnter(std::move(completed));
    auto stage = UILogic::GetStageInfo();
    if (stage && !stage->SceneName.empty()) return LoadLevelAsync(std::string(stage->SceneName));
    const auto& user = NetData::instance()->MainUserInfo;
    const std::string& scene = engine().activeScene().name;
    // With a Cuid other than zero there is a character whose last stage can be named in the log;
    // with zero only the active scene is given.
    logError(user->Cuid != 0
                 ? formatText("[StageStage::OnEnter] _StageInfoInfo is null(LastStageId:{0}, {1})",
                              uint32_t(user->LastStageId), scene)
                 : formatText("[StageStage::OnEnter] NetData.instance.MainUserInfo is null({0})", scene));
    parent()->GoBackToLogin();
}

void StageState::OnSceneLoaded() {
    start(BeginStage());
}

Routine StageState::BeginStage() {
    // The objects of the scene have only woken so far; the stage needs them started.
    co_await nextFrame();
    co_await nextFrame();
    // Created before the success is reported, so a callback run by OnLoadingSuccess finds the
    // object in the scene.
    SceneObject::create("StageGameInfo")->add<StageGameInfo>();
    parent()->OnLoadingSuccess();
}

}  // namespace halvard
