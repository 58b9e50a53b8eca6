/*
 * Holds plain values with defaults, one set for a shake and one for a camera. Nothing reaches a
 * camera until CopyTo or SetTransform is called with it.
 */
#pragma once

// Settings that content keeps for cameras.

#include "engine/world/Camera.h"

namespace halvard {

// A preset for CameraManager::Shake.
struct CameraShakeData : Component {
    int32_t shakeType = 0, numberOfShakes = 2;
    Vec3 shakeAmount{1}, rotationAmount{1};
    float distance = 0.1f, speed = 50, decay = 0.2f;
    bool multiplyByTimeScale = true;
    FIELDS(CameraShakeData, shakeType, numberOfShakes, shakeAmount, rotationAmount, distance, speed, decay,
           multiplyByTimeScale)

    CameraShake::Settings settings() const;
};

struct CameraSetting {
    bool IsPerspective = true;
    // CopyTo overwrites the camera's layers with this as it is, so a setting that leaves it at 0
    // clears them.
    uint32_t CullingMask = 0;
    int32_t Depth = 0;
    Camera::Clear ClearFlags = Camera::Clear::Sky;
    // CopyTo passes OrthographicSize on only when IsPerspective is false.
    float FieldOfView = 20, NearClipPlane = 0.3f, FarClipPlane = 1000, OrthographicSize = 0;
    Vec3 Position{0}, Rotation{0};
    FIELDS(CameraSetting, IsPerspective, CullingMask, Depth, ClearFlags, FieldOfView, NearClipPlane,
           FarClipPlane, OrthographicSize, Position, Rotation)

    void CopyTo(Camera& camera) const;  // all but the place
    void SetTransform(Camera& camera) const;
};

}  // namespace halvard
