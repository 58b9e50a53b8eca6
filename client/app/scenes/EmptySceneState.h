#pragma once

#include "client/services/SceneStateBase.h"

namespace halvard {

// Between two scenes: tears down the old world, loads the content of the next one and goes on by itself.
class EmptySceneState : public SceneStateBase {
public:
    void OnEnter(Action<> completed) override;

protected:
    void OnSceneLoaded() override;

private:
    Routine LoadAssetBundleAsync();
    Routine LoadMaps();
};

namespace AssetManagementAssistant {
// Ends all of the world that uses content: HUD, units, projectiles, sounds and pools. The bundles stay.
void ClearUsedAssets();
}  // namespace AssetManagementAssistant

}  // namespace halvard
