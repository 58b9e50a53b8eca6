#pragma once

// All units of the stage. It is built anew after each logout.

#include <optional>

#include "client/base/Singletons.h"
#include "engine/core/Math.h"

namespace halvard {

class CharacterMgr : public Immortal<CharacterMgr> {
public:
    // Makes the main player anew from its record: idle, without a path or a target, and the camera jumps
    // there. False if there is none.
    bool RestoreMainPlayer();
    bool IsMainPlayerDead() const;
    std::optional<Vec3> MainPlayerPosition() const;
    std::optional<Vec3> MainPlayerTargetPosition() const;
    void ResetAutoPlayModeIdleTime();  // of the main player, if there is one
    // Whether they move and act.
    void AllActive(bool active);
    void MainPlayerActive(bool active);
    void ClearAll();  // when the stage is left
    // Makes the units that the server has named since the stage was entered.
    void PrepareNewScene();
};

}  // namespace halvard
