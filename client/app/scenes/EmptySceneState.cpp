#include "client/app/scenes/EmptySceneState.h"

#include "client/app/scenes/StageState.h"
#include "client/assets/AssetManagementAssistant.h"
#include "client/assets/ObjectPoolManager.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/gacha/GachaDoorSceneMgr.h"
#include "client/game/rules/gacha/GachaEventMgr.h"
#include "client/services/LoopUpdater.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/StartScreens.h"

namespace halvard {
namespace {

void unloadContent() {
    auto& assets = UniversalAssetManager::Instance();
    const std::string& scene = engine().activeScene().name;
    constexpr std::string_view kept[] = {"StartScene", "EmptyScene", "LoginScene3"};
    if (std::ranges::none_of(kept, [&](auto name) { return equalIgnoringCase(name, scene); }))
        assets.DeleteAssetHandler(SceneStateBase::GetAssetBundleName(scene));
    for (std::string_view map : EmptySceneState::NotImportantAssetBundleNames) assets.DeleteAssetHandler(map);
    assets.UnloadAll();
}

}  // namespace

COMPONENT(EmptySceneState)

std::vector<std::string_view> EmptySceneState::GetMapBundleNames(uint32_t StageGroup) {
    if (StageGroup >= 901 && StageGroup <= 915) return {"mapsource_forgottenrelm"};
    switch (StageGroup) {
        case 100:
            return {"mapsource_baltisland", "map/bg_baltmap"};
        case 200:
            return {"mapsource_baltisland", "mapsource_outeryisland", "map/bg_outerymap"};
        case 260:
        case 1103:
            return {"mapsource_heathentemples"};
        case 800:
            return {"mapsource_dungeons", "mapsource_outeryisland"};
        case 1200:
            return {"mapsource_coloseum"};
        default:
            return {"mapsource_dungeons"};
    }
}

void EmptySceneState::OnEnter(Action<> completed) {
    SceneStateBase::OnEnter(std::move(completed));
    LoopUpdater::Instance->IsSceneLoading = true;
    AssetManagementAssistant::ClearUsedAssets();
    unloadContent();
    start(LoadAssetBundleAsync());
}

Routine EmptySceneState::LoadAssetBundleAsync() {
    co_await nextFrame();  // by then all that was torn down is gone
    engine().collect();

    co_await LoadMaps();
    auto& assets = UniversalAssetManager::Instance();
    if (assets.assetBundleManifest)
        for (const std::string& name : assets.GetRequestToLoadAllAssetBundleNames())
            if (!assets.RequestToLoadAssetBundle(name)->isDone) co_await nextFrame();

    ObjectPoolManager::Instance().SetLimitedInstantiationCount("effect_prefabs", true);
    GachaEventMgr::LoadBackground();
    GachaDoorSceneMgr::HideEvent();
    co_await seconds(1);
    LoadLevelAsync("EmptyScene");
}

Routine EmptySceneState::LoadMaps() {
    const auto stage = StageState::GetStageInfo();
    if (!stage) co_return;
    auto& assets = UniversalAssetManager::Instance();
    for (std::string_view name : GetMapBundleNames(stage->StageGroup)) {
        if (assets.GetAssetBundleHash(name) == Hash128()) continue;  // the manifest does not name it
        for (;;) {
            const auto load = assets.RequestToLoadAssetBundle(name);
            co_await load;
            if (load->error.empty()) break;
            co_await untilRetry(load->isNetworkError ? Trouble::Connection : Trouble::Content);
        }
    }
}

void EmptySceneState::OnSceneLoaded() {
    LoopUpdater::Instance->IsSceneLoading = false;
    parent()->EmptyToNextScene();
}

}  // namespace halvard
