#pragma once

// States for scenes that the game does not have at present: the scene manager registers neither.

#include "client/base/TempCoroutine.h"
#include "client/services/SceneStateBase.h"
#include "client/ui/stage/GameInfoBase.h"

namespace halvard {

class TownState : public SceneStateBase {
public:
    void OnEnter(Action<> completed) override {
        SceneStateBase::OnEnter(std::move(completed));
        LoadLevelAsync("TownScene");
    }

protected:
    void OnSceneLoaded() override {
        TempCoroutine::instance()->NextFrame(
            [] { SceneObject::create("TownGameinfo")->add<TownGameinfo>(); });
    }
};

class ResetState : public SceneStateBase {
public:
    void OnEnter(Action<> completed) override {
        SceneStateBase::OnEnter(std::move(completed));
        LoadLevelAsync("ResetScene");
    }
};

}  // namespace halvard
