
/*
 * Keeps the player's fight in step with the server. Accepted targets lead to an attack request,
 * and its confirmation starts the attack; refusals give up the target, and answers about distance
 * correct positions. Since answers arrive late, handlers compare the unit they name with the
 * current target and hold back while the hero is in a skill, stunned or on an ordered walk. A
 * periodic check repairs states, targets and places that have drifted apart. Skill results and
 * automatic play are handled here too.
 */
#include "client/base/EventListner.h"
#include "client/game/connection/Handler.h"
#include "client/game/events/CombatEvents.h"
#include "client/game/store/NetData.h"
#include "client/game/store/SkillStore.h"
#include "client/handlers/UnitPlaces.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/movement.h"
#include "client/net/protocol/party.h"
#include "client/net/protocol/skills.h"
#include "client/services/Toasts.h"
#include "client/ui/quickslot/UIQuickSlotMgr.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/PlayerController.h"
#include "client/world/hero/TargetSearch.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

// Compares squares to spare a root: with a tolerance of 3 the unit moves only if the squared
// distance exceeds 9. A tolerance of 0 corrects every difference. An unusable position leaves the
// unit where it is.
void putBackIfOff(Unit& unit, const Rec<PositionInfo>& position, float tolerance) {
    const auto place = sanePlace(position);
    if (place && sqrDistance(unit.position(), *place) > tolerance * tolerance)
        unit.movement.SetUpdatePos(*place);
}

// The server sees the two too far apart for a blow.
void takeOverPositions(Unit& hero, const auto& reply, float tolerance) {
    const auto target = usableUnit(reply.TargetSuid);
    // Positions matter only for the target he still has; if it is gone or has changed, the target
    // is given up.
    if (!target || target->Suid != hero.targets.TargetUnitSuid) return giveUpTarget(hero);
    // Other players are left alone here; a monster is put exactly where the server has it.
    if (!target->isPlayer()) putBackIfOff(*target, reply.TargetPos, 0);
    putBackIfOff(hero, reply.MyPos, tolerance);
    changeAndReport(hero, UnitState::Idle);
}

// A living unit goes through its dying state, and anything else is deleted. sparesDying is handed
// on to the deletion.
void letDie(uint32_t suid, bool sparesDying) {
    if (const auto unit = liveUnit(suid))
        unit->ChangeState(UnitState::Dying);
    else
        CharacterMgr::instance()->DeleteUnit(suid, sparesDying);
}

// The answers about fights, for they would end what it is doing.
bool ignoresAnswers(const Unit& hero) {
    return isInSkillOrStun(hero) || PlayerController::instance()->isOnOrderedWalk();
}

}  // namespace

HANDLER(OnSetTargetTest, ResSetTargetTest) {
    enum { Accepted = 0, AcceptedToo = -10, TargetIsDead = -99 };
    const auto hero = CharacterMgr::instance()->MainPlayer;
    const uint32_t suid = message->TargetSuid;
    if (!hero) return;
    if (message->ResultCode == TargetIsDead) {
        letDie(suid, false);
        if (suid != hero->targets.AttackTargetUnitSuid) return;  // he has turned to another one since
        // The target is cleared even during a skill or stun; only the change to Idle is held back.
        hero->targets.SetAttackTargetUnit(nullptr);
        if (!ignoresAnswers(*hero)) changeAndReport(*hero, UnitState::Idle);
        return;
    }
    if (suid == 0 || (message->ResultCode != Accepted && message->ResultCode != AcceptedToo)) return;
    // Compares the selected target, whereas the dead case above compares the attacked one.
    if (suid != hero->targets.TargetUnitSuid)
        return logMessage(">>>>>>>>>>>>>>>>>>> OnSetTargetTest Change Target Suid");
    if (ignoresAnswers(*hero)) return;
    // In range and with no wall between, the attack is requested, and OnAttackTarget starts it on
    // the answer. Otherwise he walks closer first.
    if (hero->targets.CheckAttackRange() && !PlayerController::CheckWall(liveUnit(suid)))
        MClient::RequestAttackTarget(suid);
    else
        changeAndReport(*hero, UnitState::MoveToAttack);
}

HANDLER(OnAttackTarget, ResAttackTarget) {
    enum { Confirmed = 0, Refused = -2, RefusedToo = -3, TooFar = -4 };
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero || ignoresAnswers(*hero)) return;
    // It may have given up that attack in the meantime, for a casting perhaps. A refusal need not name it.
    const uint32_t fought = hero->targets.AttackTargetUnitSuid, named = message->TargetSuid;
    // A refusal of -2 with target 0 is accepted as meant for the current attack, but a
    // confirmation with target 0 is not.
    const bool namesNobody = named == 0 && message->ResultCode != Confirmed;
    if (fought == 0 || (named != fought && !namesNobody)) return;
    switch (message->ResultCode) {
        case Confirmed:
            return changeAndReport(*hero, UnitState::Attack, message->TargetSuid);
        case Refused:
        case RefusedToo:
            return giveUpTarget(*hero);
        case TooFar:
            // Allows the hero 3 units of difference, where the answer to a state change allows 1.
            return takeOverPositions(*hero, *message, 3);
    }
}

