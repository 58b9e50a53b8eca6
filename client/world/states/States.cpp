#include "client/world/states/States.h"

#include "client/data/SkillLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/services/HUDPanel.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/objects/Time.h"

namespace halvard {

void addUnitStates(Unit& unit, UnitMachine& machine) {
    SceneObject& object = *unit.object();
    machine.AddState(UnitState::Idle, object.add<IdleState>());
    machine.AddState(UnitState::Move, object.add<MoveState>());
    machine.AddState(UnitState::Attack, object.add<AttackState>());
    machine.AddState(UnitState::Skill, object.add<SkillState>());
    machine.AddState(UnitState::MoveToAttack, object.add<MoveToAttackState>());
    machine.AddState(UnitState::MoveToSkill, object.add<MoveToSkillState>());
    machine.AddState(UnitState::Dying, object.add<DyingState>());
    machine.AddState(UnitState::Dead, object.add<DeadState>());
    machine.AddState(UnitState::Adnormal, object.add<AbnormalState>());
    machine.AddState(UnitState::Casting, object.add<CastingState>());
    machine.AddState(UnitState::Wander, object.add<WanderState>());
}

void MoveState::enter() {
    if (unit().IsMain) PlayerController::instance()->ReadyMoveTargetPos = Vec3(0);
    unit().animation.PlayRunMotion();
}

void MoveState::OnExit(Action<> completed) {
    PlainState::OnExit(std::move(completed));
    if (unit().IsMain && unit().isActive) MClient::NextMovePosition(unit(), false);
}

void MoveToAttackState::enter() {
    if (unit().IsMain) {
        const auto target = unit().targets.AttackTargetUnit();
        if (!target) return changeAndReport(unit(), UnitState::Idle);
        if (unit().targets.CheckAttackRange() && !PlayerController::CheckWall(target)) return;
        unit().movement.CalculatePathToTarget();
    }
    unit().animation.PlayRunMotion();
}

void WanderState::enter() {
    unit().animation.PlayAnim(eAnimName::Walk);
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (hero && unit().isEnemy()) hero->targets.removeAttacker(unit().Suid);
}

void WanderState::leave() {
    unit().movement.ClearPath();
}

void CastingState::enter() {
    constexpr uint32_t castingEffect = 303120010;
    unit().movement.ClearPath();
    unit().animation.PlayAnim(eAnimName::Skill_01_Loop);
    if (unit().IsMain) HUDPanel::OnEnableCastingEvent(true);
    unit().effects.Free(EffectObject);
    EffectObject = unit().effects.SpawnEffect(LowDataMgr::GetEffectLowData(castingEffect));
}

void CastingState::leave() {
    unit().animation.PlayAnim(eAnimName::Idle_1);
    if (unit().IsMain) HUDPanel::OnEnableCastingEvent(false);
    unit().effects.Free(std::exchange(EffectObject, nullptr));
}

void AbnormalState::enter() {
    constexpr double longest = 10;
    MaxLimitDelay = Time::now() + longest;
}

void AbnormalState::onFrame() {
    if (unit().animation.CurrentAni() != eAnimName::BattleIdle)
        unit().animation.PlayAnim(eAnimName::BattleIdle);
    if (unit().IsMain && MaxLimitDelay < Time::now()) unit().ChangeState(UnitState::Idle, true);
}

}  // namespace halvard
