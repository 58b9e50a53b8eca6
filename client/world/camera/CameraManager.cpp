/*
 * Keeps the main camera, its zoom, rotation and shakes. ZoomOutPer, from 0 for near to 1 for far,
 * is the central value: wheel and pinch change it through zoomBy, which stores it, and applyZoom
 * turns it into distance, tilt and field of view. Init restores it and needs the TransformProxy
 * child, under which the camera is found. FollowRig and Shaker are optional and are tested before
 * use.
 */
#include "client/world/camera/CameraManager.h"

#include <glm/geometric.hpp>

#include "client/base/EventListner.h"
#include "client/world/WorldEvents.h"
#include "client/world/camera/CameraRenderPineline.h"
#include "client/world/camera/CameraSetting.h"
#include "client/world/camera/FollowRig.h"
#include "client/world/input/JoyStickPanel.h"
#include "engine/content/Assets.h"
#include "engine/input/Input.h"
#include "engine/objects/Time.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Touch.h"
#include "engine/world/PostEffects.h"

namespace halvard {
namespace {

constexpr std::string_view zoomKey = "ZoomOutPer", modeKey = "CameraMode";

}  // namespace

COMPONENT(CameraManager)

void CameraManager::Init() {
    Immortal::Init();
    // The member has the same name as its type and hides it, so the type needs its namespace here.
    FollowRig = object()->get<halvard::FollowRig>();
    if (object()->childCount() > 0) proxyTrans = object()->child("TransformProxy");
    if (!proxyTrans) return;

    _CameraMode = uint8_t(preferences().getInt(modeKey, _CameraMode));
    if (!IsDontSaveData) ZoomOutPer = std::clamp(preferences().getFloat(zoomKey), 0.f, 1.f);
    // A stored 0 is taken as no choice, and the default rate replaces it.
    if (ZoomOutPer == 0) ZoomOutPer = DefaultDistanceRate;
    applyZoom();
    if (auto camera = MainCamera()) camera->object()->getOrAdd<CameraRenderPineline>()->setEnabled(true);
    setMainCamClearFlag(Camera::Clear::Color);
    setMainCamBGColor(rgb(0, 0, 0));
}

void CameraManager::onStart() {
    // This call also fills _MainCamera, which the next line dereferences.
    if (!MainCamera()) return;
    Shaker = _MainCamera->object()->getOrAdd<CameraShake>();
    // A preset that is missing leaves its type out of the dictionary, and Shake then plays the
    // default for it.
    for (uint8_t type : {0, 1, 2})
        if (auto preset = resource<Template>("Camera/CameraShakeSet" + std::to_string(type)))
            if (auto data = preset->root()->get<CameraShakeData>()) shakeDataDic[type] = data->settings();
}

void CameraManager::onDestroy() {
    if (_MainCamera) destroyNow(_MainCamera->object());
}

Ref<Camera> CameraManager::MainCamera() {
    // The lookup repeats until it succeeds, then the camera is cached. Methods here call this
    // first and use _MainCamera afterwards.
    if (!_MainCamera && proxyTrans)
        if (auto holder = proxyTrans->child("Camera")) _MainCamera = holder->get<Camera>();
    return _MainCamera;
}

Ref<PostProcessLayer> CameraManager::PostProcessLayerForMainCamera() {
    return MainCamera() ? _MainCamera->object()->get<PostProcessLayer>() : nullptr;
}

void CameraManager::setMainCamClearFlag(Camera::Clear clear) {
    if (MainCamera()) _MainCamera->clear = clear;
}

void CameraManager::setMainCamBGColor(Color color) {
    if (MainCamera()) _MainCamera->background = color;
}

void CameraManager::Follow(const Ref<SceneObject>& target, bool snap) {
    applyZoom();
    if (FollowRig) FollowRig->Follow(target, snap);
}

uint8_t CameraManager::SetCameraMode() {
    if (FollowRig) {
        FollowRig->MinDistance = MinZoomPos.x;
        FollowRig->MaxDistance = MaxZoomPos.x;
        FollowRig->Rotation = -180;
        FollowRig->Tilt = 48;
        FollowRig->ZoomDampening = 3;
        FollowRig->MinBounds = {-0.5f, 0.5f, -0.5f};
        FollowRig->MaxBounds = Vec3(0.5f);
        FollowRig->TargetVisbilityViaPhysics = true;
        FollowRig->CameraRadius = 0.5f;
    }
    // A routine left from an earlier call is stopped first, so no two of them wait for the camera
    // at once.
    stop(cameraModCor);
    if (running()) cameraModCor = start(setPlanesOfSceneCamera());
    return _CameraMode = 2;
}

Routine CameraManager::setPlanesOfSceneCamera() {
    co_await until([] { return bool(mainCamera()); });
    mainCamera()->nearPlane = 1;
    mainCamera()->farPlane = 100;
}

void CameraManager::StoreCameraMode(uint8_t mode) {
    constexpr uint8_t modeCount = 5;
    // Modes from 0 to 4 are stored as they are; anything higher is stored as 1.
    preferences().setInt(modeKey, mode < modeCount ? mode : 1);
    SetCameraMode();
}

void CameraManager::SceneInit() {
    if (FollowRig) FollowRig->ResetToInitialValues(false, false);
}

void CameraManager::ClearOldData() {
    if (FollowRig) FollowRig->ClearOldData();
}

void CameraManager::applyZoom() {
    // The zoom positions pack three values: x is distance, y tilt and z field of view. At 0.5 each
    // is halfway between its ends.
    const Vec3 zoom = lerp(MinZoomPos, MaxZoomPos, ZoomOutPer);
    if (MainCamera()) _MainCamera->fieldOfView = zoom.z;
    if (!FollowRig) return;
    FollowRig->Distance = zoom.x;
    FollowRig->Tilt = zoom.y;
}

void CameraManager::CheatkeyCode(float zoomOutPer) {
    ZoomOutPer = std::clamp(zoomOutPer, 0.f, 1.f);
    applyZoom();
}

void CameraManager::zoomBy(float step) {
    CheatkeyCode(ZoomOutPer + step);
    // Stored after the clamp: 0.9 plus 0.3 is saved as 1.
    preferences().setFloat(zoomKey, ZoomOutPer);
}

void CameraManager::MultiTouchUpdateActive(Vec2 drag) {
    constexpr float longestDrag = 640, degreesPerPixel = 0.4f;
    const size_t fingers = input().touches().size();
    if (fingers > 1 && !JoyStickPanel::JoystickActive) return pinch();
    // Forgets the finger distance, so the next pinch does not compare itself with an old one.
    PrevMultiTucohDistance = 0;
    if (fingers == 0) return;
    // A drag of 100 pixels turns the camera by 40 degrees; the clamp limits one call to 256.
    if (FollowRig) FollowRig->Rotation += std::clamp(drag.x, -longestDrag, longestDrag) * degreesPerPixel;
    fire(CameraRotationUpdate);
}

void CameraManager::pinch() {
    constexpr float speedPerPixel = 0.2f, zoomPerSecond = 0.6f;
    Touch left = input().touches()[0], right = input().touches()[1];
    // Ordered from left to right, so the signs of the movements tell spreading from closing.
    if (right.position.x < left.position.x) std::swap(left, right);
    const float distance = glm::distance(left.position, right.position);
    const float before = std::exchange(PrevMultiTucohDistance, distance);
    // The first frame of a pinch has nothing to compare with and uses speed 1. Later, going from
    // 200 to 210 pixels gives 10 * 0.2 = 2.
    const float speed = before == 0 ? 1 : std::abs(before - distance) * speedPerPixel;

    const bool spreads = right.movement.x > 0 || left.movement.x < 0;
    const bool closes = right.movement.x < 0 || left.movement.x > 0;
    // Spreading zooms in, and wins if both are true. Speed 2 in a frame of 0.02 seconds changes
    // the zoom by -0.024.
    zoomBy((spreads ? -1.f : float(closes)) * speed * Time::smoothFrame() * zoomPerSecond);
}

// The HUD lies behind depth 0, and lets the wheel through.
static bool isScreenUnder(Vec2 mouse) {
    int depth = -1;
    for (auto above = touchedObject(mouse); above; above = above->parent())
        if (const auto panel = above->get<Panel>()) depth = panel->depth;
    return depth >= 0;
}

void CameraManager::onLateFrame() {
    // Ends a pinch as soon as a finger lifts, even if MultiTouchUpdateActive is not called.
    if (input().touches().size() < 2) PrevMultiTucohDistance = 0;
    const bool isSeen = MainCamera() && _MainCamera->enabled();  // no page covers the world
    if (isSeen && input().wheel() != 0 && !isScreenUnder(input().mousePosition())) zoomWithWheel();
    CalculateFarDistance();
}

// Unlike a pinch, the wheel looks down steeply until it is nearly zoomed in.
void CameraManager::zoomWithWheel() {
    constexpr float zoomPerSecond = 3, steepFrom = 0.2f;
    // Only the wheel's direction matters, not how far it turned: a frame of 0.02 seconds moves the
    // zoom by 0.06, inwards for a positive wheel.
    zoomBy(std::copysign(Time::frame() * zoomPerSecond, -input().wheel()));
    // Has to follow zoomBy, because applyZoom sets the tilt from the zoom.
    if (FollowRig && ZoomOutPer >= steepFrom) FollowRig->Tilt = MaxZoomPos.y;
}

void CameraManager::CalculateFarDistance() {
    constexpr float MinHeight = 20, MaxHeight = 150, MinFarDistance = 80, MaxFarDistance = 500;
    if (!proxyTrans || !MainCamera()) return;
    _MainCamera->farPlane =
        lerp(MinFarDistance, MaxFarDistance, std::max(MinHeight, proxyTrans->position().y) / MaxHeight);
}

void CameraManager::Shake(Vec3 shakeAmount, uint8_t shakeType, int32_t numberOfShakes) {
    const auto preset = shakeDataDic.find(shakeType);
    if (preset == shakeDataDic.end()) return ShakeDefault();
    if (!Shaker || !mainCamera()) return;
    // A copy, so the changes for this shake do not stay in the preset.
    CameraShake::Settings shake = preset->second;
    shake.amount = shakeAmount;
    // 0 keeps the preset's own count.
    if (numberOfShakes) shake.count = numberOfShakes;
    Shaker->shake(shake);
}

void CameraManager::ShakeDefault() {
    if (Shaker) Shaker->shake();
}

void CameraManager::ShakeClose() {
    if (Shaker) Shaker->cancel();
}

}  // namespace halvard
