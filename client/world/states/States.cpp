/*
 * Gives a unit's machine its states and carries out the plainer ones: standing, running,
 * strolling, casting and the abnormal state. The states are components of the unit's object, and
 * the main character gets its own variant where one is named. Each acts on movement, animation and
 * effects through its unit, and casting undoes in leave() what it began in enter().
 */
#include "client/world/states/States.h"

#include "client/data/SkillLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/services/HUDPanel.h"
#include "client/world/hero/HeroStates.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {

// IsMain picks the class once, at this call, so it must be set before the states are added. With
// one argument OfHero is State, and both kinds of unit get the same class.
template <class State, class OfHero = State>
static void addState(Unit& unit, UnitMachine& machine, UnitState state) {
    SceneObject& object = *unit.object();
    machine.AddState(state, unit.IsMain ? object.add<OfHero>() : object.add<State>());
}

void addUnitStates(Unit& unit, UnitMachine& machine) {
    addState<IdleState, HeroIdleState>(unit, machine, UnitState::Idle);
    addState<MoveState, HeroMoveState>(unit, machine, UnitState::Move);
    addState<AttackState, HeroAttackState>(unit, machine, UnitState::Attack);
    addState<SkillState, HeroSkillState>(unit, machine, UnitState::Skill);
    addState<MoveToAttackState, HeroMoveToAttackState>(unit, machine, UnitState::MoveToAttack);
    addState<MoveToSkillState>(unit, machine, UnitState::MoveToSkill);
    addState<DyingState>(unit, machine, UnitState::Dying);
    addState<DeadState>(unit, machine, UnitState::Dead);
    addState<AbnormalState, HeroAbnormalState>(unit, machine, UnitState::Adnormal);
    addState<CastingState>(unit, machine, UnitState::Casting);
    addState<WanderState>(unit, machine, UnitState::Wander);
}

void PlainState::turnTo(const Ref<Unit>& target) const {
    constexpr float turnSpeed = 20;
    if (target) unit().movement.LookAtPosition(target->position(), turnSpeed);
}

void IdleState::enter() {
    unit().movement.ClearPath();
    unit().InitUnitIdleState();
    // While CheckAttackAnimation() holds, what plays is left alone.
    if (!unit().animation.CheckAttackAnimation()) unit().animation.PlayAnim(eAnimName::BattleIdle);
}

void IdleState::onFrame() {
    unit().animation.CheckPlayingIfNotPlayDefaultState(0.1f);
}

void MoveState::enter() {
    unit().animation.PlayRunMotion();
}

void WanderState::enter() {
    unit().animation.PlayAnim(eAnimName::Walk);
    const auto hero = CharacterMgr::instance()->MainPlayer;
    // A monster that strolls is no longer one of the main character's attackers.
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
    // Repeat() comes here without leave(), so the effect of the cast before is freed before its
    // handle is overwritten.
    unit().effects.Free(EffectObject);
    EffectObject = unit().effects.SpawnEffect(LowDataMgr::GetEffectLowData(castingEffect));
}

void CastingState::leave() {
    unit().animation.PlayAnim(eAnimName::Idle_1);
    if (unit().IsMain) HUDPanel::OnEnableCastingEvent(false);
    unit().effects.Free(std::exchange(EffectObject, nullptr));
}

void AbnormalState::onFrame() {
    // Asks for the clip only when another one is current, not in each frame.
    if (unit().animation.CurrentAni() != eAnimName::BattleIdle)
        unit().animation.PlayAnim(eAnimName::BattleIdle);
}

}  // namespace halvard
