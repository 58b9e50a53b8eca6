#pragma once

// A teleport within the stage. For about four seconds the HUD and the joystick are out of sight and taps are
// locked; the unit is out of play until the server has answered that it has arrived. It is done in
// client/ui/stage/.

#include <cstdint>

#include "engine/core/Math.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"

namespace halvard {

class SceneObject;
class Unit;

class UnitTeleport {
public:
    explicit UnitTeleport(Unit& unit) : unit_(unit) {}

    // In place of one that runs. The point, if not 0, may turn the camera.
    void TeleportReady(uint32_t TeleportPointTid, Vec3 TargetPos);
    void abandon();  // gives the player everything back, wherever the unit is

    // For a change of stage, too.
    static void StartToTeleport();  // the effect over the whole screen
    static void TeleportCameraFadeIn();
    static void TeleportCameraFadeOut();
    static void turnCameraTo(uint32_t TeleportPointTid);

private:
    Routine TeleportReadyUpdate(uint32_t TeleportPointTid, Vec3 TargetPos);
    void leavePlay(Vec3 TargetPos);
    void hideControls();
    void showControls();
    void endLoading();
    void endFilm();
    void arrive();

    Unit& unit_;
    RoutineHandle mTeleportAsync;
    uint64_t serial_ = 0;  // of the latest one
    bool isRunning_ = false, isLoading_ = false, showsFilm_ = false, hidesControls_ = false;
    Ref<SceneObject> joystick_;
    Vec3 joystickPlace_{0};
};

// The main character does not fight by itself in a village.
void endAutoPlayInVillage();

}  // namespace halvard
