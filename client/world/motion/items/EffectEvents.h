#pragma once

// Items that show an effect or a light.

#include "client/world/effects/EffectSystem.h"
#include "client/world/motion/TimelineItem.h"
#include "engine/core/Curve.h"

namespace halvard {

class Light;

// The effect of an item: either the item gives it back, or the pool takes it after a while.
class ItemEffect {
public:
    // None, with the reason in the log, if it cannot be had.
    Ref<EffectSystem> take(std::string_view bundle, std::string_view name);
    void leaveToPool(float seconds);
    Ref<SceneObject> object() const;  // none once the pool may have lent it to another
    void detach() const;              // it stays where it is in the world
    void release();

private:
    Ref<SceneObject> object_;
    double until_ = 0;  // 0 while the item owns it
};

// An instant that has a target, a place or a direction, which the motion gives it.
class BaseEffectActionEvent : public TimelineItem {
public:
    std::string TransformPath;        // of the point on which it hangs, anywhere below the actor
    bool IsFindingComponent = false;  // it hangs on the actor's BoneAttachmentPoint instead
    FIELDS(BaseEffectActionEvent, TransformPath, IsFindingComponent)

    Ref<SceneObject> mTarget;
    Vec3 mPosition{0}, mDirection{0};

protected:
    Ref<SceneObject> GetParent() const;  // the actor, with a warning, if it lacks that point
};

// An effect that only the player's own character shows. Without a path it lies in the world.
class PlayParticleSystem : public BaseEffectActionEvent {
public:
    std::string AssetBundleName, EffectName;
    EffectSystem::EffectLifeType LifeType{};
    EffectSystem::EffectPlayType PlayType{};
    Vec3 AttachPosition{0}, AttachRotation{0}, AttachScale{1};
    float DetachTime = -1;  // seconds until it stays behind; negative for never
    float DestroyTime = 0;  // of one that controls itself
    FIELDS(PlayParticleSystem, AssetBundleName, EffectName, LifeType, PlayType, AttachPosition,
           AttachRotation, AttachScale, DetachTime, DestroyTime)

    void Trigger() override;
    void SetTimeTo(float elapsed) override;
    void Reverse() override { effect_.release(); }
    void Stop() override;

private:
    void InitializeTransform(SceneObject& effect) const;

    ItemEffect effect_;
};

// An effect that everybody's motions show, unless the player wants only his own.
class SimulateEffectSystem : public TimelineAction {
public:
    AssetSetting EffectAsset;
    EffectSystem::EffectLifeType LifeType{};
    EffectSystem::EffectPlayType PlayType{};
    std::string TransformPath;
    bool IsFindingComponent = false;
    Vec3 LocalPosition{0}, LocalRotation{0}, LocalScale{1};
    float DetachTime = -1;  // seconds for which it follows
    float DestroyTime = 3;  // of one that controls itself: from 2.5 to 5
    FIELDS(SimulateEffectSystem, EffectAsset, LifeType, PlayType, TransformPath, IsFindingComponent,
           LocalPosition, LocalRotation, LocalScale, DetachTime, DestroyTime)

    void SetEffect(const Ref<EffectSystem>& effect);  // takes its length, its way of playing and its name

    void Trigger() override;
    void UpdateTime(float elapsed) override;
    void End() override { effect_.release(); }
    void ChangePlaybackSpeed(float speed) override { mPlaybackSpeed = speed; }

private:
    void Detach();

    ItemEffect effect_;
    float mPlaybackSpeed = 1;
};

// A point light. Its curves run from 0 to 1, and add to its values.
class SetDynamicLight : public TimelineAction {
public:
    float Intensity = 1, Range = 1;
    Color StartColor;
    Curve IntensityCurve, RangeCurve, RedCurve, GreenCurve, BlueCurve;
    std::string TransformPath;
    Vec3 LocalPosition{0};
    float DetachTime = -1;  // seconds for which it follows
    FIELDS(SetDynamicLight, Intensity, Range, StartColor, IntensityCurve, RangeCurve, RedCurve, GreenCurve,
           BlueCurve, TransformPath, LocalPosition, DetachTime)

    void Trigger() override;
    void UpdateTime(float elapsed) override;
    void End() override;

private:
    Ref<Light> mActiveLight;
};

}  // namespace halvard
