/*
 * Moves cameras and objects in tools straight from mouse, touch and axis input. The components do
 * not depend on each other; each reads the input in its own onFrame and writes a transform.
 * RTSCameraHandler spreads its work over two objects: the parent turns and pans, while the camera
 * slides along the parent's z axis. Its gestures set speeds that fade over the following frames,
 * whereas the others apply input at once.
 */
#include "client/world/input/ToolCameras.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "client/base/TransformHelper.h"
#include "engine/input/Input.h"
#include "engine/objects/Engine.h"
#include "engine/objects/Time.h"
#include "engine/ui/Touch.h"
#include "engine/world/Camera.h"
#include "engine/world/Collider.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

constexpr int leftButton = 0, rightButton = 1;

// The speeds of these components count tenths of a notch and of a pixel.
float wheelAxis() {
    return input().wheel() * 0.1f;
}
Vec2 mouseAxes() {
    return input().mouseMovement() * 0.1f;
}

float signedAngle(float degrees) {
    // Gives -180 to 180: 350 becomes -10. Limits that reach below zero need this before clamping.
    return std::remainder(degrees, 360.f);
}

}  // namespace

COMPONENT(RTSCameraHandler)
COMPONENT(PVCamera)
COMPONENT(MouseLookImproved)
COMPONENT(CameraFly)
COMPONENT(ObjectRotation)

void RTSCameraHandler::onStart() {
    ResetCamera();
    dist = object()->localPosition().z;
}

void RTSCameraHandler::ResetCamera() {
    // The parent has to exist first, because the camera's position is local to it and the parent
    // is placed below.
    if (!object()->parent()) object()->setParent(SceneObject::create("CameraParent"));
    TransformHelper::InitializeLocalTransform(*object());
    object()->setLocalPosition({0, 0, 5});
    object()->parent()->setPosition({0, 1, 0});
    object()->parent()->setEuler({0, 180, 0});
}

void RTSCameraHandler::SetSubject(const Ref<SceneObject>& subject) {
    // onFrame sets the subject's x and z angles to zero. A subject with a renderer of its own gets
    // a parent to turn instead, so its own tilt is not overwritten.
    Subject = subject->get<Renderer>() ? SceneObject::create("Dummy") : subject;
    if (Subject != subject) subject->setParent(Subject);
}

void RTSCameraHandler::onFrame() {
    readGestures();
    // With the camera locked the subject turns the opposite way and the rig stands still; pitch
    // then has no effect.
    const auto turned = IsCameraLocked && Subject ? Subject : object()->parent();
    const Vec3 angles = turned->euler();
    if (turned == Subject)
        turned->setEuler({0, angles.y - orbitSpeedY, 0});
    else
        turned->setEuler(
            {std::clamp(signedAngle(angles.x) + orbitSpeedX, minRotX, maxRotX), angles.y + orbitSpeedY, 0});
    // The distance is negative: -3 is nearest to the parent, -30 furthest. A positive zoom speed
    // brings the camera nearer.
    dist = std::clamp(dist + Time::frame() * zoomSpeed * 0.01f, -30.f, -3.f);
    object()->setLocalPosition({0, 0, dist});

    // The speeds fade by a share per frame: at 0.02 seconds pitch loses 24 percent, yaw 6 and zoom
    // 8. The wheel is added after the fading and so takes effect in the next frame.
    orbitSpeedX = lerp(orbitSpeedX, 0.f, 12 * Time::frame());
    orbitSpeedY = lerp(orbitSpeedY, 0.f, 3 * Time::frame());
    zoomSpeed = lerp(zoomSpeed, 0.f, 4 * Time::frame()) + wheelAxis() * 500 * zoomSpeedModifier;
}

