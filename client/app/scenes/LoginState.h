#pragma once

#include "client/services/SceneStateBase.h"

namespace halvard {

// The login scene, where the player signs in and chooses a character.
class LoginState : public SceneStateBase {
public:
    void OnEnter(Action<> completed) override;
    void OnExit(Action<> completed) override;

protected:
    void OnSceneLoaded() override;
};

}  // namespace halvard
