#pragma once

// Moves a character forward as its clip says, through its navigation agent if it has one. Also here are the
// components that models carry for the events of their clips.

#include <string>

#include "engine/core/Curve.h"
#include "engine/core/TextMap.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class ClipPlayer;

// Where the root of a clip is over its time.
struct RMCurve {
    std::string Name;
    float Length = 0;
    Curve XCurve, YCurve, ZCurve;
    FIELDS(RMCurve, Name, Length, XCurve, YCurve, ZCurve)

    Vec3 GetOffset(float time) const { return {XCurve.at(time), YCurve.at(time), ZCurve.at(time)}; }
};

class RootMover : public Component {
public:
    bool IsPlayingMotion() const { return doRootMotion; }

protected:
    bool endsInThisFrame() const;
    void moveTo(float ahead);  // by what the root has gone since the last call

    Ref<SceneObject> mover;
    Ref<ClipPlayer> moverAnim;
    bool doRootMotion = false;
    float previous_ = 0;
};

// Takes the way from the animated root bone, which it keeps over the mover.
class KRootMotion : public RootMover {
public:
    void Init(const Ref<SceneObject>& moved, const Ref<ClipPlayer>& animation,
              const Ref<SceneObject>& rootBone);
    void Play(std::string_view clip, bool rootMotion);  // after the clip was started
    void End();                                         // in the clip's last pose

    void onLateFrame() override;

private:
    Ref<SceneObject> animatedRoot;
    std::string playingAnimName;
};

// Takes it from curves, by the name of the clip.
class KRootMotionRM : public RootMover {
public:
    void Init(TextMap<RMCurve> curves, const Ref<SceneObject>& moved, const Ref<ClipPlayer>& animation);
    void Play(std::string_view clip, bool rootMotion);  // nothing for a clip without a curve
    void End() { doRootMotion = false; }

    void onLateFrame() override;

private:
    TextMap<RMCurve> curveDic;
    RMCurve playingCurve;
};

// Motions show attacks, so the events of clips do nothing.
struct AniEvent : Component {};
struct AnimEventItem : Component {};
struct AnimationMgr : Component {};

// Tells two of them in the log.
struct DummyAniEvent : Component {
    void Attack(float DamageRatio);
    void CameraShake(float ShakePower);
};

}  // namespace halvard
