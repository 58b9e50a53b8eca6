#pragma once

// A camera that looks down on a plane on the layer "Water": one finger pans, two zoom, and it can fly to set
// views, during which it takes no input. There is only one.

#include <vector>

#include "client/spare/world/PointerInfo.h"
#include "engine/core/Rect.h"
#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class CameraMouseZoom : public Component {
public:
    struct TransitionData {
        Vec3 targetPos{0}, targetRot{0};  // only the height and the tilt count
        bool canZoom = true;
        FIELDS(TransitionData, targetPos, targetRot, canZoom)
    };

    Rect moveableRect;  // in x and z
    float MinHeight = 15, MaxHeight = 100;
    Vec3 InitSetpos{0}, InitSetrot{0};
    // What MoveRectReset makes of the four above.
    Rect ResetmoveableRect;
    float ResetMaxHeight = 100;
    Vec3 ResetSetPos{0}, ResetSetRot{0};

    float DragDamping = 10, ZoomOffset = 10;
    bool ReversAction = false, canZoom = true;
    std::vector<TransitionData> TransitionList;
    std::vector<float> camAngles{40, 70};  // from straight down
    FIELDS(CameraMouseZoom, moveableRect, MinHeight, MaxHeight, InitSetpos, InitSetrot, ResetmoveableRect,
           ResetMaxHeight, ResetSetPos, ResetSetRot, DragDamping, ZoomOffset, ReversAction, canZoom,
           TransitionList, camAngles)

    inline static Ref<CameraMouseZoom> instance;

    void UpdateInput(const POINTER_INFO& pointer);
    bool DragCamera(const POINTER_INFO& pointer);  // false with two fingers, or beside the plane
    bool DragZoom();                               // false without two fingers
    void MouseZoom();
    Vec3 GetPos() const;  // on the plane in the middle of the view; else the origin

    // To a view or an angle, or with -1 to the next one. They give the view, or -1 while the camera flies.
    int32_t SwitchCameraEx(int32_t view = -1);
    int32_t SwitchDefault() { return SwitchCameraEx(0); }
    int32_t SwitchCameraRotate(int32_t angle = -1);
    int32_t GetTransitionIdx() const { return TransitionIdx + 1; }
    int32_t GetRotationIdx() const { return curAngleIdx + 1; }
    void TransitionCamera(Vec3 position, Quat rotation, float duration);
    void MoveCamera(Vec3 position, float duration, float zoomValue, Action<> finished);
    void EndTransition();

    void Reset_Transform();  // to where it woke
    void MoveRectReset();
    void SetInitPos();

    void onWake() override;
    void onFrame() override;

private:
    enum class Pinch { None, Begun, Zooming };
    void TouchZoom();
    void Zoom(float value);
    Routine fly(Vec3 position, Quat rotation, float duration);
    Routine swing(float angle);

    Vec3 Init_Position{0};
    Quat Init_Rotate = noRotation;
    Vec3 ClickWorldPos{0}, DragMovement{0}, NewPos{0};
    Pinch pinch_ = Pinch::None;
    float StartDist = 0;
    int32_t TransitionIdx = 0, curAngleIdx = 0;
    bool doTransition = false, isFreezing = false;
    Action<> onFinished;
};

}  // namespace halvard
