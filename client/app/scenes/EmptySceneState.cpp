/*
 * Tears down the world of the scene being left and loads the bundles for the next one. OnEnter
 * first clears the users of content, then unloads the content itself, then starts a routine that
 * fetches the maps of the stage and loads the empty scene. When that scene is there, OnSceneLoaded
 * lets the scene manager go on to the action it holds.
 */
#include "client/app/scenes/EmptySceneState.h"

#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/ObjectPoolManager.h"
#include "client/assets/SimpleGameObjectPool.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/items/GameLogic.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/services/Hud.h"
#include "client/services/LoopUpdater.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/SoundMgr.h"
#include "client/services/StartScreens.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/widgets/frame/Opening.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/hits/ProjectileManager.h"
#include "client/world/scenery/SceneEnvironmentManager.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/world/Environment.h"
#include "engine/world/Navigation.h"

namespace halvard {
namespace {

void unloadContent() {
    auto& assets = UniversalAssetManager::Instance();
    const std::string& scene = engine().activeScene().name;
    constexpr std::string_view kept[] = {"StartScene", "EmptyScene", "LoginScene3"};
    // The comparison ignores case, so a scene reported as "emptyscene" is kept as well.
    if (std::ranges::none_of(kept, [&](auto name) { return equalIgnoringCase(name, scene); }))
        assets.DeleteAssetHandler(SceneStateBase::GetAssetBundleName(scene));
    for (std::string_view map : AssetManagementAssistant::NotImportantAssetBundleNames)
        assets.DeleteAssetHandler(map);
    assets.UnloadAll();
}

}  // namespace

COMPONENT(EmptySceneState)

void AssetManagementAssistant::ClearUsedAssets() {
    if (const auto game = findOne<GameInfoBase>())
        game->object()->setActive(false);  // it may still be getting its stage ready
    GlobalGachaEventManager::CloseEvent();
    MonsterBattleMgr::LeaveMonsterBattle();
    SoundMgr::OnDefaultSoundDestroy();
    UIMgr::DestroyHUDPanel();
    UIMgr::NextShowReadyUI();  // in the next scene
    CameraManager::instance()->ClearOldData();
    CharacterMgr::instance()->ClearAll();
    if (auto scenery = SceneEnvironmentManager::staticRef()) scenery->Clear();
    ObjectPoolManager::Instance().Clear();
    ProjectileManager::Instance().Clear();
    SimpleGameObjectPool<Light>::Instance().Clear();
    SimpleGameObjectPool<NavAgent>::Instance().Clear();
    NetData::instance()->ClearSyncData();
    GameLogic::instance().ClearLowMainObjPool();
    // Comes last, when the pools and managers above have been told to drop what they held.
    engine().collect();
}

void EmptySceneState::OnEnter(Action<> completed) {
    SceneStateBase::OnEnter(std::move(completed));
    // Raised before any teardown. While it is set in this state, ActionEvent only records a new
    // action and leaves the next change to OnSceneLoaded.
    LoopUpdater::Instance->IsSceneLoading = true;
    AssetManagementAssistant::ClearUsedAssets();
    unloadContent();
    start(LoadAssetBundleAsync());
}

Routine EmptySceneState::LoadAssetBundleAsync() {
    co_await nextFrame();  // by then all that was torn down is gone
    // The collection in ClearUsedAssets ran in the frame of the teardown, too early for objects
    // that last until that frame ends, hence this second one.
    engine().collect();

    co_await LoadMaps();
    auto& assets = UniversalAssetManager::Instance();
    // Without a manifest this step is skipped and the empty scene is loaded all the same.
    if (assets.assetBundleManifest) co_await assets.CoroutineRequestToLoadAllAssetBundle();

    ObjectPoolManager::Instance().SetLimitedInstantiationCount("effect_prefabs", true);
    LoadLevelAsync("EmptyScene");
}

// Fetches the map bundles one after another, and LoadAssetBundleAsync waits for the last of them.
// Without a stage there is nothing to fetch.
Routine EmptySceneState::LoadMaps() {
    const auto stage = UILogic::GetStageInfo();
    if (!stage) co_return;
    auto& assets = UniversalAssetManager::Instance();
    for (std::string_view name : AssetManagementAssistant::GetMapBundleNames(stage->StageGroup)) {
        if (assets.GetAssetBundleHash(name) == Hash128()) continue;  // the manifest does not name it
        // Leaves the loop only when the load has no error. Otherwise the player is asked, with a
        // text that depends on the kind of error, and the same bundle is requested anew.
        for (;;) {
            const auto load = assets.RequestToLoadAssetBundle(name);
            co_await load;
            if (load->error.empty()) break;
            co_await untilRetry(load->isNetworkError ? Trouble::Connection : Trouble::Content);
        }
    }
}

void EmptySceneState::OnSceneLoaded() {
    // If the held action is GO_EMPTYSCENE, the manager stays in this state. A later ActionEvent
    // can then move on only because the flag is already down.
    LoopUpdater::Instance->IsSceneLoading = false;
    parent()->EmptyToNextScene();
}

}  // namespace halvard
