#pragma once

// The camera that follows the main character: its zoom, turn, shakes and depth of field. The first scene
// gives the manager's object a FollowRig and the children "TransformProxy/Camera"; whatever is missing is
// skipped.
//
//     camera->SetCameraMode();                             // when a stage is ready
//     camera->FollowRig->JumpTo(hero->position(), true);
//     camera->Follow(hero, false);

#include <map>

#include "client/base/Singletons.h"
#include "engine/objects/Routine.h"
#include "engine/world/Camera.h"

namespace halvard {

class FollowRig;
class PostProcessLayer;

class CameraManager : public Immortal<CameraManager> {
public:
    Ref<halvard::FollowRig> FollowRig;
    // Distance, tilt and field of view, fully zoomed in and out.
    Vec3 MinZoomPos{5, 18, 25}, MaxZoomPos{14, 48, 60};
    float DefaultDistanceRate = 0.5f;
    bool IsDontSaveData = false;  // starts with its own zoom, not with the player's last one
    float ZoomOutPer = 0;         // from 0, the closest, to 1
    FIELDS(CameraManager, MinZoomPos, MaxZoomPos, DefaultDistanceRate, IsDontSaveData, ZoomOutPer)

    inline static bool CameraUpdateActive = true;  // false while the joystick is held

    Ref<Camera> MainCamera();  // also while it is switched off
    void SetMainCamera(Ref<Camera> camera) { _MainCamera = std::move(camera); }
    Ref<PostProcessLayer> PostProcessLayerForMainCamera();
    void setMainCamClearFlag(Camera::Clear);
    void setMainCamBGColor(Color);

    void Follow(const Ref<SceneObject>& target, bool snap);
    // Sets the rig up for the field, whichever mode is stored.
    uint8_t SetCameraMode();
    uint8_t CameraMode() const { return _CameraMode; }
    void StoreCameraMode(uint8_t mode);
    std::string GetCameraModeName() const { return std::to_string(_CameraMode); }
    void SceneInit();
    void ClearOldData();

    // For each drag on the HUD, in pixels, and with zero at its end: two fingers zoom, one turns.
    void MultiTouchUpdateActive(Vec2 drag);
    void CheatkeyCode(float zoomOutPer);

    // Types 0 to 2 are presets; without a number of shakes that of the preset counts.
    void Shake(Vec3 shakeAmount, uint8_t shakeType, int32_t numberOfShakes = 0);
    void ShakeDefault();
    void ShakeClose();

    // The background blurs while the camera is fully zoomed in on a main character who says that it is idle.
    bool IsDofSchedulerActivated = false;
    void StartDofEffect();
    void StopDofEffect();
    void ActiveDepthOfField(bool isActive);

    void onStart() override;
    void onLateFrame() override;
    void onDestroy() override;

protected:
    void Init() override;

private:
    void applyZoom();
    void zoomBy(float step);
    void pinch();
    void zoomWithWheel();
    void CalculateFarDistance();
    Routine setPlanesOfSceneCamera();
    Routine UpdateDofAsync();

    Ref<SceneObject> proxyTrans;
    Ref<Camera> _MainCamera;
    uint8_t _CameraMode = 2;
    float PrevMultiTucohDistance = 0;  // 0 between two pinches
    Ref<CameraShake> Shaker;
    std::map<uint8_t, CameraShake::Settings> shakeDataDic;
    RoutineHandle cameraModCor, dof_;
};

}  // namespace halvard
