/*
 * Runs a clock over the tracks of a motion and moves it between inactive, playing, scrubbing and
 * paused. Optimize must have gathered groups and tracks before Play works. Play starts a routine
 * that calls UpdateMotion in each frame, and advance passes the clamped time on to the tracks. At
 * the end the motion rewinds for another round or stops, which gives the attack's collider back
 * and tells the listeners. CutMotionQueue hangs on those listeners to start the next motion.
 */
#include "client/world/motion/TimelineMotion.h"

#include "client/world/motion/TimelineTrack.h"
#include "client/world/motion/items/ActorItems.h"
#include "client/world/motion/items/HitItems.h"
#include "client/world/motion/items/ProjectileLauncher.h"
#include "engine/objects/Time.h"
#include "engine/services/Random.h"

namespace halvard {
namespace {

void tellListeners(const std::vector<Action<>>& listeners) {
    // Runs over a copy, since a listener may change the list: CutMotionQueue::next takes itself
    // out while it is called.
    for (const auto& listener : std::vector(listeners)) listener();
}

template <class Value, class Set>
void dealOut(std::span<const Value> values, const std::vector<Ref<BaseEffectActionEvent>>& items, Set set) {
    if (values.empty()) return;
    std::vector deck(values.begin(), values.end());
    shuffle(deck);
    // Of 3 values and 5 items, the first three items get a different value each, the other two a
    // random one of the three.
    for (size_t i = 0; i < items.size(); ++i)
        (*items[i]).*set = deck[i < deck.size() ? i : size_t(randomInt(0, int32_t(deck.size())))];
}

}  // namespace

COMPONENT(TimelineMotion)
COMPONENT(CutMotionQueue)

Ref<TimelineMotion> TimelineMotion::CreateEmptyMotion() {
    return SceneObject::create("Motion")->add<TimelineMotion>();
}

void TimelineMotion::Optimize() {
    SceneObject& root = *object();
    tracks_.clear();
    for (const auto& group : root.allInChildren<TrackGroup>(true))
        for (const auto& track : group->GetTracks()) tracks_.emplace_back(track)->Optimize();
    mActorGroups = root.allInChildren<ActorTrackGroup>(true);
    mEffectActions = root.allInChildren<BaseEffectActionEvent>(true);
    mLaunchers = root.allInChildren<ProjectileLauncher>(true);
    mPlayAnimator = root.inChildren<PlayAnimator>(true);
    hasHitEvent_ = bool(root.inChildren<HitEvent>(true));
}

void TimelineMotion::SetActor(const Ref<SceneObject>& actor) {
    for (const auto& group : mActorGroups) group->extensionProvider.Actor = actor;
    // Makes the next Play from Inactive initialize the tracks again for the new actor.
    hasBeenInitialized = false;
}

void TimelineMotion::initialize() {
    runningTime = -1;
    for (const auto& track : tracks_) track->Initialize();
    hasBeenInitialized = true;
}

void TimelineMotion::Play() {
    if (!object()->activeInHierarchy()) return;
    if (!IsOptimized())
        return Logger::ErrorFormat(
            "[CustomMsg] [TimelineMotion::Play] Timeline Motion is wrong. the Motion file have to be "
            "saved({0})",
            object()->name());
    if (state != CutMotionState::Inactive && state != CutMotionState::Paused) return;
    if (state == CutMotionState::Inactive && !hasBeenInitialized) initialize();
    state = CutMotionState::Playing;
    GetExtensionSpec()->ReadyToPlay();
    // After a pause and a Play within one frame the old routine would still be waiting, and two
    // would drive the clock.
    stop(clock_);
    clock_ = start(run());
    UpdateMotion(0);
}

Routine TimelineMotion::run() {
    for (double last = Time::now();;) {
        co_await nextFrame();
        if (!isPlaying()) co_return;
        UpdateMotion(float(Time::now() - std::exchange(last, Time::now())));
    }
}

void TimelineMotion::advance(float seconds) {
    const float time = runningTime = std::clamp(runningTime + seconds, 0.f, std::max(duration, 0.f));
    // An item may stop the motion or move its clock; later tracks must not get the old time then.
    // The state is asked too, since a stop at time 0 leaves the time equal.
    for (const auto& track : tracks_)
        if (runningTime == time && state != CutMotionState::Inactive) track->UpdateTrack(time);
}

void TimelineMotion::UpdateMotion(float deltaTime) {
    advance(playbackSpeed * deltaTime);
    if (!isPlaying() || runningTime < duration) return;
    if (!IsLooping()) return Stop();
    rewind();
    // The new round starts in the same frame at 0; what the last frame had beyond the duration is
    // dropped.
    advance(0);
}

void TimelineMotion::rewind() {
    runningTime = 0;
    for (const auto& track : tracks_) track->Stop();
}

void TimelineMotion::Pause() {
    if (state == CutMotionState::Playing || state == CutMotionState::Scrubbing)
        for (const auto& track : tracks_) track->Pause();
    state = CutMotionState::Paused;
    tellListeners(MotionPaused);
}

void TimelineMotion::Stop() {
    // Set first: if a hook deactivates the object meanwhile, onDisable finds the motion inactive
    // and does not stop it again. The listeners come last, when the motion is ready for another
    // Play.
    state = CutMotionState::Inactive;
    rewind();
    if (IsOptimized()) GetExtensionSpec()->ReadyToStop();
    tellListeners(MotionFinished);
}

void TimelineMotion::Skip() {
    if (!isSkippable) return;
    SetRunningTime(duration);
    Stop();
}

void TimelineMotion::onDisable() {
    // Disabling just this component lets the motion run on; it stops when its object becomes
    // inactive.
    const bool isOnlySwitchedOff = !enabled() && object()->activeInHierarchy();
    if (state != CutMotionState::Inactive && !isOnlySwitchedOff) Stop();
}

float TimelineMotion::GetPlaybackSpeed() const {
    constexpr float keptExcess = 0.85f;
    // A speed of 2 gives 1.85, while 0.5 stays 0.5.
    return playbackSpeed > 1 ? 1 + keptExcess * (playbackSpeed - 1) : playbackSpeed;
}

void TimelineMotion::ChangePlaybackSpeed(float speed) {
    if (std::exchange(playbackSpeed, speed) == speed) return;
    for (const auto& track : tracks_) track->ChangePlaybackSpeed(speed);
}

ActorExtensionProvider* TimelineMotion::GetExtensionSpec() const {
    return IsOptimized() ? &mActorGroups.front()->extensionProvider : nullptr;
}

void TimelineMotion::SetExtensionData(uint32_t payload) {
    for (const auto& group : mActorGroups) group->extensionProvider.Payload = payload;
}

void TimelineMotion::SetTarget(const Ref<SceneObject>& target) {
    for (const auto& item : mEffectActions) item->mTarget = target;
    if (IsOptimized()) GetExtensionSpec()->Targets.assign(target ? 1 : 0, target);
}

void TimelineMotion::SetTargets(Objects targets) {
    if (hasHitEvent_ && IsOptimized()) GetExtensionSpec()->Targets.assign(targets.begin(), targets.end());
}

void TimelineMotion::SetTarget(Objects targets, std::span<const Vec3> positions,
                               std::span<const Vec3> directions) {
    // An empty span leaves the items as they were. The attack gets the whole list of targets, in
    // the given order.
    dealOut(targets, mEffectActions, &BaseEffectActionEvent::mTarget);
    dealOut(positions, mEffectActions, &BaseEffectActionEvent::mPosition);
    dealOut(directions, mEffectActions, &BaseEffectActionEvent::mDirection);
    if (!targets.empty() && IsOptimized()) GetExtensionSpec()->Targets.assign(targets.begin(), targets.end());
}

void TimelineMotion::ActiveGuide(bool active) {
    if (IsOptimized()) GetExtensionSpec()->IsGuideEnable = active;
}

bool TimelineMotion::IsGuideEnable() const {
    return IsOptimized() && GetExtensionSpec()->IsGuideEnable;
}

void TimelineMotion::ChangeGuideColor(Color color) {
    if (IsOptimized()) GetExtensionSpec()->ChangeGuideColor(color);
}

void TimelineMotion::ActiveAnimation(bool isActive) {
    if (mPlayAnimator) mPlayAnimator->isEnabled = isActive;
}

std::string_view TimelineMotion::GetAnimationStateName() const {
    return mPlayAnimator ? mPlayAnimator->AnimationStateName : std::string_view();
}

std::vector<float> TimelineMotion::getMilestones(float time) const {
    std::vector milestones{time};
    for (const auto& track : tracks_) track->GetMilestones(runningTime, time, milestones);
    std::ranges::sort(milestones);
    // Moments that tracks share count once. On the way back the order turns: moments 1.2 and 1.5
    // between 2 and 1 give 1.5, 1.2, 1.
    milestones.erase(std::unique(milestones.begin(), milestones.end()), milestones.end());
    if (time < runningTime) std::ranges::reverse(milestones);
    return milestones;
}

void TimelineMotion::ScrubToTime(float newTime) {
    constexpr float longestStep = 1.f / 30;
    newTime = std::clamp(newTime, 0.f, std::max(duration, 0.f));
    state = CutMotionState::Scrubbing;
    if (newTime == runningTime) return Pause();
    // A step forward of more than 1/30 second goes through the milestones; a shorter one, or one
    // backwards, goes straight to the new time.
    for (float milestone :
         newTime - runningTime > longestStep ? getMilestones(newTime) : std::vector{newTime}) {
        runningTime = milestone;
        advance(0);
    }
}

void TimelineMotion::SetRunningTime(float time) {
    for (float milestone : getMilestones(time))
        for (const auto& track : tracks_) track->SetTime(milestone);
    // Moved last, since getMilestones measures from where the clock stood.
    runningTime = std::clamp(time, 0.f, std::max(duration, 0.f));
}

void TimelineMotion::EnterPreviewMode() {
    if (state != CutMotionState::Inactive) return;
    initialize();
    // The clock stands at -1 after initialize; this shows the tracks that moment and leaves the
    // clock at 0.
    SetRunningTime(runningTime);
    state = CutMotionState::Paused;
}

void TimelineMotion::PreviewPlay() {
    if (state == CutMotionState::Paused)
        for (const auto& track : tracks_) track->Resume();
    Play();
}

void TimelineMotion::Refresh() {
    if (state == CutMotionState::Inactive) {
        float last = 0;
        for (const auto& track : tracks_) last = std::max(last, track->lastEnd());
        // Tracks that end at 2 and 3.5 give 3.5; without tracks the shortest length is set.
        return SetDuration(last);
    }
    // Kept here because Stop rewinds to 0.
    const float time = runningTime;
    Stop();
    EnterPreviewMode();
    SetRunningTime(time);
}

void CutMotionQueue::play() {
    if (index >= CutMotions.size() || !CutMotions[index]) return;
    // Added before Play, since a motion without duration finishes inside that call.
    CutMotions[index]->MotionFinished.push_back(bind<&CutMotionQueue::next>(this));
    CutMotions[index]->Play();
}

void CutMotionQueue::next() {
    // Taken off, or a later play of the same motion would push the queue on again.
    std::erase(CutMotions[index++]->MotionFinished, Action<>(bind<&CutMotionQueue::next>(this)));
    play();
}

}  // namespace halvard
