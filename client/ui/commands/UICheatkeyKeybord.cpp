/*
 * Turns held keys into joystick movement of the main character, once in every late frame while the
 * component is enabled. The keys become a direction on the ground as the camera sees it, and
 * steer() hands that to the hero's walk. Disabling the component steers by zero, so the hero does
 * not keep walking.
 */
#include "client/ui/commands/UICheatkeyKeybord.h"

#include <glm/geometric.hpp>

#include "client/widgets/frame/UIMgr.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/input/JoyStickPanel.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/input/Input.h"
#include "engine/ui/Controls.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/Camera.h"

namespace halvard {
namespace {

bool isTyping() {
    const auto selected = selectedObject();
    const auto field = selected ? selected->get<InputField>() : nullptr;
    return field && field->running();
}

// Ahead is away from the camera.
Vec3 onTheGround(Vec2 keys) {
    const auto cameras = CameraManager::instance();
    const auto camera = cameras ? cameras->MainCamera() : nullptr;
    if (!camera || keys == Vec2(0)) return Vec3(0);
    // Flattens an axis of the camera and restores its length to 1. For a camera tilted 45 degrees
    // down, the up axis (0, 0.71, 0.71) becomes (0, 0, 1), which is ahead.
    const auto axis = [&](Vec3 own) {
        return glm::normalize(camera->object()->directionToWorld(own) * Vec3(1, 0, 1));
    };
    return keys.x * axis({1, 0, 0}) + keys.y * axis({0, 1, 0});
}

void steer(Vec3 keys) {
    // Set before the hero is looked up, so that the flag is also cleared when there is none.
    const bool isHeld = JoyStickPanel::KeysActive = keys != Vec3(0);
    const auto units = CharacterMgr::instance();  // none when the client quits
    const auto hero = units ? units->MainPlayer : nullptr;
    if (!hero) return;
    // Held keys take over from a path under way; without keys the path stays.
    if (isHeld) hero->movement.ClearPath();
    hero->heroWalk.JoystickLook = isHeld ? glm::normalize(keys) : keys;
    hero->heroWalk.SetJoystickMove(isHeld);
}

}  // namespace

COMPONENT(UICheatkeyKeybord)

bool UICheatkeyKeybord::isOn() {
    const auto keyboard = findOne<UICheatkeyKeybord>();
    return keyboard && keyboard->enabled();
}

void UICheatkeyKeybord::turn(bool on) {
    UIMgr::Root()->object()->getOrAdd<UICheatkeyKeybord>()->setEnabled(on);
}

void UICheatkeyKeybord::onLateFrame() {
    const auto way = [](Key ahead, Key back) {
        return float(input().held(ahead)) - float(input().held(back));
    };
    // While a text field is in use, the letters belong to it and the hero stands still.
    steer(isTyping() ? Vec3(0) : onTheGround({way(Key::D, Key::A), way(Key::W, Key::S)}));
}

void UICheatkeyKeybord::onDisable() {
    steer(Vec3(0));
}

}  // namespace halvard
