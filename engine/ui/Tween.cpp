/*
 * Plays changes over time in two ways that share the arithmetic of TweenTiming: tween() runs a
 * closure as a routine of its host, and Tween components advance in onAnimate and pass the part to
 * their apply. Both count elapsed seconds with the delay included.
 */
#include "engine/ui/Tween.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Time.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(TweenAlpha)
COMPONENT(TweenFill)
COMPONENT(TweenPosition)
COMPONENT(TweenRotation)
COMPONENT(TweenScale)

bool TweenTiming::over(float elapsed) const {
    // Once is one round whatever loops says; negative loops are never over.
    int rounds = style == TweenStyle::Once ? 1 : loops;
    return rounds >= 0 && elapsed - delay >= duration * float(rounds);
}

float TweenTiming::partAt(float elapsed) const {
    float rounds = duration > 0 ? std::max(elapsed - delay, 0.0f) / duration : 1;
    if (style == TweenStyle::Once)
        rounds = std::min(rounds, 1.0f);
    else if (loops >= 0)
        rounds = std::min(rounds, float(loops));
    // A full round counts as its end, not as the start of the next. BackAndForth with a duration
    // of 2: 2 s give 1, 3 s give 0.5 on the way back, 4 s give 0.
    float whole = std::floor(rounds), part = rounds - whole;
    bool atEnd = part == 0 && whole > 0;  // of the round before
    if (atEnd) part = 1, --whole;
    if (style == TweenStyle::BackAndForth && int(whole) % 2 == 1) part = 1 - part;
    return curved(part);
}

// Endless rounds begin anew: after some days a float would not tell one frame from the next.
static float inNextFrame(const TweenTiming& timing, float elapsed) {
    elapsed += Time::frame();
    const bool isEndless = timing.style != TweenStyle::Once && timing.loops < 0 && timing.duration > 0;
    const float twoRounds = 2 * timing.duration, played = elapsed - timing.delay;
    // Cutting off two rounds, not one, keeps the direction of BackAndForth.
    return isEndless && played > twoRounds ? timing.delay + std::fmod(played, twoRounds) : elapsed;
}

RoutineHandle tween(Component* host, TweenTiming timing, std::function<void(float part)> apply) {
    auto run = [](TweenTiming timing, std::function<void(float part)> apply) -> Routine {
        for (float elapsed = 0;; elapsed = inNextFrame(timing, elapsed)) {
            apply(timing.partAt(elapsed));
            if (timing.over(elapsed)) break;
            co_await nextFrame();
        }
    };
    return host->start(run(std::move(timing), std::move(apply)));
}

void Tween::rewind() {
    setFactor(0);
}

void Tween::play() {
    setEnabled(true);
}

void Tween::setFactor(float part) {
    finished_ = false;
    // Part 0 waits through the delay again; others skip it.
    elapsed_ = part > 0 ? delay + duration * part : 0;
    apply(curved(part));
}

void Tween::onEnable() {
    if (std::exchange(finished_, false)) elapsed_ = 0;
}

void Tween::onAnimate() {
    elapsed_ = inNextFrame(*this, elapsed_);
    if (elapsed_ < delay) return;
    apply(partAt(elapsed_));
    if (!over(elapsed_)) return;
    // Set before switching off, so that the next onEnable starts from 0, even from within
    // onFinished. A tween switched off midway goes on from there.
    finished_ = true;
    setEnabled(false);
    onFinished();
}

void TweenAlpha::apply(float part) {
    if (auto visual = object()->get<Visual>()) visual->setAlpha(at(part));
}
void TweenFill::apply(float part) {
    if (auto sprite = object()->get<Sprite>()) sprite->setFill(at(part));
}
void TweenPosition::apply(float part) {
    object()->setLocalPosition(at(part));
}
void TweenRotation::apply(float part) {
    object()->setLocalEuler(at(part));
}
void TweenScale::apply(float part) {
    object()->setLocalScale(at(part));
}

}  // namespace halvard
