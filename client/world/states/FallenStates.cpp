/*
 * Lets a unit die and then removes it. Both states share fall, which starts the death animation
 * and sets DyingDelay, and onFrame, which counts that delay down. Entering DyingState raises
 * DyingReady, and the first frame of DeadState takes it down again and falls once more. Players
 * stay lying; other units are deleted when the delay runs out.
 */
#include "client/world/hero/Hero.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/skills/BuffController.h"
#include "client/world/states/States.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/objects/Time.h"

namespace halvard {

void FallenState::fall() {
    constexpr float untilDissolve = 2, untilRemoval = 4;
    Unit& self = unit();
    if (self.isPlayer()) self.targets.ResetTargetInfo(true);
    if (self.IsMain) {
        stopAutoPlay();
        PlayerController::instance()->forgetWalks();
    }
    self.animation.PlayAnim(eAnimName::Die_1);
    self.sounds.PlayDieAudio();
    if (self.isEnemy()) self.look.StartToDisappearWithDissolve(untilDissolve);
    DyingDelay = untilRemoval;
}

void FallenState::onFrame() {
    Unit& self = unit();
    // Out of view it could not fall.
    if (self.animation.CurrentAni() != eAnimName::Die_1) self.animation.PlayAnim(eAnimName::Die_1);
    // A delay that has run out stops here, so the deletion below is asked for once per fall.
    if (self.isPlayer() || DyingDelay <= 0) return;
    DyingDelay -= Time::frame();
    if (DyingDelay > 0) return;
    self.InitDone = false;
    CharacterMgr::instance()->DeleteUnit(self.Suid, false);
}

void DyingState::enter() {
    Unit& self = unit();
    self.DyingReady = true;
    // This reads the unit's attack target, so it must come before fall, which resets the targets
    // of a player.
    releaseMainPlayer();
    self.BeginToDie();
    fall();
    self.marks.OnDisableQuestEffect();
    self.effects.DestroyEffects();
    if (self.IsMain)
        self.targets.AttackerUnits.clear();
    else if (self.buffController)
        self.buffController->AllDestroy();
}

void DyingState::releaseMainPlayer() {
    const auto hero = unit().targets.AttackTargetUnit();
    if (!hero || !hero->IsMain) return;
    hero->targets.removeAttacker(unit().Suid);
    // The main player loses the target only if it was aiming at this very unit.
    if (hero->targets.AttackTargetUnitSuid == unit().Suid) hero->targets.ResetTargetInfo(true);
}

void DeadState::onFrame() {
    Unit& self = unit();
    if (std::exchange(self.DyingReady, false)) {
        if (self.isPlayer() && self.MyUnitInfo->PolymorphTid != 0) self.Polymorph(false);
        fall();
    }
    FallenState::onFrame();
}

}  // namespace halvard
