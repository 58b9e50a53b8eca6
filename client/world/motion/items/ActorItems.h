#pragma once

// Items that change the actor's body.

#include <string>

#include "client/world/motion/TimelineItem.h"

namespace halvard {

class Animator;

// Starts a state of the actor's animator, at the motion's speed. The unit's next animation ends it.
class PlayAnimator : public TimelineAction {
public:
    std::string AnimationStateName;
    float TransitionDuration = 0.2f;  // the part of its own duration over which it fades in
    bool isEnabled = true;
    FIELDS(PlayAnimator, AnimationStateName, TransitionDuration, isEnabled)

    void Trigger() override;
    void ChangePlaybackSpeed(float speed) override;

private:
    Ref<Animator> animator;
    float mPlaybackSpeed = 1;
};

// Hides a part of the player's own character for a while.
class DisableGameObjectAction : public TimelineAction {
public:
    std::string GameObjectPath;  // without one, or if it leads nowhere, the whole actor
    FIELDS(DisableGameObjectAction, GameObjectPath)

    void Trigger() override;
    void End() override;
    void SetTime(float elapsed) override;

private:
    void hide();

    std::vector<Ref<Component>> hidden_;
    Ref<SceneObject> mTargetGameObject;
};

}  // namespace halvard
