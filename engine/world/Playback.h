#pragma once

// One clip on its way, for the components that play clips.

#include <memory>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/world/Animation.h"

namespace halvard {

class Playback {
public:
    Playback() = default;
    // From its start. Frames count from the next one on.
    Playback(std::shared_ptr<const AnimationClip> clip, SceneObject& object);

    explicit operator bool() const { return clip_ != nullptr; }
    const std::shared_ptr<const AnimationClip>& clip() const { return clip_; }
    bool ended() const { return !clip_ || (!clip_->loop && time_ >= clip_->length); }
    double time() const { return time_; }
    void setTime(double time) { time_ = told_ = time; }

    void advance(double seconds);
    // The events passed since the last call, in order.
    std::vector<const ClipEvent*> takeEvents();
    // With a weight below 1 the bones go only that part of the way from where they are.
    void pose(float weight = 1) const;
    // From now on it keeps its bones where they are at this moment.
    void hold();

private:
    struct Target {
        Ref<SceneObject> object;
        void (*set)(SceneObject&, float);
        const Curve* curve;
    };

    struct Bone {
        Ref<SceneObject> object;
        const BoneTrack* track;
    };
    struct Placement {
        Vec3 position, scale;
        Quat rotation;
    };

    std::shared_ptr<const AnimationClip> clip_;
    std::vector<Target> targets_;
    std::vector<Bone> bones_;
    std::vector<Placement> held_;  // none, or one per bone
    double time_ = 0;
    double told_ = -1;  // the time up to which events have been taken
    int32_t since_ = 0;
};

// Calls the event's function on the components of the object.
void callClipFunction(SceneObject& object, const ClipEvent& event);

}  // namespace halvard
