#pragma once

#include "client/services/SceneStateBase.h"

namespace halvard {

// The first scene: leads from a cold start to the login scene.
class StartState : public SceneStateBase {
public:
    void OnEnter(Action<> completed) override;

private:
    Routine Start();
    Routine CheckPermission();
};

}  // namespace halvard
