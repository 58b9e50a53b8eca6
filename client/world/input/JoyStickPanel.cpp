/*
 * Turns the finger on the stick into move orders for the main character. A press puts the base
 * under the finger and holds back the camera's updates; onFrame then follows that finger, draws
 * the knob and picks between a new direction (LookUpdate) and more of the same (walkOn). Both get
 * the direction from aim() and accept only straight ways on the ground. Letting go, or disabling
 * the panel, resets the shared static state and stops the character.
 */
#include "client/world/input/JoyStickPanel.h"

#include <glm/geometric.hpp>

#include "client/base/EventListner.h"
#include "client/game/store/NetData.h"
#include "client/world/WorldEvents.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/input/InGameInputMgr.h"
#include "client/world/units/Unit.h"
#include "engine/input/Input.h"
#include "engine/objects/Time.h"
#include "engine/ui/DefaultTemplate.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Navigation.h"

namespace halvard {
namespace {

// The stick never leads round corners.
bool findStraightWay(UnitMovement& movement, Vec3 target) {
    // Two points are start and end; a third would be a corner. A bent path is cleared so that the
    // character does not follow it.
    if (movement.CalculatePath(target) && movement.movePath().size() <= 2) return true;
    movement.ClearPath();
    return false;
}

Vec3 ontoGround(Vec3 point, float range) {
    return nearestGround(point, range, UnitMovement::walkableAreas).value_or(point);
}

}  // namespace

SCREEN(JoyStickPanel, "HUD/JoyStickPanel")

void JoyStickPanel::onWake() {
    onPress(Pivot,
            bind(this, [this](const Ref<SceneObject>&, bool isPressed) { OnJoystickPress(isPressed); }));
    onClick(Pivot, bind<&JoyStickPanel::tapBeside>(this), 0);
    onEvent<&JoyStickPanel::onCameraTurned>(this, CameraRotationUpdate);
}

void JoyStickPanel::onDisable() {
    // A panel disabled under the finger lets go by itself, or JoystickActive would stay true and
    // the camera's updates would stay off.
    if (isHeld_) release();
}

// A second finger on it neither takes it over nor lets it go.
void JoyStickPanel::OnJoystickPress(bool isPressed) {
    if (isPressed && !isHeld_ && running()) hold();
    if (!isPressed && isHeld_ && currentTouch().finger == finger_) release();
}

void JoyStickPanel::hold() {
    isHeld_ = JoystickActive = true;
    CameraManager::CameraUpdateActive = false;
    finger_ = currentTouch().finger;
    lastEventPosition = currentTouch().position;
    if (!MainPlayer) return;
    EffectMgr::instance()->FreeMapTouchEffect();
    NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::None);
    MainPlayer->NpcFunctionDelete();
    // With the base under the finger the stick starts at zero, wherever the press was.
    Center->setLocalPosition(Vec3(screenToLocal(*Center->parent(), lastEventPosition), 0));
}

void JoyStickPanel::release() {
    isHeld_ = JoystickActive = false;
    CameraManager::CameraUpdateActive = true;
    // Zero makes the next push give a new direction. Outside the dead zone one axis exceeds 5, so
    // the squared move is over 25 and passes the limit of 20.
    PrevJoystickPos = Vec2(0);
    for (const auto& part : {Center, StickObject})
        if (part) part->setLocalPosition(Vec3(0));
    if (const auto controller = PlayerController::instance()) controller->ReadyMoveTargetPos = Vec3(0);
    if (!MainPlayer) return;
    // The character's own position as target, together with an empty path, stops him where he is.
    MainPlayer->movement.TargetPos = MainPlayer->object()->position();
    MainPlayer->movement.ClearPath();
}

// The corners around the resting base are ground like any other.
void JoyStickPanel::tapBeside() {
    // Measured from Pivot, as the base moves about. Taps inside the circle are not passed on to
    // the world.
    if (glm::length(screenToLocal(*Pivot, currentTouch().position)) > radius()) tapWorld();
}

float JoyStickPanel::radius() const {
    return float(spr_JoystickBG->width()) / 2;
}

