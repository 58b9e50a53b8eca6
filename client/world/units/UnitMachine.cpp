// The one door into a unit's states.

#include "client/game/store/NetData.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/states/UnitStateBase.h"
#include "engine/world/Navigation.h"

namespace halvard {

void Unit::Init_FSM() {
    fsm = std::make_shared<UnitMachine>(this);
    addUnitStates(*this, *fsm);
}

void Unit::endStates() {
    // The member is cleared before Release runs, so a ChangeState made during it finds no machine
    // and is refused, and CurrentState() already says End.
    if (const auto machine = std::exchange(fsm, nullptr)) machine->Release();
}

UnitState Unit::CurrentState() const {
    return fsm ? fsm->CurrentState() : UnitState::End;
}

bool Unit::isDead() const {
    return CurrentState() == UnitState::Dying || CurrentState() == UnitState::Dead;
}

bool Unit::TalkUsable() const {
    return InitDone && isActive && alive();
}

bool Unit::Usable() const {
    // A unit without hit point data passes this check, as does an NPC. For others, 0 points make
    // it unusable even before it enters Dying.
    const auto& points = MyUnitInfo->CurrentHpinfo;
    return TalkUsable() && object()->activeInHierarchy() && !isDead() &&
           (isNpc() || !points || points->CurrentHp != 0);
}

// Returns false if the change is refused. Without Coercion a dead unit accepts no other state, and
// a unit in Adnormal accepts only Dying. Asking for the present state is refused as well, even
// with Coercion, except for Idle, which is entered again; for Attack the state is repeated, though
// the result is still false.
bool Unit::ChangeState(UnitState newState, bool Coercion) {
    const auto machine = fsm;  // a state may end the unit's life
    if (!machine || (newState == UnitState::Dying && isNotDying)) return false;
    const bool staysStunned = CurrentState() == UnitState::Adnormal && newState != UnitState::Dying;
    if (newState == CurrentState()) {
        if (newState == UnitState::Attack) repeatState();
        if (newState != UnitState::Idle) return false;  // which still decides on the depth of field
    } else if (!Coercion && (isDead() || staysStunned)) {
        return false;
    }
    if (IsMain)
        CameraManager::instance()->IsDofSchedulerActivated =
            newState == UnitState::Idle && !NetData::instance()->AutoGameMode();
    // Only a forced change gets a dead unit this far. The dissolve of its death is undone here, or
    // it would come back unseen.
    if (isDead() && newState != UnitState::Dying && newState != UnitState::Dead) {
        look.StopDissolve();
        DyingReady = true;
    }
    return machine->LogChangeState(newState);
}

void Unit::repeatState() {
    if (const auto state = fsm ? cast<UnitStateBase>(fsm->Current()) : nullptr) state->Repeat();
}

void Unit::StaticState(bool doStatic) {
    constexpr float farthestGround = 10;
    const auto machine = fsm;
    if (!machine || !object()->activeInHierarchy()) return;
    movement.enableAgent(!doStatic);
    // It may have been placed before there was any ground.
    if (const auto ground = doStatic || isHolything()
                                ? std::nullopt
                                : nearestGround(position(), farthestGround, UnitMovement::walkableAreas))
        object()->setPosition(*ground);
    // A dead unit keeps its state and is not put into Idle, which would bring it back to life.
    if (isDead()) return machine->Enable(true);
    machine->Enable(UnitState::Idle);
    if (!doStatic) return;
    movement.ClearPath();
    animation.PlayAnim(eAnimName::Idle_1);
}

void Unit::InitUnitIdleState() {
    EnterIdleTime = Time::now();
    EnemySearchDelay = 0;
    AutoPlayModeIdleTime = 0;
}

void Unit::Revival() {
    // The change has to be forced, since a dead unit refuses Idle otherwise.
    ChangeState(UnitState::Idle, true);
    animation.PlayAnim(eAnimName::Idle_1, 0);
    effects.SpawnEffect("Effect_Return", LinkPoint::Root, 1);
    if (marks.IsShowNaming()) marks.UpdateUnitName();
    targets.SetTargetUnit(nullptr);
}

}  // namespace halvard
