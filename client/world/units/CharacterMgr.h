#pragma once

// All units of the stage. It is built anew after each logout.

#include "client/base/Singletons.h"

namespace halvard {

class Unit;
enum class UnitState;
struct UnitInfo;

class CharacterMgr : public Immortal<CharacterMgr> {
public:
    Ref<Unit> MainPlayer;
    Rec<UnitInfo> MainPlayerUnitInfo;
    Ref<Unit> GetUnit(uint64_t suid);
    void DeleteUnit(uint32_t suid, bool DyingStatePass);  // true spares one that is dying

    // These do nothing without a main player.
    bool IsMainPlayerCasting() const;
    bool IsMainPlayerCastingQuestTeleport() const;
    void MainPlayerCancelCasting();
    void MainPlayerChangeState(UnitState state);

    // Makes the main player anew from its record: idle, without a path or a target, and the camera jumps
    // there. False if there is none.
    bool RestoreMainPlayer();
    bool IsMainPlayerDead() const;
    void ResetAutoPlayModeIdleTime();  // of the main player, if there is one
    // Whether they move and act.
    void AllActive(bool active);
    void MainPlayerActive(bool active);
    // The main player lets go of a holy thing that it may no longer attack.
    void RefreshHolythingAttackTarget();
    void ClearAll();  // when the stage is left
    // Makes the units that the server has named since the stage was entered.
    void PrepareNewScene();
    void OnLodingComplete();
};

}  // namespace halvard