HANDLER(OnChangeState, ResChangeState) {
    enum { Refused = -10, RefusedToo = -11, TooFar = -12 };
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero) return;
    if (message->ResultCode == Refused || message->ResultCode == RefusedToo) giveUpTarget(*hero);
    if (message->ResultCode == TooFar) takeOverPositions(*hero, *message, 1);
}

HANDLER(OnCheckAttackTarget, ResCheckAttackTarget) {
    enum { InStep = 0, TargetIsDead = -1, StopAttacking = -3 };
    constexpr float tolerance = 4;
    const auto hero = usableHero();
    if (!hero) return;
    const int32_t result = message->ResultCode;
    const uint32_t serversTarget = message->CurrentServerAttackTargetSuid;
    const auto asked = uint32_t(message->ClientTargetSuid);
    const auto serversState = UnitState(*message->CurrentServerState);
    if (serversState == UnitState::Dying || serversState == UnitState::Dead) {
        hero->ChangeState(UnitState::Dying);  // the news of it was lost with the line
        return;
    }

    if (hero->CurrentState() == serversState) {
        const bool hasTurnedAway =
            hero->targets.TargetUnitSuid != asked || PlayerController::instance()->isOnOrderedWalk();
        // Having turned away counts as agreement, because the answer concerns an old target.
        // Otherwise, with result 0, asked 7 and server's target 9, the target is given up.
        // StopAttacking is left to the branch below.
        const bool agrees = hasTurnedAway || (result == InStep && asked == serversTarget);
        if (!agrees && result != StopAttacking) giveUpTarget(*hero);
    } else if (hero->CurrentState() == UnitState::Attack && serversState != UnitState::Skill) {
        changeAndReport(*hero, UnitState::Idle);
    }
    // Both returns skip the position corrections that follow.
    if (result == TargetIsDead) return letDie(asked, true);
    if (result == StopAttacking) return changeAndReport(*hero, UnitState::Idle);
    // Uses the server's target, not the one asked about, since the position sent belongs to it.
    if (const auto target = liveUnit(serversTarget); target && !target->isPlayer())
        putBackIfOff(*target, message->TargetPositionInfo, tolerance);
    putBackIfOff(*hero, message->ClientPositionInfo, tolerance);
}

HANDLER(OnResponseCheckValidUnit, ResCheckValidUnit) {
    for (uint32_t suid : message->NotUnitSuid) CharacterMgr::instance()->DeleteUnit(suid, true);
}

HANDLER(OnUseSkill, ResUseSkill) {
    constexpr double pause = 1;
    constexpr auto notReady = uint32_t(eUseSkillError::eUseSkillError_CoolTime);
    constexpr uint32_t textOfError[] = {0, 19000010, 19000487, 19000503, 19000016, 19000029,
                                        0, 0,        19000504, 0,        19000456};
    const uint32_t error = message->SkillErrorCode;
    auto& use = PlayerController::instance()->skillUses[message->SkillTid];
    // A held slot is used automatically, too, but the player wants to know.
    const bool isTold =
        !use.automaticSlot || use.automaticSlot == UIQuickSlotMgr::instance()->PressSlotIndex();
    if (error == 0) {
        SkillStore::instance()->SkillUseReadyInfos = message->listAddSkillUseReadyInfo;
        fire(AddReadyUseSkillSlot);
    } else if (!isTold) {
        // A skill still cooling down needs no pause. Other errors hold back automatic use for a
        // second, so it is not retried at once.
        if (error != notReady) use.pauseEnd = Time::now() + pause;
    } else if (error < std::size(textOfError) && textOfError[error] != 0) {
        refuseWith(textOfError[error]);
    }
}

HANDLER(OnSetAutoPlay, ResSetAutoPlay) {
    const auto net = NetData::instance();
    // To set it again would move the centre.
    if (net->AutoGameMode() != message->AutoActive) net->SetAutoGameMode(message->AutoActive);
    // Fired even if the mode was already right, so listeners learn that an answer came.
    fire(AutoGameModeUpdate);
}

HANDLER(OnSetTarget, ResSetTarget) {}
HANDLER(OnMonsterPositionError, ResErrorMonsterPosition) {}
HANDLER(OnjoystickMove, ResjoystickMove) {}
HANDLER(OnNextMovePosition, ResNextMovePosition) {}

}  // namespace halvard
