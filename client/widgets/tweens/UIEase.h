#pragma once

// Motion that templates describe and screens start. Hidden on the way, a fade stops there, while a move or
// a scaling goes on; an object that is hidden already goes to the end at once.

#include "engine/ui/Tween.h"

namespace halvard {

// Fades the first widget or panel on or below its object.
class UIEaseAlpha : public Component {
public:
    bool IsEnableStart = false;  // fades in whenever it is shown
    float FromValue = 0, ToValue = 1;
    float Delay = 0, EnableDuration = 0.2f, DisableDuration = 0.2f;  // seconds
    Curve tweenCurve;
    TweenStyle PlayStyle = TweenStyle::Once;
    FIELDS(UIEaseAlpha, IsEnableStart, FromValue, ToValue, Delay, EnableDuration, DisableDuration, tweenCurve,
           PlayStyle)

    void TweenAlpha(bool isActive);  // in, or out with false
    float GetTweenValue(bool isActive) const { return isActive ? ToValue : FromValue; }
    float GetTweenDuration(bool isActive) const { return isActive ? EnableDuration : DisableDuration; }
    int GetLoopCount() const { return PlayStyle == TweenStyle::Once ? 1 : -1; }
    TweenStyle GetLoopType() const {
        return PlayStyle == TweenStyle::BackAndForth ? PlayStyle : TweenStyle::Loop;
    }

    void onEnable() override;

private:
    RoutineHandle tweener_;
};

// Moves or scales its object by one of several preset steps.
class UIEaseSteps : public Component {
public:
    struct TweenInfo {
        bool isFrom = false;  // from the value to Origin; otherwise from where it is to the value
        Vec3 value{0};
        float duration = 0;  // seconds
        FIELDS(TweenInfo, isFrom, value, duration)
    };
    bool IsEnableStart = false;  // plays the first step whenever it is shown
    float Delay = 0;             // seconds
    std::vector<TweenInfo> TweenInfos;
    Vec3 Origin{0};  // its position or scale at rest
    Curve TweenCurve;
    FIELDS(UIEaseSteps, IsEnableStart, Delay, TweenInfos, Origin, TweenCurve)

    float GetTweenDuration(size_t step) const {
        return step < TweenInfos.size() ? TweenInfos[step].duration : 0;
    }

    void onEnable() override;

protected:
    void play(size_t step);  // nothing if there is no such step
    Vec3 valueOf(size_t step) const { return step < TweenInfos.size() ? TweenInfos[step].value : Vec3(0); }
    virtual Vec3 value() const = 0;
    virtual void setValue(Vec3 value) = 0;

private:
    RoutineHandle tweener_;
};

class UIEasePosition : public UIEaseSteps {
public:
    void TweenPosition(size_t step) { play(step); }
    Vec3 GetTweenPosition(size_t step) const { return valueOf(step); }

protected:
    Vec3 value() const override { return object()->localPosition(); }
    void setValue(Vec3 value) override { object()->setLocalPosition(value); }
};
class UIEaseScale : public UIEaseSteps {
public:
    void TweenScale(size_t step) { play(step); }
    Vec3 GetTweenScale(size_t step) const { return valueOf(step); }

protected:
    Vec3 value() const override { return object()->localScale(); }
    void setValue(Vec3 value) override { object()->setLocalScale(value); }
};

// Plays the tweens of an object again each time it is shown but for the first, when they start by themselves.
class UISimpleTween : public Component {
public:
    Ref<SceneObject> TargetObject;  // without one, its own
    bool IsChild = false;           // those below it too
    FIELDS(UISimpleTween, TargetObject, IsChild)

    void onEnable() override;

private:
    bool shownBefore_ = false;
};

}  // namespace halvard