void RTSCameraHandler::readGestures() {
    // Drags are scaled to a screen 720 high: on one of 1440, 20 pixels count as 10.
    const float density = float(engine().screenHeight) / 720;
    const auto& touches = input().touches();
    if (touches.size() > 1) {
        const Vec2 apart = touches[0].position - touches[1].position;
        // Undoes this frame's movement of both fingers. If they spread from 100 to 120, the
        // difference is -20 and the zoom speed rises.
        const Vec2 before = apart - touches[0].movement + touches[1].movement;
        zoomSpeed -= (glm::length(before) - glm::length(apart)) * zoomSpeedModifier / density;
        // The mean of both movements: fingers that part evenly cancel out and only zoom.
        pan((touches[0].movement + touches[1].movement) / 2.f / density);
    } else if (input().mouseHeld(rightButton)) {
        pan(input().mouseMovement() / density);
    } else if (!touches.empty() && touches[0].phase == Touch::Phase::Moved) {
        // The speed is replaced, not added to, so a resting finger lets it fade.
        orbitSpeedX = -touches[0].movement.y / density * rotXSpeedModifier;
        orbitSpeedY = touches[0].movement.x / density * rotYSpeedModifier;
    }
}

void RTSCameraHandler::pan(Vec2 drag) {
    const auto parent = object()->parent();
    // Uses the parent's yaw alone, which keeps the pan level however far the camera is pitched.
    // The signs are reversed so that the view moves against the drag.
    const Vec3 way = fromEuler({0, parent->euler().y, 0}) * Vec3(-drag.x, 0, -drag.y);
    parent->setPosition(parent->position() + way * panSpeedModifier * Time::frame());
}

void PVCamera::onFrame() {
    const Vec2 mouse = input().mousePosition();
    if (!Target || touchedObject(mouse)) return;
    const Vec2 last = std::exchange(lastMousePosition, mouse);
    if (last.x <= float(engine().screenWidth) && last.y <= float(engine().screenHeight))
        Distance = std::clamp(Distance - wheelAxis() * WheelSpeed * Time::frame(), MinDistance, MaxDistance);
    if (input().mouseHeld(rightButton)) {
        // A last position below zero gives no turn, which avoids a jump when the mouse comes in
        // from there.
        const Vec2 turn = last.x < 0 || last.y < 0 ? Vec2(0) : (mouse - last) * RotationSpeed * Time::frame();
        // Only the larger axis counts: a turn of (3, -5) raises the tilt by 5 and leaves the
        // rotation alone.
        if (std::abs(turn.y) > std::abs(turn.x))
            Tilt -= turn.y;
        else
            Rotation += turn.x;
        Tilt = std::clamp(Tilt, MinTilt, MaxTilt);
    }
    object()->setEuler({Tilt, Rotation, 0});
    // Must follow setEuler, because forward() depends on the new angles.
    object()->setPosition(Target->position() - object()->forward() * Distance);
}

void MouseLookImproved::UpdateYRotationWithCurrentValue() {
    // Call this after the object has been turned from elsewhere, or the next frame goes back to
    // the old pitch. An x angle of 350 gives 10.
    rotationY = -signedAngle(object()->localEuler().x);
}

void MouseLookImproved::onFrame() {
    const float turn = axes == RotationAxes::MouseY ? 0 : mouseAxes().x * sensitivityX;
    if (axes == RotationAxes::MouseX)
        return object()->setLocalRotation(object()->localRotation() * fromEuler({0, turn, 0}));
    // The limit applies to the stored sum, not to the angle read back, which may wrap at 360.
    rotationY = std::clamp(rotationY + mouseAxes().y * sensitivityY, minimumY, maximumY);
    object()->setLocalEuler({-rotationY, object()->localEuler().y + turn, 0});
}

void CameraFly::onFrame() {
    // The way follows the object's pitch, so going forward while looking down also descends.
    const Vec3 way = object()->directionToWorld({input().horizontal(), 0, input().vertical()});
    object()->setPosition(object()->position() + way * speed * Time::frame());
}

void ObjectRotation::onFrame() {
    if (auto camera = mainCamera(); camera && input().mousePressed(leftButton)) {
        const auto hit = rayCast(camera->screenRay(input().mousePosition()));
        // The press decides whose drag it is. A press elsewhere clears the mark, so it need not be
        // cleared on release.
        isDragged_ = hit && hit->collider->object() == object();
    } else if (isDragged_ && input().mouseHeld(leftButton)) {
        object()->setLocalRotation(object()->localRotation() *
                                   fromEuler({0, -mouseAxes().x * multiplier, 0}));
    }
}

}  // namespace halvard
