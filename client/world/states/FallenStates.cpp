#include "client/net/NetData.h"
#include "client/net/requests/StageRequests.h"
#include "client/world/skills/BuffController.h"
#include "client/world/states/States.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/core/Time.h"

namespace halvard {

void FallenState::fall() {
    constexpr float untilDissolve = 2, untilRemoval = 4;
    Unit& self = unit();
    if (self.isPlayer()) self.targets.ResetTargetInfo(true);
    if (self.IsMain) {
        MClient::SetAutoPlay(false);
        NetData::instance()->SetAutoGameMode(false);
    }
    self.animation.PlayAnim(eAnimName::Die_1);
    self.sounds.PlayDieAudio();
    if (self.isEnemy()) self.look.StartToDisappearWithDissolve(untilDissolve);
    DyingDelay = untilRemoval;
}

bool FallenState::isTimeToGo() {
    if (DyingDelay <= 0) return false;
    DyingDelay -= Time::frame();
    return DyingDelay <= 0 && !unit().isPlayer();
}

void DyingState::enter() {
    Unit& self = unit();
    self.DyingReady = true;
    releaseMainPlayer();
    self.BeginToDie();
    fall();
    self.marks.OnDisableQuestEffect();
    self.effects.DestroyEffects();
    if (self.IsMain) {
        NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::None);
        self.targets.AttackerUnits.clear();
    } else if (self.buffController) {
        self.buffController->AllDestroy();
    }
}

void DyingState::releaseMainPlayer() {
    const auto hero = unit().targets.AttackTargetUnit();
    if (!hero || !hero->IsMain) return;
    hero->targets.removeAttacker(unit().Suid);
    if (hero->targets.AttackTargetUnitSuid == unit().Suid) hero->targets.ResetTargetInfo(true);
}

void DyingState::onFrame() {
    if (!isTimeToGo()) return;
    unit().InitDone = false;
    CharacterMgr::instance()->DeleteUnit(unit().Suid, false);
}

void DeadState::onFrame() {
    Unit& self = unit();
    if (std::exchange(self.DyingReady, false)) {
        if (self.isPlayer() && self.MyUnitInfo->PolymorphTid != 0) self.Polymorph(false);
        fall();
    }
    if (isTimeToGo())
        CharacterMgr::instance()->DeleteUnit(self.Suid, false);
    else if (DyingDelay > 0 && self.animation.CurrentAni() != eAnimName::Die_1)
        self.animation.PlayAnim(eAnimName::Die_1);
}

}  // namespace halvard
