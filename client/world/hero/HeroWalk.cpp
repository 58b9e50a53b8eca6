/*
 * Moves the main character along its path frame by frame and keeps the server informed of its
 * place. update() follows the attack target, takes a step or stands, and changes the state when a
 * walk is over or the target can be struck. The move states at the top prepare such walks and
 * report the place where one ends. Reports go through MClient::NextMovePosition, spaced out by
 * report().
 */
#include "client/world/hero/HeroWalk.h"

#include <glm/geometric.hpp>

#include "client/base/EventListner.h"
#include "client/game/store/StageStore.h"
#include "client/world/effects/EffectMgr.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/HeroStates.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/input/JoyStickPanel.h"
#include "client/world/units/UnitEvents.h"

namespace halvard {

void HeroMoveState::enter() {
    // Drops the place kept for later, or PlayerController::resumeOrders() could send the character
    // back there after this newer walk.
    PlayerController::instance()->ReadyMoveTargetPos = Vec3(0);
    MoveState::enter();
}

void HeroMoveState::OnExit(Action<> completed) {
    MoveState::OnExit(std::move(completed));
    if (unit().isActive) MClient::NextMovePosition(unit(), false);
}

void HeroMoveToAttackState::enter() {
    Unit& hero = unit();
    const auto target = hero.targets.AttackTargetUnit();
    if (!target) return changeAndReport(hero, UnitState::Idle);
    // Already able to strike, so no path is needed: the next update() finds the same through
    // followAttackTarget() and begins the attack.
    if (hero.targets.CheckAttackRange() && !PlayerController::CheckWall(target)) return;
    hero.heroWalk.CalculatePathToTarget();
    MoveToAttackState::enter();
}

void HeroWalk::update() {
    if (Time::now() >= nextSample_) {
        nextSample_ = Time::now() + 0.5;
        CurrentPos = hero_.position();
    }
    MainPlayerAttackCheckUpdate();
    const UnitState state = hero_.CurrentState();
    // Without a running term, the first report after the fight or skill comes a full term later.
    if (state == UnitState::Attack || state == UnitState::Skill) return NextMoveTerm.reset();

    // The target is followed before the step, so that the step uses the new path; on arrival no
    // step is taken at all.
    const bool hasArrived = state == UnitState::MoveToAttack && followAttackTarget();
    if (!hasArrived && hero_.movement.walk()) {
        if (!hero_.movement.CheckPathAvailable()) EffectMgr::instance()->FreeMapTouchEffect();
        return report();
    }
    stand();
    if (hasArrived) {
        hero_.movement.ClearPath();
        // RequestAttack() sends only in MoveToAttack, so it has to come before the change of
        // state.
        PlayerController::instance()->RequestAttack();
        hero_.ChangeState(UnitState::Attack);
    } else if ((state == UnitState::Move && !JoyStickPanel::JoystickActive) ||
               (state == UnitState::MoveToAttack && !hero_.targets.IsAttackTargetUnit())) {
        changeAndReport(hero_, UnitState::Idle);
    }
    if (!CheckServerPos()) report();
}

// Once a second: has the target stepped behind a wall?
void HeroWalk::MainPlayerAttackCheckUpdate() {
    if (Time::now() < nextWallCheck_) return;
    nextWallCheck_ = Time::now() + 1;
    // Back in MoveToAttack, a wall in between makes enter() look for a path although the target is
    // in range.
    if (hero_.CurrentState() == UnitState::Attack && hero_.targets.CheckAttackRange() &&
        !hero_.movement.CheckLastCorner() && PlayerController::CheckWall(hero_.targets.GetTargetUnit()))
        changeAndReport(hero_, UnitState::MoveToAttack);
}

// True when it can strike.
bool HeroWalk::followAttackTarget() {
    constexpr float sqrDrift = 0.15f;
    const auto target = hero_.targets.AttackTargetUnit();
    if (!target || !target->Usable()) return false;
    const bool isInRange = hero_.targets.CheckAttackRange();
    const Vec3 drift = target->position() - AttackTargetUnitPrevPos;
    // The drift is squared: 0.3 units give 0.09 and keep the path, 0.4 give 0.16 and renew it. The
    // old position is stored only on renewal, so that many small steps add up.
    if (glm::dot(drift, drift) > sqrDrift || (!isInRange && !hero_.movement.CheckPathAvailable())) {
        CalculatePathToTarget();
        AttackTargetUnitPrevPos = target->position();
    }
    return isInRange && (hero_.movement.CheckLastCorner() || !PlayerController::CheckWall(target));
}

bool HeroWalk::CalculatePathToTarget() {
    constexpr float mostLag = 5;
    const auto target = hero_.targets.AttackTargetUnit();
    if (!target) return false;
    const Vec3 shown = target->position(), real = target->serverPosition();
    // A target shown more than 5 units from its place on the server is sought at the server's
    // place.
    return hero_.movement.CalculatePath(glm::distance(shown, real) <= mostLag ? shown : real);
}

void HeroWalk::stand() {
    constexpr float turnSpeed = 10;
    if (!JoyStickPanel::KeysActive) return hero_.movement.stand();
    hero_.movement.LookAtDirection(JoystickLook, turnSpeed);
    hero_.animation.PlayRunMotion();
}

void HeroWalk::report() {
    constexpr float NEXT_MOVE_TERM = 0.2f;
    // With frames of 0.06 seconds the term runs 0.14, 0.08, 0.02, -0.04, so the fourth call
    // reports.
    NextMoveTerm = NextMoveTerm.value_or(NEXT_MOVE_TERM) - Time::frame();
    if (*NextMoveTerm > 0) return;
    NextMoveTerm = NEXT_MOVE_TERM;
    MClient::NextMovePosition(hero_, hero_.movement.CheckPathAvailable());
}

bool HeroWalk::CheckServerPos() const {
    const float off = glm::distance(hero_.position(), hero_.serverPosition());
    // A gap of 0.4 still passes at speed 10 and a frame of 0.05 seconds, as one frame's walk is
    // then 0.5.
    return off < 0.3f || off <= hero_.movement.GetMovementSpeed() * Time::smoothFrame();
}

void HeroWalk::SetJoystickMove(bool Active) {
    if (hero_.Usable() && hero_.CurrentState() != UnitState::Skill)
        MClient::SetJoystickMoveTarget(Active, JoystickLook);
}

void HeroWalk::CallMainPlayerMoveUpdate() {
    const auto stage = StageStore::instance();
    // A range of zero would divide by zero below.
    if (!(stage->PacketRange > 0)) return;
    const Vec3 here = hero_.position();
    // With a start of 3 and a range of 10, x = 25 lies in cell trunc(3 + 2.5) = 5.
    const Vec2 cell{std::trunc(stage->StageRealStartX + here.x / stage->PacketRange),
                    std::trunc(stage->StageRealStartZ + here.z / stage->PacketRange)};
    if (std::exchange(cell_, cell) == cell) return;
    CurrentPos = here;
    fire(MainPlayerMoveUpdate);
}

}  // namespace halvard
