#pragma once

// The base of the scene manager's states. Each is a component beside it, switched on while its scene is the
// client's.

#include <string>

#include "client/base/FSM.h"

namespace halvard {

class SceneManagerCustom;

class SceneStateBase : public FSM::BaseState<SceneManagerCustom> {
public:
    // The bundle that holds a scene.
    static std::string GetAssetBundleName(std::string_view sceneName);

    void OnExit(Action<> completed) override;

protected:
    // Covers the screen until the scene stands. If it cannot be had, the player may try again or quit.
    void LoadLevelAsync(std::string scenename);
    virtual void OnSceneLoaded() {}

private:
    Routine LoadLevel(std::string sceneName);
};

}  // namespace halvard
