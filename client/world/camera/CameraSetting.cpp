/*
 * Carries stored values over to shakes and live cameras. Lens and place are applied by separate
 * calls, so either can change without the other.
 */
#include "client/world/camera/CameraSetting.h"

#include "engine/objects/SceneObject.h"

namespace halvard {

COMPONENT(CameraShakeData)

CameraShake::Settings CameraShakeData::settings() const {
    // Filled by position, so the order must match the fields of CameraShake::Settings.
    return {shakeType, numberOfShakes, shakeAmount, rotationAmount,
            distance,  speed,          decay,       multiplyByTimeScale};
}

void CameraSetting::CopyTo(Camera& camera) const {
    camera.fieldOfView = FieldOfView;
    camera.orthographic = !IsPerspective;
    // A perspective camera keeps the orthographic size it had.
    if (camera.orthographic) camera.orthographicSize = OrthographicSize;
    camera.layers = CullingMask;
    camera.order = Depth;
    camera.clear = ClearFlags;
    camera.nearPlane = NearClipPlane;
    camera.farPlane = FarClipPlane;
}

void CameraSetting::SetTransform(Camera& camera) const {
    camera.object()->setPosition(Position);
    camera.object()->setEuler(Rotation);
}

}  // namespace halvard