void JoyStickPanel::onFrame() {
    constexpr float deadZone = 5, leastMoveSquared = 20;  // pixels
    if (!isHeld_) return;
    // If the finger is not among the touches, its last position goes on counting.
    for (const Touch& touch : input().touches())
        if (touch.id == finger_) lastEventPosition = touch.position;

    Vec2 stick = screenToLocal(*Center, lastEventPosition);
    // Only the length is cut: with a radius of 60, (80, 60) becomes (48, 36).
    if (glm::length(stick) > radius()) stick = glm::normalize(stick) * radius();
    StickObject->setLocalPosition(Vec3(stick, 0));
    if ((std::abs(stick.x) <= deadZone && std::abs(stick.y) <= deadZone) || !MainPlayer ||
        MainPlayer->ReadyActive || !mainCamera())
        return;

    const Vec2 moved = stick - PrevJoystickPos;
    // A turned camera gives the same stick another direction in the world, so it counts as a move.
    // A change of (4, 1) has the square 17 and walks on; (4, 2) reaches 20 and starts anew.
    // PrevJoystickPos stays put on small changes, so a slow drift adds up.
    if (!std::exchange(isCameraTurned_, false) && glm::dot(moved, moved) < leastMoveSquared)
        return walkOn(stick);
    PrevJoystickPos = stick;
    LookUpdate();
}

// The direction on the ground, to which the character turns; zero if there is none.
Vec3 JoyStickPanel::aim(Vec2 stick) {
    const auto camera = CameraManager::instance()->MainCamera();
    if (!camera || !MainPlayer) return Vec3(0);
    // Up on the stick follows the camera's own up axis, whose level part points ahead when the
    // camera looks down.
    const Vec3 look = camera->object()->directionToWorld(Vec3(stick, 0)) * Vec3(1, 0, 1);
    // A zero vector has no direction and is not normalized, which would give NaN.
    return MainPlayer->heroWalk.JoystickLook = nearlyEqual(look, Vec3(0)) ? Vec3(0) : glm::normalize(look);
}

// A new direction: a long stride, or a short step at once where that is not straight.
void JoyStickPanel::LookUpdate() {
    constexpr float stride = 4;
    const Vec3 look = aim(PrevJoystickPos);
    if (look == Vec3(0)) return;
    const Vec3 target = MainPlayer->object()->position() + look * stride;
    if (!findStraightWay(MainPlayer->movement, ontoGround(target, stride))) {
        // The pause is lifted so that walkOn can try the short step in this same frame.
        nextStep_ = 0;
        return walkOn(PrevJoystickPos);
    }
    ResetTargetSetting();
    MClient::SetMoveTarget(target, false);
}

// The same direction: short steps whenever the character has nearly arrived, or stands before a wall.
void JoyStickPanel::walkOn(Vec2 stick) {
    constexpr float nearlyThere = 2, step = 1.5f, shortestStep = 0.2f;
    constexpr double pause = 0.1;  // seconds
    UnitMovement& movement = MainPlayer->movement;
    const Vec3 here = MainPlayer->object()->position();
    // A stride of 4 is renewed once 2 or less is left. A step of 1.5 is within that from the
    // start, so the pause alone spaces such steps, at most ten a second.
    const bool isUnderWay =
        movement.CheckPathAvailable() && glm::distance(movement.TargetPos, here) > nearlyThere;
    if (isUnderWay || Time::now() < nextStep_) return;
    // Set before the attempt, so failed attempts wait as well.
    nextStep_ = Time::now() + pause;
    const Vec3 target = ontoGround(here + aim(stick) * step, 1);
    // Ground that lies hardly away from the character means a wall ahead.
    if (glm::distance(target, here) <= shortestStep) return movement.ClearPath();
    if (!findStraightWay(movement, target)) return;
    ResetTargetSetting();
    // findStraightWay has already laid the path; if the order does not begin, it is taken away
    // again.
    if (MClient::SetMoveTarget(target, false) != WalkOrder::Begun) movement.ClearPath();
}

}  // namespace halvard
