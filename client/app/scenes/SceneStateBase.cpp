/*
 * Gives the scene states their shared loading: it maps a scene name to a bundle, loads the level
 * in a routine that tries until it succeeds, and then calls the state's own OnSceneLoaded. OnExit
 * stops the routines, so a load still under way does not report to a state that has been left.
 */
#include "client/services/SceneStateBase.h"

#include "client/assets/UniversalAssetManager.h"
#include "client/base/Reply.h"
#include "client/services/StartScreens.h"
#include "client/services/Waiting.h"

namespace halvard {
namespace {

constexpr std::string_view packagedScene = "emptyscene";

}  // namespace

std::string SceneStateBase::GetAssetBundleName(std::string_view sceneName) {
    constexpr std::pair<std::string_view, std::string_view> groups[] = {
        {"heathentemple", "heathentemple"},
        {"baltmap", "outdoormaps"},
        {"redisemap", "outdoormaps"},
        {"water", "watertower"},
        {"fire", "firetower"},
        {"wind", "windtower"},
        {"earth", "earthtower"},
        {"lumen", "lumentower"},
        {"florin", "florin"},
        {"exptower", "exptower"},
        {"prison", "prison"},
        {"event", "event"},
        {"forgottenrelm", "forgottenrelm"},
        {"infinite", "infinitetower"},
    };
    const std::string name = ResourceHelper::FixAssetName(sceneName);
    // The first entry found anywhere in the name wins, so the order of the table counts: a name
    // "event_fire" gives "scenes/firetower", since fire stands before event. A name without a
    // match becomes its own bundle.
    for (const auto& [part, group] : groups)
        if (name.find(part) != name.npos) return "scenes/" + std::string(group);
    return "scenes/" + name;
}

void SceneStateBase::OnExit(Action<> completed) {
    stopAll();
    BaseState::OnExit(std::move(completed));
}

void SceneStateBase::LoadLevelAsync(std::string scenename) {
    start(LoadLevel(std::move(scenename)));
}

Routine SceneStateBase::LoadLevel(std::string sceneName) {
    const std::string name = ResourceHelper::FixAssetName(sceneName);
    for (;;) {
        UIMgr::ShowLoadingPanel();
        const Reply<std::string> found;
        // The packaged scene needs no bundle. Its name is answered at once as the path, in the
        // form the caller gave.
        if (name == packagedScene)
            found(sceneName);
        else
            UniversalAssetManager::Instance().GetScenePath(GetAssetBundleName(name), name, found);
        const std::string path = co_await found;
        if (!path.empty()) {
            auto load = engine().loadScene(path);
            co_await load;
            if (!load->failed) break;
        }
        // Reached both by an empty path and by a failed load, so the message also appears when the
        // path was found.
        logError("[SceneStateBase::LoadLevel] Failed to get level path from AssetBundle(" +
                 GetAssetBundleName(name) + ", " + name + ")");
        co_await untilRetry(Trouble::Content);
        auto& assets = UniversalAssetManager::Instance();  // fetches again what is not loaded
        // A bundle that still counts as loaded would not be fetched again, so it is unloaded
        // before the next round.
        if (assets.IsAssetBundleLoaded(GetAssetBundleName(name))) assets.Unload(GetAssetBundleName(name));
    }
    OnSceneLoaded();
}

}  // namespace halvard
