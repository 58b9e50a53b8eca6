#pragma once

// Cuts to another camera for a while. They act only for a character of the previewer that owns the cameras
// and is in view.

#include "client/world/camera/UniversalCameraManager.h"
#include "client/world/motion/TimelineItem.h"

namespace halvard {

class ClipPlayer;

class CinemaShot : public TimelineAction {
public:
    CameraType ShotCameraType = CameraType::NONE;
    FIELDS(CinemaShot, ShotCameraType)

    void Trigger() override;
    void End() override;

protected:
    virtual std::optional<AnimationClip> movement() const { return std::nullopt; }

private:
    Ref<SceneObject> owner_;  // while it holds the camera
    Ref<ClipPlayer> mCameraAnimation;
};

// The shake dies away.
class CinemaShake : public CinemaShot {
public:
    float Strength = 0.2f;  // world units
    FIELDS(CinemaShake, Strength)

protected:
    std::optional<AnimationClip> movement() const override;
};

class CinemaZoomIn : public CinemaShot {
public:
    float Strength = 0.2f;  // degrees of view
    FIELDS(CinemaZoomIn, Strength)

protected:
    std::optional<AnimationClip> movement() const override;
};

class CinemaZoomOut : public CinemaShot {
public:
    float Strength = 0.2f;
    FIELDS(CinemaZoomOut, Strength)

protected:
    std::optional<AnimationClip> movement() const override;
};

}  // namespace halvard
