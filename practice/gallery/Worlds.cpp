/*
 * Brings the practice game to a scene in which screens can be shown. A world is built in a fixed
 * order: play begins, a hero is created, the client logs in, and only then is the hero's stage
 * loaded. Each step leaves its result in the shared Play instance or the engine, where the next
 * one picks it up. The login scene skips all that and is loaded by itself.
 */
#include "practice/gallery/Worlds.h"

#include "client/assets/AssetHandlers.h"
#include "client/assets/UniversalAssetManager.h"
#include "client/base/Reply.h"
#include "client/data/MapAreas.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/quests/QuestTypes.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/quests.h"
#include "client/services/LoopUpdater.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/start/IntroPanel.h"
#include "client/widgets/toasts/ToastPanel.h"
#include "client/world/camera/CameraManager.h"
#include "engine/content/Assets.h"
#include "practice/gallery/BuiltContent.h"
#include "practice/play/Play.h"

namespace halvard::gallery {

practice::Character& createHero(const practice::Hero& hero) {
    practice::Character& me = practice::Play::instance()->create(hero);
    const auto main = uint32_t(eQuestGroup::Main);
    // Changed in the saved record, and by enterWorld before the login. The record is used
    // unchecked, so create must already have made one for the Main group.
    findBy(me.saved.listQuestNormalInfo, &QuestNormalInfo::quest_group, main)->quest_level = 2;
    return me;
}

Routine enterWorld(practice::Hero hero) {
    const auto play = practice::Play::instance();
    play->begin();
    createHero(hero);
    co_await play->logIn();
    co_await loadScene();
}

Routine loadScene() {
    mountContent();
    // A scene's bundle goes when the scene is left, and there is no host to fetch it from again.
    engine().sceneLoaded.push_back([](const Scene& scene) {
        // The handler captures nothing, so it can go on running for later scenes after this
        // routine has ended.
        if (scene.name == "EmptyScene") mountBundles("scenes/");
    });

    // What the first scene brings
    LoopUpdater::Initialize();
    // A camera that is already there is kept, so that a second one is not cloned beside it.
    if (!findOne<CameraManager>()) clone(resource<Template>("Camera/FieldCamera")->root());

    LowDataMgr::LoadMapAreas();

    const practice::Character& me = practice::Play::instance()->me();
    MClient::EnterStage(me.user().LastStageId, practice::Server::kChannel, {});
    co_await nextFrame();
    Answer stands;
    // The answer is handed over here and awaited next, so nothing below runs before the change of
    // stage has been answered.
    SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE, stands);
    co_await stands;
    // The scenes begin with the start, whose film may still lie over the stage.
    if (const auto film = UIMgr::GetUI<IntroPanel>()) film->Close();
    UIMgr::HideBlackBoardPanel();
    while (!GameInfoBase::G_GameInfo || !GameInfoBase::G_GameInfo->isActive) co_await nextFrame();
    co_await seconds(1);  // the units come
}

Routine loginScene() {
    // The pointer is used unchecked and nothing is mounted here, so the content has to be mounted
    // before this routine runs.
    const auto* bundle = UniversalAssetManager::Instance().LookupResourceHandler("scenes/loginscene3");
    const auto load = engine().loadScene(bundle->scenePath("LoginScene3"));
    co_await load;
}

Routine toastsGone() {
    // The panels may outlast this call, hence the loop. If none is there, the routine ends without
    // letting a frame pass.
    UIMgr::OnClearShowToastInfoMessages();
    while (findOne<ToastPanel>()) co_await nextFrame();
}

Routine village() {
    return enterWorld({.stage = baltStage});
}

Routine meadow() {
    return enterWorld({.stage = outerStage});
}

}  // namespace halvard::gallery
