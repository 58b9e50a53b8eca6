#pragma once

// Ways to look around in previews and tools. Each moves the object that it is on.

#include "engine/objects/SceneObject.h"

namespace halvard {

// Orbits with a drag, pans with two fingers or the right button, zooms with a pinch or the wheel, and comes
// to rest slowly.
class RTSCameraHandler : public Component {
public:
    bool IsCameraLocked = false;  // the subject turns instead
    Ref<SceneObject> Subject;
    float rotXSpeedModifier = 0.25f, rotYSpeedModifier = 0.25f, zoomSpeedModifier = 5, panSpeedModifier = 1;
    float minRotX = -20, maxRotX = 70;
    FIELDS(RTSCameraHandler, IsCameraLocked, Subject, rotXSpeedModifier, rotYSpeedModifier, zoomSpeedModifier,
           panSpeedModifier, minRotX, maxRotX)

    void ResetCamera();
    void SetSubject(const Ref<SceneObject>& subject);

    void onEnable() override { orbitSpeedX = orbitSpeedY = zoomSpeed = 0; }
    void onStart() override;
    void onFrame() override;

private:
    void readGestures();
    void pan(Vec2 drag);

    float dist = 0;  // along z from its parent, which is what turns
    float orbitSpeedX = 0, orbitSpeedY = 0, zoomSpeed = 0;
};

// Orbits its target with the right button and zooms with the wheel, unless the mouse is over a widget.
class PVCamera : public Component {
public:
    Ref<SceneObject> Target;
    float Distance = 5, Rotation = 0, Tilt = 0;
    float MinDistance = 0, MaxDistance = 25, MinTilt = 0, MaxTilt = 85;
    float WheelSpeed = 1.5f, RotationSpeed = 1;
    FIELDS(PVCamera, Target, Distance, Rotation, Tilt, MinDistance, MaxDistance, MinTilt, MaxTilt, WheelSpeed,
           RotationSpeed)

    void onFrame() override;

private:
    Vec2 lastMousePosition{-1};
};

// Turns with the mouse.
class MouseLookImproved : public Component {
public:
    enum class RotationAxes { MouseXAndY, MouseX, MouseY };

    RotationAxes axes = RotationAxes::MouseXAndY;
    float sensitivityX = 15, sensitivityY = 15;
    float minimumY = -60, maximumY = 60;
    FIELDS(MouseLookImproved, axes, sensitivityX, sensitivityY, minimumY, maximumY)

    void UpdateYRotationWithCurrentValue();
    void onStart() override { UpdateYRotationWithCurrentValue(); }
    void onFrame() override;

private:
    float rotationY = 0;  // upwards
};
NAMES(MouseLookImproved::RotationAxes, MouseXAndY, MouseX, MouseY)

// Flies with the arrow keys.
struct CameraFly : Component {
    float speed = 30;
    FIELDS(CameraFly, speed)

    void onFrame() override;
};

// Spins when the mouse drags its collider.
class ObjectRotation : public Component {
public:
    float multiplier = 10;
    FIELDS(ObjectRotation, multiplier)

    void onFrame() override;

private:
    bool isDragged_ = false;
};

}  // namespace halvard
