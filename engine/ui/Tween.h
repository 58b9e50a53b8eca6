#pragma once

// Changes over time. Templates hold tweens as components. Code runs its own, all through one function whose
// closure says what changes:
//
//     fade_ = tween(this, {.duration = 0.5f}, [label](float part) { label->setAlpha(part); });
//     stop(fade_);                                                     // leaves it where it is

#include <functional>

#include "engine/core/Curve.h"
#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"
#include "engine/ui/Widget.h"

namespace halvard {

enum class TweenStyle { Once, Loop, BackAndForth };
NAMES(TweenStyle, Once, Loop, BackAndForth)

struct TweenTiming {
    float duration = 1, delay = 0;  // seconds
    Curve curve = {};               // from 0 to 1; straight without keys
    TweenStyle style = TweenStyle::Once;
    int loops = -1;  // rounds of the styles that repeat; -1 without end

    bool over(float elapsed) const;
    float partAt(float elapsed) const;  // 0 at the start to 1 at the end
    float curved(float part) const { return curve.keys.empty() ? part : curve.at(part); }
};

// Calls apply each frame with the part that is reached, at last with that of the end. Ends with its host's
// activity, like every routine.
RoutineHandle tween(Component* host, TweenTiming timing, std::function<void(float part)> apply);

// Plays when its object becomes active. At its end it switches itself off, so that showing the object again
// does not repeat it; switched on again it plays from the start.
class Tween : public Component, public TweenTiming {
public:
    Action<> onFinished;

    void rewind();               // to the start, at once
    void play();                 // on from where it is
    void setFactor(float part);  // there at once; 1 is the end

    void onEnable() override;
    void onAnimate() override;
    FIELDS(Tween, duration, delay, curve, style, loops)

protected:
    virtual void apply(float part) = 0;

private:
    float elapsed_ = 0;
    bool finished_ = false;
};

template <class T>
class TweenBetween : public Tween {
public:
    explicit TweenBetween(T start = T(0), T end = T(0)) : from(start), to(end) {}
    T from, to;
    FIELDS(TweenBetween, from, to)

protected:
    T at(float part) const { return from + (to - from) * part; }
};

struct TweenAlpha : TweenBetween<float> {  // of the widget or panel on the object
    TweenAlpha() : TweenBetween(0, 1) {}
    void apply(float part) override;
};
struct TweenFill : TweenBetween<float> {  // of the sprite on the object
    TweenFill() : TweenBetween(0, 1) {}
    void apply(float part) override;
};
struct TweenPosition : TweenBetween<Vec3> {
    void apply(float part) override;
};
struct TweenRotation : TweenBetween<Vec3> {  // in degrees
    void apply(float part) override;
};
struct TweenScale : TweenBetween<Vec3> {
    TweenScale() : TweenBetween(Vec3(1), Vec3(1)) {}
    void apply(float part) override;
};

}  // namespace halvard
