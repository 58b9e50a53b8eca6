#pragma once

#include "client/services/SceneStateBase.h"

namespace halvard {

// The stage in which the main character is.
class StageState : public SceneStateBase {
public:
    void OnEnter(Action<> completed) override;

protected:
    void OnSceneLoaded() override;

private:
    Routine BeginStage();
};

}  // namespace halvard
