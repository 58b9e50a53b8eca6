/*
 * Advances single clips and timed presentations by the frame time. ClipPlayer poses its object
 * from a Playback of its own, while Director switches objects and starts animator states through
 * evaluate(), which compares its time with the time already told.
 */
#include "engine/world/ClipPlayer.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/objects/Time.h"
#include "engine/world/Animator.h"

namespace halvard {

COMPONENT(ClipPlayer)

void ClipPlayer::add(AnimationClip clip, std::string name) {
    clip.name = std::move(name);
    auto old = std::find_if(clips.begin(), clips.end(), [&](const auto& c) { return c.name == clip.name; });
    if (old == clips.end())
        clips.push_back(std::move(clip));
    else
        *old = std::move(clip);
}

Playback ClipPlayer::find(std::string_view name) {
    auto found = std::find_if(clips.begin(), clips.end(),
                              [&](const AnimationClip& clip) { return name.empty() || clip.name == name; });
    if (found == clips.end()) return {};
    // Plays a copy, so add() can replace or move the stored clips meanwhile.
    return {std::make_shared<const AnimationClip>(*found), *object()};
}

void ClipPlayer::play(std::string_view name) {
    if (!willRun()) return;
    if (auto next = find(name)) now_ = std::move(next);
}

void ClipPlayer::sample(std::string_view name, float time) {
    Playback clip = find(name);
    clip.setTime(time);
    clip.pose();
}

void ClipPlayer::onEnable() {
    if (playOnEnable) play();
}

void ClipPlayer::onAnimate() {
    if (!now_) return;
    now_.advance(Time::frame() * speed);
    // Posed before the check for the end, so the last moment is still shown.
    now_.pose();
    if (now_.ended()) stop();
}

COMPONENT(Director)

void Director::play() {
    if (willRun()) playing_ = true;
}

void Director::stop() {
    playing_ = false;
    time_ = 0;
    // Below 0, so that states at time 0 start too.
    told_ = -1;
}

void Director::evaluate() {
    for (const Activation& part : activations)
        if (part.object) part.object->setActive(time_ >= part.from && time_ < part.to);
    // Takes the times after told_ up to time_: going from 0.9 to 1.1 starts a state at 1.0 once,
    // and the next frame passes it over.
    for (const State& part : states)
        if (part.animator && part.time > told_ && part.time <= time_) part.animator->play(part.name);
    told_ = time_;
}

void Director::onEnable() {
    if (playOnEnable) play();
}

void Director::onAnimate() {
    if (!playing_) return;
    time_ += Time::frame();
    evaluate();
    if (time_ >= duration) stop();
}

}  // namespace halvard
