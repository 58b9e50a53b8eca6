/*
 * Drives the items of a track along the time of their motion. Optimize must come first: it
 * collects the items and ties them to the spec of their group, from which they learn their actor.
 * UpdateTrack then plays forward step by step, while SetTime jumps either way. Both compare the
 * new time with elapsedTime to find what has been passed.
 */
#include "client/world/motion/TimelineTrack.h"

namespace halvard {
namespace {

// The start is left out and the end counts, so a moment on the border of two steps is passed once:
// 0.5 belongs to the step from 0.4 to 0.5, not to that from 0.5 to 0.6.
bool passes(float from, float to, float moment) {
    return from < moment && moment <= to;
}

}  // namespace

COMPONENT(ActorTrackGroup)
COMPONENT(DirectorGroup)
COMPONENT(ActorItemTrack)
COMPONENT(GlobalItemTrack)

const Ref<SceneObject>& TimelineItem::actor() const {
    return spec_->Actor;
}

std::vector<Ref<TimelineTrack>> TrackGroup::GetTracks() const {
    auto tracks = object()->allInChildren<TimelineTrack>(true);
    std::ranges::stable_sort(tracks, {}, [](const auto& track) { return track->ordinal; });
    return tracks;
}

// Tracks without an ActorTrackGroup above them share one static spec. The cast to an action is
// done here once, so that later steps need only test the pointer.
void TimelineTrack::Optimize() {
    static ActorExtensionProvider ofNobody;
    const auto group = object()->inParents<ActorTrackGroup>();
    if (!group && needsActor()) Logger::Error("[CustomMsg] No ActorTrackGroup found on parent.");
    spec_ = group ? &group->extensionProvider : &ofNobody;
    itemCache.clear();
    for (const auto& item : object()->allInChildren<TimelineItem>(true)) {
        item->spec_ = spec_;
        itemCache.push_back({item, dynamic_cast<TimelineAction*>(item.get())});
    }
}

bool TimelineTrack::isReady(std::string_view operation) const {
    if (spec_->Actor || !needsActor()) return true;
    Logger::ErrorFormat("[CustomMsg] [ActorItemTrack::{0}] Actor is null", operation);
    return false;
}

void TimelineTrack::Initialize() {
    // Lies before every time from 0 on, so an item at 0 still counts as ahead and is triggered by
    // the first update.
    elapsedTime = -1;
    if (!spec_->Actor && needsActor()) return;
    for (const Entry& entry : itemCache) entry.item->Initialize();
}

void TimelineTrack::UpdateTrack(float time) {
    if (!isReady("UpdateTrack")) return;
    // The new time is stored before any item runs. If an item stops the motion, Stop sets it back
    // to -1, and the loop sees the difference and leaves the rest alone.
    const float previous = std::exchange(elapsedTime, time);
    for (const auto& [reference, action] : itemCache) {
        if (elapsedTime != time) return;  // an item has stopped the motion
        TimelineItem& item = *reference;
        if (time < item.firetime) continue;
        // End comes once, in the step that crosses the end. A long step can skip an action whole:
        // one from 1 to 1.2 gets End but no Trigger when time goes from 0.9 to 1.3.
        if (action && time >= action->EndTime()) {
            if (previous < action->EndTime()) action->End();
            continue;
        }
        if (previous < item.firetime) item.Trigger();
        action ? action->UpdateTime(time - item.firetime) : item.SetTimeTo(time - item.firetime);
    }
}

// Actions are told their elapsed time even when it is negative or past their end, and must sort
// that out themselves. Other items fire or reverse by direction: going from 3 back to 1 reverses
// one at 2.
void TimelineTrack::SetTime(float time) {
    if (!isReady("SetTime")) return;
    const float previous = std::exchange(elapsedTime, time);
    for (const auto& [item, action] : itemCache)
        if (action)
            action->SetTime(time - item->firetime);
        else if (passes(previous, time, item->firetime))
            item->Trigger();
        else if (passes(time, previous, item->firetime))
            item->Reverse();
}

void TimelineTrack::callRunning(void (TimelineAction::*hook)()) {
    for (const auto& [item, action] : itemCache)
        if (action && item->firetime <= elapsedTime && elapsedTime < action->EndTime()) (action->*hook)();
}

void TimelineTrack::Pause() {
    if (isReady("Pause")) callRunning(&TimelineAction::Pause);
}

void TimelineTrack::Resume() {
    if (isReady("Resume")) callRunning(&TimelineAction::Resume);
}

// Asks for no actor, unlike the other calls, so items can let go of what they hold even when the
// actor is gone.
void TimelineTrack::Stop() {
    elapsedTime = -1;
    for (const Entry& entry : itemCache) entry.item->Stop();
}

void TimelineTrack::ChangePlaybackSpeed(float speed) {
    for (const Entry& entry : itemCache) entry.item->ChangePlaybackSpeed(speed);
}

// Works in both directions and appends in item order, unsorted. An item that is no action has one
// moment for start and end, and so adds it twice.
void TimelineTrack::GetMilestones(float from, float to, std::vector<float>& milestones) const {
    for (const auto& [item, action] : itemCache)
        for (float moment : {item->firetime, action ? action->EndTime() : item->firetime})
            if (passes(from, to, moment) || (to <= moment && moment < from)) milestones.push_back(moment);
}

float TimelineTrack::lastEnd() const {
    float last = 0;
    for (const Entry& entry : itemCache)
        if (entry.action) last = std::max(last, entry.action->EndTime());
    return last;
}

}  // namespace halvard
