/*
 * Runs the main character's attack, skill and abnormal states and ends them by clocks set on
 * entry. The attack state counts down to its next blow and now and then asks the server about its
 * target; the other two fall back to Idle once their time limit has passed.
 */
#include "client/world/hero/HeroStates.h"

#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/input/JoyStickPanel.h"
#include "engine/objects/Time.h"
#include "engine/world/Animator.h"

namespace halvard {

void HeroAttackState::enter() {
    Unit& hero = unit();
    m_iCombo = 0;
    Attack();
    NextAttackTime = 0;  // the next frame brings another blow
    // Attack() may already have gone to Idle for weight or reach, and the rest is only right for a
    // fight that goes on.
    if (hero.CurrentState() != UnitState::Attack) return;
    hero.movement.ClearPath();
    MClient::NextMovePosition(hero.position(), hero.position());
    ServerTargetUsableCheckDelay = Time::now() + 1.5;
    if (!hero.targets.TargetUnit()) giveUpTarget(hero);
}

void HeroAttackState::keepFighting() {
    Unit& hero = unit();
    if (!hero.targets.IsTargetUnit()) return giveUpTarget(hero);
    NextAttackTime -= Time::frame();
    Attack();
    // First asked 1.5 seconds after entry, then at most every 3 seconds.
    if (Time::now() < ServerTargetUsableCheckDelay || !hero.targets.IsAttackTargetUnit()) return;
    ServerTargetUsableCheckDelay = Time::now() + 3;
    MClient::CheckAttackTarget(hero.targets.TargetUnitSuid, UnitState::Attack);
}

void HeroAttackState::Attack() {
    constexpr float blowASecond = 2000;  // as an attack speed
    if (NextAttackTime > 0) return;
    Unit& hero = unit();
    turnTo(hero.targets.TargetUnit());
    const bool isTooHeavy = !PlayerController::instance()->IsWeightAttackAble();
    if (isTooHeavy) hero.targets.SetAttackTargetUnit(nullptr);  // or it would attack again at once
    if (isTooHeavy || !hero.targets.CheckAttackRange()) return changeAndReport(hero, UnitState::Idle);
    const float speed = hero.MyUnitInfo->AttackSpeed;
    // An attack speed of 1000 gives 2000 / 1000 = 2 seconds between blows; a speed of zero gives 1
    // second and no division by zero.
    NextAttackTime = speed > 0 ? blowASecond / speed : 1;
    playBlow();
}

uint32_t HeroAttackState::GetCombo() {
    // Hands out the old count and stores the next: with a MaxCombo of 3 the blows get 0, 1, 2, 0.
    return std::exchange(m_iCombo, m_iCombo + 1 < unit().MaxCombo ? m_iCombo + 1 : 0);
}

void HeroSkillState::enter() {
    constexpr double longest = 3;
    ExitLimitTime = Time::now() + longest;
    SkillState::enter();
}

void HeroSkillState::onFrame() {
    Unit& hero = unit();
    const auto& animator = hero.body.UnitAnimator();
    if (!animator) return;
    if (ExitLimitTime < Time::now()) {
        hero.ChangeState(UnitState::Idle);
    } else if (JoyStickPanel::JoystickActive) {
        const AnimatorState playing = animator->state();
        // The name test keeps the time of another clip from counting as the end of this one.
        if (playing.is(hero.animation.CurrentAniName()) && playing.normalizedTime() >= 1.2f)
            changeAndReport(hero, UnitState::Move);
    }
}

void HeroAbnormalState::enter() {
    constexpr double longest = 10;
    MaxLimitDelay = Time::now() + longest;
}

void HeroAbnormalState::onFrame() {
    AbnormalState::onFrame();
    if (MaxLimitDelay < Time::now()) unit().ChangeState(UnitState::Idle, true);
}

}  // namespace halvard
