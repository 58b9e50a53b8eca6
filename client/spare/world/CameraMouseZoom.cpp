/*
 * Moves a camera over a ground plane by touch, wheel and scripted flights. UpdateInput turns drags
 * into a pending DragMovement; onFrame spends a part of it, lets DragZoom change NewPos and keeps
 * the result inside moveableRect. The switches and MoveCamera set isFreezing, so that onFrame
 * stands aside while a coroutine moves the object, until EndTransition releases it. Zoom works on
 * NewPos, which must therefore be up to date before it is called.
 */
#include "client/spare/world/CameraMouseZoom.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/input/Input.h"
#include "engine/objects/Time.h"
#include "engine/world/Collider.h"

namespace halvard {
namespace {

std::optional<Vec3> CalcluateGroundPos(const Ray& ray) {
    const auto hit = rayCast(ray, 100000, layerBit(layerNamed("Water")));
    return hit ? std::optional(hit->point) : std::nullopt;
}

// With two entries, -1 leads from 0 to 1 and from 1 back to 0. For an empty list it gives 0, which
// the callers reject by the size.
int32_t chooseOrAdvance(int32_t chosen, int32_t present, size_t count) {
    if (chosen != -1) return chosen;
    return size_t(present + 1) < count ? present + 1 : 0;
}

}  // namespace

COMPONENT(CameraMouseZoom)

void CameraMouseZoom::onWake() {
    if (instance) return destroy(this);
    instance = this;
    Init_Position = object()->position();
    Init_Rotate = object()->rotation();
}

void CameraMouseZoom::onFrame() {
    if (isFreezing) return;
    // Spends a share of what is pending, so that the pan eases out. With a damping of 10 and a
    // frame of 0.02 seconds, 5 pending units give a step of 1 and leave 4.
    const Vec3 step = lerp(Vec3(0), DragMovement, DragDamping * Time::smoothFrame());
    DragMovement -= step;
    NewPos = object()->position() + step;
    DragZoom();
    // The y of this Vec2 is the world's z. Height is left to Zoom, which has its own limits.
    const Vec2 place = glm::min(glm::max(Vec2(NewPos.x, NewPos.z), moveableRect.min), moveableRect.max);
    object()->setPosition({place.x, NewPos.y, place.y});
}

void CameraMouseZoom::UpdateInput(const POINTER_INFO& pointer) {
    if (pointer.evt == INPUT_EVENT::PRESS || pointer.evt == INPUT_EVENT::DRAG) DragCamera(pointer);
}

bool CameraMouseZoom::DragCamera(const POINTER_INFO& pointer) {
    const auto point = input().touches().size() > 1 ? std::nullopt : CalcluateGroundPos(pointer.ray);
    if (!point) return false;
    const bool isDrag = pointer.evt == INPUT_EVENT::DRAG;
    // The first drag after a pinch just sets a new anchor. Measured from the old one, the finger
    // that remains would make the camera jump.
    const bool endsPinch = isDrag && std::exchange(pinch_, Pinch::None) != Pinch::None;
    // Leaving out the height keeps the pan level. The camera has to move against the finger for
    // the ground to follow it, hence the minus below.
    const Vec3 dragged = (*point - ClickWorldPos) * Vec3(1, 0, 1);
    if (endsPinch || pointer.evt == INPUT_EVENT::PRESS)
        ClickWorldPos = *point;
    else if (isDrag && ReversAction)
        ClickWorldPos += dragged * 2.f;
    else if (isDrag)
        DragMovement = -dragged;
    return true;
}

bool CameraMouseZoom::DragZoom() {
    if (input().touches().size() < 2) return false;
    TouchZoom();
    return true;
}

void CameraMouseZoom::TouchZoom() {
    constexpr float jumpFrom = 100;  // pixels
    // Needs two touches, which DragZoom has checked.
    const float distance = glm::distance(input().touches()[0].position, input().touches()[1].position);
    // The first frame of a pinch stores the distance, and its Zoom(0) merely brings the height
    // within the limits. The second frame changes nothing but the state, and zooming starts with
    // the third.
    if (pinch_ == Pinch::None) {
        pinch_ = Pinch::Begun;
        StartDist = distance;
        return Zoom(0);
    }
    if (std::exchange(pinch_, Pinch::Zooming) == Pinch::Begun) return;
    const float spread = distance - std::exchange(StartDist, distance);
    // A sudden jump hardly counts: a spread of 50 pixels gives 0.5, but one of 200 gives 0.02.
    Zoom(spread * (std::abs(spread) > jumpFrom ? 0.0001f : 0.01f));
}

void CameraMouseZoom::MouseZoom() {
    if (input().wheel() == 0) return;
    NewPos = object()->position();
    Zoom(input().wheel() * 0.1f);
    object()->setPosition(NewPos);
}

void CameraMouseZoom::Zoom(float value) {
    const Vec3 wanted = NewPos + object()->forward() * value * ZoomOffset;
    // At a limit the height is set to it while x and z stay, so the camera doesn't slide along
    // under the ceiling. If 104 is wanted and MaxHeight is 100, NewPos.y becomes 100 and nothing
    // else changes.
    NewPos.y = std::max(MinHeight, std::min(wanted.y, MaxHeight));
    if (NewPos.y == wanted.y) NewPos = wanted;
}

Vec3 CameraMouseZoom::GetPos() const {
    return CalcluateGroundPos(Ray(object()->position(), object()->forward())).value_or(Vec3(0));
}

int32_t CameraMouseZoom::SwitchCameraEx(int32_t view) {
    view = chooseOrAdvance(view, TransitionIdx, TransitionList.size());
    // The cast turns a negative index into a huge one, so a single comparison rejects both ends.
    if (doTransition || size_t(view) >= TransitionList.size()) return -1;
    const TransitionData& data = TransitionList[size_t(view)];
    const Vec3 position = object()->position(), angles = object()->euler();
    isFreezing = true;
    canZoom = data.canZoom;
    TransitionCamera({position.x, data.targetPos.y, position.z},
                     fromEuler({data.targetRot.x, angles.y, angles.z}), 1);
    return TransitionIdx = view;
}

int32_t CameraMouseZoom::SwitchCameraRotate(int32_t angle) {
    angle = chooseOrAdvance(angle, curAngleIdx, camAngles.size());
    if (doTransition || size_t(angle) >= camAngles.size()) return -1;
    curAngleIdx = angle;
    isFreezing = doTransition = true;
    start(swing(camAngles[size_t(angle)]));
    return TransitionIdx;
}

void CameraMouseZoom::TransitionCamera(Vec3 position, Quat rotation, float duration) {
    doTransition = true;
    // The flight under way ends without EndTransition. If its onFinished is still stored, it is
    // called at the end of the new flight.
    stopAll();
    start(fly(position, rotation, duration));
}

void CameraMouseZoom::MoveCamera(Vec3 position, float duration, float zoomValue, Action<> finished) {
    isFreezing = true;
    onFinished = std::move(finished);
    TransitionCamera(position + object()->forward() * ZoomOffset * zoomValue, object()->rotation(), duration);
}

Routine CameraMouseZoom::fly(Vec3 position, Quat rotation, float duration) {
    const Vec3 from = object()->position();
    const Quat turnedFrom = object()->rotation();
    for (float progress = 0; progress < 1; co_await nextFrame()) {
        // A duration of 0 reaches the goal in the first pass, without a division by zero.
        progress = duration > 0 ? progress + Time::frame() / duration : 1;
        object()->setPosition(lerp(from, position, progress));
        object()->setRotation(slerp(turnedFrom, rotation, progress));
    }
    EndTransition();
}

Routine CameraMouseZoom::swing(float angle) {
    // The negated y of the view direction is the cosine of its angle from straight down. At 40
    // degrees with a goal of 70, the amount is -30. The clamp keeps rounding errors out of acos,
    // which would return NaN beyond 1.
    const float amount = glm::degrees(std::acos(std::clamp(-object()->forward().y, -1.f, 1.f))) - angle;
    const Vec3 pivot = GetPos();
    for (float left = 1; left > 0; co_await nextFrame()) {
        // The last part is cut to what is left, so the parts add up to one second and the turn to
        // the whole amount at any frame rate.
        const float part = std::min(Time::frame(), left);
        object()->rotateAround(pivot, object()->right(), amount * part);
        left -= part;
    }
    EndTransition();
}

void CameraMouseZoom::EndTransition() {
    doTransition = isFreezing = false;
    // The member is emptied before the call, so a callback can start another MoveCamera without
    // losing the action that it stores.
    std::exchange(onFinished, nullptr)();
}

void CameraMouseZoom::Reset_Transform() {
    // A running flight would overwrite the restored position. EndTransition below still calls an
    // action that was waiting for it.
    stopAll();
    object()->setPosition(Init_Position);
    object()->setRotation(Init_Rotate);
    canZoom = true;
    TransitionIdx = curAngleIdx = 0;
    EndTransition();
}

// Restores the values alone; the camera moves there when SetInitPos is called afterwards.
void CameraMouseZoom::MoveRectReset() {
    moveableRect = ResetmoveableRect;
    MaxHeight = ResetMaxHeight;
    InitSetpos = ResetSetPos;
    InitSetrot = ResetSetRot;
}

void CameraMouseZoom::SetInitPos() {
    object()->setLocalPosition(InitSetpos);
    object()->setLocalEuler(InitSetrot);
}

}  // namespace halvard
