#pragma once

// Something that happens at one moment of a motion, or during a stretch of it. Its track calls the hooks; an
// item of an actor's track has its actor during all but End, Stop and ChangePlaybackSpeed.

#include "engine/objects/SceneObject.h"

namespace halvard {

class ActorExtensionProvider;

class TimelineItem : public Component {
public:
    float firetime = 0;  // seconds
    FIELDS(TimelineItem, firetime)

    virtual void Initialize() {}  // before the first play for an actor
    virtual void Trigger() = 0;
    virtual void SetTimeTo(float /*elapsed*/) {}  // in each frame from its moment on
    virtual void Reverse() {}                     // the time was set back before its moment
    virtual void Stop() {}                        // with the motion, whether it has fired or not
    virtual void ChangePlaybackSpeed(float /*speed*/) {}

protected:
    ActorExtensionProvider& spec() const { return *spec_; }
    const Ref<SceneObject>& actor() const;

private:
    friend class TimelineTrack;
    ActorExtensionProvider* spec_ = nullptr;
};

// In place of SetTimeTo and Reverse it has the hooks below.
class TimelineAction : public TimelineItem {
public:
    float duration = 0;
    FIELDS(TimelineAction, duration)

    float EndTime() const { return firetime + duration; }

    virtual void UpdateTime(float /*elapsed*/) {}  // in each frame of its stretch
    virtual void End() {}                          // also if a long frame has passed over Trigger
    virtual void SetTime(float /*elapsed*/) {}     // the time was set, inside its stretch or not
    virtual void Pause() {}
    virtual void Resume() {}
    void Stop() override { End(); }
};

}  // namespace halvard
