#pragma once

// The two levels between a motion and its items. Groups run in the order of the tree, the tracks of a group
// by their ordinals, and the items of a track in the order of the tree, whatever their times.

#include <vector>

#include "client/world/motion/ActorExtensionProvider.h"
#include "client/world/motion/TimelineItem.h"

namespace halvard {

class TimelineTrack;

class TrackGroup : public Component {
public:
    std::vector<Ref<TimelineTrack>> GetTracks() const;
};

// For what acts on the one who moves.
class ActorTrackGroup : public TrackGroup {
public:
    ActorExtensionProvider extensionProvider;
    FIELDS(ActorTrackGroup, extensionProvider)
};

// For what acts on the whole scene.
class DirectorGroup : public TrackGroup {};

class TimelineTrack : public Component {
public:
    int32_t ordinal = 0;
    FIELDS(TimelineTrack, ordinal)

    void Optimize();  // gathers its items
    void Initialize();
    void UpdateTrack(float time);
    void SetTime(float time);
    void Pause();
    void Resume();
    void Stop();
    void ChangePlaybackSpeed(float speed);

    // Adds the starts and ends that are passed on the way from one time to another.
    void GetMilestones(float from, float to, std::vector<float>& milestones) const;
    float lastEnd() const;  // of its actions

protected:
    virtual bool needsActor() const { return false; }

private:
    struct Entry {
        Ref<TimelineItem> item;
        TimelineAction* action;  // the same, if it is one
    };
    bool isReady(std::string_view operation) const;
    void callRunning(void (TimelineAction::*hook)());

    std::vector<Entry> itemCache;
    ActorExtensionProvider* spec_ = nullptr;
    float elapsedTime = -1;
};

// Does nothing without an actor.
class ActorItemTrack : public TimelineTrack {
public:
    FIELDS(ActorItemTrack)

protected:
    bool needsActor() const override { return true; }
};

class GlobalItemTrack : public TimelineTrack {
public:
    FIELDS(GlobalItemTrack)
};

}  // namespace halvard
