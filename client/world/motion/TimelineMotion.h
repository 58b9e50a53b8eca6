#pragma once

// An attack, a skill or a run as it is shown: groups of tracks of timed items, all below one object
// (docs/motions.md). The motion keeps clock and state; its tracks fire the items.

#include <span>
#include <vector>

#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class ActorExtensionProvider;
class ActorTrackGroup;
class BaseEffectActionEvent;
class PlayAnimator;
class ProjectileLauncher;
class TimelineTrack;

class TimelineMotion : public Component {
public:
    enum class CutMotionState { Inactive, Playing, Scrubbing, Paused };
    using Objects = std::span<const Ref<SceneObject>>;
    static constexpr float MinimunMotionLength = 0.15f;

    float duration = 3;  // seconds at speed 1
    bool isSkippable = true, isLooping = false;
    FIELDS(TimelineMotion, duration, isSkippable, isLooping)

    std::vector<Action<>> MotionFinished, MotionPaused;  // the first not between two rounds of a loop

    static Ref<TimelineMotion> CreateEmptyMotion();

    // Gathers groups, tracks and items, as waking does.
    void Optimize();
    bool IsOptimized() const { return !mActorGroups.empty(); }
    void SetActor(const Ref<SceneObject>& actor);

    // What lies at time 0 fires inside the call. After a pause it goes on.
    void Play();
    void Pause();
    void Stop();  // also happens when its object becomes inactive
    void Skip();
    void UpdateMotion(float deltaTime);

    CutMotionState State() const { return state; }
    bool isPlaying() const { return state == CutMotionState::Playing; }
    bool IsLooping() const { return isLooping && duration >= MinimunMotionLength; }
    float RunningTime() const { return runningTime; }
    void SetDuration(float seconds) { duration = seconds > 0 ? seconds : MinimunMotionLength; }
    float PlaybackSpeed() const { return playbackSpeed; }
    float GetPlaybackSpeed() const;  // with less of what it has above 1
    void ChangePlaybackSpeed(float speed);

    // The attack, for the items. Whoever has no group of an actor has none.
    ActorExtensionProvider* GetExtensionSpec() const;
    void SetExtensionData(uint32_t payload);
    void SetTarget(const Ref<SceneObject>& target);
    void SetTargets(Objects targets);  // only of a motion with a hit
    // Dealt out to the effect items at random.
    void SetTarget(Objects targets, std::span<const Vec3> positions, std::span<const Vec3> directions);
    const std::vector<Ref<ProjectileLauncher>>& GetProjectiles() const { return mLaunchers; }

    void ActiveGuide(bool active);
    bool IsGuideEnable() const;
    void ChangeGuideColor(Color color);
    void ActiveAnimation(bool isActive);
    std::string_view GetAnimationStateName() const;  // empty if it plays none

    // For tools. Scrubbing fires all that lies on the way, in order; setting the time only shows its state.
    void ScrubToTime(float newTime);
    void SetRunningTime(float time);
    void EnterPreviewMode();
    void PreviewPlay();
    void ExitPreviewMode() { Stop(); }
    void Refresh();  // after its items have changed

    void onWake() override { Optimize(); }
    void onDisable() override;

private:
    void initialize();
    void advance(float seconds);
    void rewind();
    std::vector<float> getMilestones(float time) const;
    Routine run();

    CutMotionState state = CutMotionState::Inactive;
    float runningTime = -1, playbackSpeed = 1;
    bool hasBeenInitialized = false;
    RoutineHandle clock_;

    std::vector<Ref<TimelineTrack>> tracks_;  // of all groups, in the order in which they run
    std::vector<Ref<ActorTrackGroup>> mActorGroups;
    std::vector<Ref<BaseEffectActionEvent>> mEffectActions;
    std::vector<Ref<ProjectileLauncher>> mLaunchers;
    Ref<PlayAnimator> mPlayAnimator;
    bool hasHitEvent_ = false;
};

// Plays motions one after the other.
class CutMotionQueue : public Component {
public:
    std::vector<Ref<TimelineMotion>> CutMotions;
    FIELDS(CutMotionQueue, CutMotions)

    void onStart() override { play(); }

private:
    void play();
    void next();

    size_t index = 0;
};

}  // namespace halvard
