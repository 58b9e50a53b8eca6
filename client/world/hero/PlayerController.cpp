/*
 * Chooses whom the main character fights and remembers walks that a skill or fight interrupts.
 * About ten times a second onFrame() looks after the battle, by itself in auto mode or along the
 * player's choices otherwise. Both ways lead to SetTarget(), which selects a unit and may go on to
 * attack(), where weight, safe areas and relics have had their say. An ordered walk and an attack
 * displace each other through walkCameLast and ReadyMoveTargetPos, which MoveRequests.cpp writes
 * too.
 */
#include "client/world/hero/PlayerController.h"

#include "client/data/ConfigLookups.h"
#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/RelicStore.h"
#include "client/services/Toasts.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/Hero.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/hero/TargetSearch.h"
#include "client/world/skills/SkillLogic.h"
#include "client/world/units/CharacterMgr.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

// True at most once in so many seconds.
bool isDue(double& next, double pause) {
    if (next > Time::now()) return false;
    // Counted from now and not from the old time, so a late call is not followed by a burst of
    // others.
    next = Time::now() + pause;
    return true;
}

// Null also while ReadyActive is set, the same condition under which beginWalk() takes no orders.
Ref<Unit> obedientHero() {
    const auto hero = usableHero();
    return hero && !hero->ReadyActive ? hero : nullptr;
}

}  // namespace

void PlayerController::onFrame() {
    constexpr double UpdateCheckTime = 0.1;
    if (!isDue(UpdateRecordTime, UpdateCheckTime)) return;
    const auto hero = usableHero();
    if (!hero) return;
    if (NetData::instance()->AutoGameMode())
        ProcessAutoBattle(*hero);
    else
        ProcessManualBattle(*hero);
}

void PlayerController::ProcessAutoBattle(Unit& hero) {
    const UnitState state = hero.CurrentState();
    if (state == UnitState::Casting) return;
    if (state == UnitState::MoveToAttack) {
        if (hero.targets.IsAttackTargetUnit()) {
            moveToAttackDelay -= Time::frame();
            if (moveToAttackDelay > 0) return;
            // The target was not reached in the time allowed: it is dropped, the server is told,
            // and the search below starts at once.
            moveToAttackDelay = patience;
            ResetTarget(true);
        }
        return SetNextTarget();
    }
    // Refilled outside MoveToAttack, so each new chase starts with its full patience.
    moveToAttackDelay = patience;
    if (state != UnitState::Idle) return;
    if (hero.targets.IsTargetUnit())
        SetTarget(hero.targets.TargetUnit(), true, false);
    else
        SetNextTarget();
}

void PlayerController::ProcessManualBattle(Unit& hero) {
    const UnitState state = hero.CurrentState();
    if (hero.targets.IsAttackTargetUnit()) {
        if (state == UnitState::Idle) SetTarget(hero.targets.AttackTargetUnit(), false, false);
    } else if (state == UnitState::Attack || state == UnitState::MoveToAttack) {
        // Held here because the targets are reset next. Outside auto mode SetTarget() only marks a
        // unit that is not selected, so the selection can return without a new attack.
        const auto selected = hero.targets.TargetUnit();
        ResetTarget(true);
        if (selected) SetTarget(selected, false, false);
        hero.ChangeState(UnitState::Idle);
    }
}

void PlayerController::SetNextTarget() {
    constexpr double UpdateSearchRepeatTime = 0.2;
    // The attack button shares this clock, so pressing it quickly does not search more often.
    if (!isDue(UpdateSearchTime, UpdateSearchRepeatTime)) return;
    if (const auto target = GetAutoSearchTarget()) SetTarget(target, true, false);
}

Ref<Unit> PlayerController::GetAutoSearchTarget() {
    const auto hero = usableHero();
    if (!hero) return nullptr;
    // A selected unit wins over a search. Without one, the call may also send the character back
    // to the auto centre, and the result may be null.
    if (hero->targets.IsTargetUnit()) return hero->targets.TargetUnit();
    const FoundTarget found = searchTarget(*hero, StageArea);
    if (found.walksBack) MClient::SetMoveTarget(NetData::instance()->AutoStartCenterPos(), false);
    return found.unit;
}

bool PlayerController::isTooSoonFor(uint32_t suid) {
    constexpr double pause = 0.1;
    // Entries that have run out go first, which keeps the map small. A unit tried at 5.00 is too
    // soon at 5.05 and free again after 5.10.
    std::erase_if(SetAttackDelay, [](const auto& entry) { return entry.second <= Time::now(); });
    return !isDue(SetAttackDelay[suid], pause);
}

bool PlayerController::SetTarget(const Ref<Unit>& target, bool Auto, bool UseAtkButton) {
    // Only automatic choices are held back here. The try is noted in SetAttackDelay even if the
    // target is refused further down.
    if (Auto && (!IsWeightAttackAble() || (target && isTooSoonFor(target->Suid)))) return false;
    const auto hero = obedientHero();
    if (!hero || !target || !target->Usable()) return false;

    const auto net = NetData::instance();
    UnitTargets& targets = hero->targets;
    const bool isSelected = targets.TargetUnit() == target;
    const bool isFought = isSelected && targets.AttackTargetUnit() == target;
    // True when this unit is already being fought and no walk was ordered since; the attack then
    // simply continues and the server is not asked again.
    const bool goesOn = isFought && ReadyMoveTargetPos == Vec3(0) && !isOnOrderedWalk();
    if (Auto) {
        if (!goesOn && !attack(*hero, target, true)) return false;
        net->SetSelectQuestTargetType(eQuestNextStateType::None);
        return true;
    }

    if (isSelected)
        net->SetSelectQuestTargetType(eQuestNextStateType::None);
    else
        targets.SetTargetUnit(target);
    // By hand, the first choice of a unit only selects it and the second attacks it. The attack
    // button on a unit already fought ends the attack but keeps the selection. In auto mode a
    // newly chosen unit is attacked at once.
    const bool onlySelects = isSelected ? isFought && UseAtkButton : !net->AutoGameMode();
    if (!onlySelects) return goesOn || attack(*hero, target, false);
    targets.SetAttackTargetUnit(nullptr);
    MClient::SetTarget(0, false);
    return true;
}

bool PlayerController::attack(Unit& hero, const Ref<Unit>& target, bool isAuto) {
    // Tested before anything changes, so a refusal leaves the kept walk and the targets as they
    // were.
    if (!CheckAttakableArea(*target) || !CheckAttackTargetByMyHolything(target, isAuto, true) ||
        !hero.CheckAttackable(showsRefusals))
        return false;
    ReadyMoveTargetPos = Vec3(0);
    hero.NpcFunctionDelete();
    walkCameLast = false;
    // For a choice by hand SetTarget() has already made the selection.
    if (isAuto) hero.targets.SetTargetUnit(target);
    hero.targets.SetAttackTargetUnit(target);
    MClient::SetTarget(target->Suid, isAuto);
    return true;
}

void PlayerController::ResetTarget(bool SendPacket) {
    if (const auto hero = CharacterMgr::instance()->MainPlayer) hero->targets.ResetTargetInfo(SendPacket);
}

void PlayerController::OnEventAttackButton() {
    const auto hero = usableHero();
    if (!hero) return;
    if (hero->targets.IsTargetUnit())
        SetTarget(hero->targets.TargetUnit(), false, true);
    else
        SetNextTarget();
}

void PlayerController::RequestAttack() {
    const auto hero = usableHero();
    if (hero && hero->CurrentState() == UnitState::MoveToAttack && hero->targets.IsAttackTargetUnit())
        MClient::RequestAttackTarget(hero->targets.AttackTargetUnitSuid);
}

void PlayerController::UseSkill(uint32_t skillTid) {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    if (!hero || hero->ReadyActive) return;
    const auto target = hero->targets.TargetUnit();
    // Without a selected unit the skill is asked for with 0 as its target; UseSkillTid changes
    // only if the request went through.
    if (SkillLogic::ServerUseSkill(skillTid, target ? target->Suid : 0, false, 0, true))
        hero->UseSkillTid = skillTid;
}

bool PlayerController::isOnOrderedWalk() const {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    // Both are needed: the mark outlives the walk, and Move can also come from the joystick.
    return walkCameLast && hero && hero->CurrentState() == UnitState::Move;
}

bool PlayerController::hasJustSetOut() const {
    return isOnOrderedWalk() && Time::now() - walkOrderTime < 1;
}

void PlayerController::keepWalk() {
    const auto hero = usableHero();
    // Has to run while the walk still goes on, since the state and the path are what it reads.
    if (hero && isOnOrderedWalk() && hero->movement.CheckPathAvailable())
        ReadyMoveTargetPos = hero->movement.TargetPos;
}

void PlayerController::resumeOrders() {
    constexpr float nearEnough = 2;
    const auto hero = usableHero();
    if (!hero) return;
    // The member is emptied before the call, so a selection kept during the call is not lost and
    // the old one does not run twice.
    std::exchange(keptSelection, {})();
    // Vec3(0) stands for "no place kept".
    if (ReadyMoveTargetPos == Vec3(0)) return;
    // A place 1.5 units away is near enough, since 2.25 is not above 4, and is forgotten. For one
    // further off, beginWalk() clears it or, during another skill, keeps it again.
    if (sqrDistance(hero->position(), ReadyMoveTargetPos) > nearEnough * nearEnough)
        MClient::SetMoveTarget(ReadyMoveTargetPos, false);
    else
        ReadyMoveTargetPos = Vec3(0);
}

void PlayerController::forgetWalks() {
    ReadyMoveTargetPos = Vec3(0);
    NetData::instance()->SetSelectQuestTargetType(eQuestNextStateType::None);
    if (const auto hero = CharacterMgr::instance()->MainPlayer) hero->NpcFunctionDelete();
}

void PlayerController::MovePositionAutoStartCenter() {
    // Already a square, so about 1.7 units: 1.5 away gives 2.25 and it stays, 2 away gives 4 and
    // it walks.
    constexpr float sqrNearEnough = 3;
    const auto hero = CharacterMgr::instance()->MainPlayer;
    const auto centre = autoStartCentre();
    if (hero && centre && sqrDistance(hero->position(), *centre) > sqrNearEnough)
        MClient::SetMoveTarget(*centre, false);
}

float PlayerController::GetAutoPlayMaxIdleTimeValue() {
    constexpr uint32_t idleTimeRow = 1008;
    return float(LowDataMgr::GetConfigValue(idleTimeRow, 30));
}

bool PlayerController::IsWeightAttackAble() {
    constexpr uint32_t limitRow = 10000306, tooHeavyText = 19000486;
    const auto limit = ConfigLowData::ConfigInfoList.find(limitRow);  // in ten-thousandths
    const auto bag = InventoryStore::instance();
    // With a ConfigValue of 9000 the limit is 0.9: a load of 440 out of 500 is 0.88 and may fight,
    // 460 is 0.92 and may not. Without a limit or a total there is nothing to compare, so it may
    // fight.
    if (!limit || bag->InvenTotalWeight <= 0 ||
        bag->InvenWeight / bag->InvenTotalWeight < float(limit->ConfigValue) * 1e-4f)
        return true;
    if (isDue(ErrorWeightMsgDelay, 6)) UIMgr::ShowToastErrorMessagePanel(GetLocale(tooHeavyText), 5);
    return false;
}

bool PlayerController::CheckAttakableArea(const Unit& unit) {
    constexpr uint32_t safeAreaText = 19000460;
    // Only players are spared in a safe area; other units can be attacked there.
    if (!unit.isPlayer() || !isSafeArea(StageArea)) return true;
    // The pause of 2 seconds holds back the text, not the refusal.
    if (showsRefusals && isDue(CheckAttakableAreaMessageCoolTime, 2)) refuseWith(safeAreaText);
    return false;
}

bool PlayerController::CheckAttackTargetByMyHolything(const Ref<Unit>& unit, bool isAuto, bool isShowMsg) {
    constexpr uint32_t ownRelicText = 10021045;
    if (!unit) return false;
    const auto row = LowDataMgr::GetHolyThingInfoInfoByMonsterCid(unit->MyUnitInfo->Cid);
    // A unit without such a row is an ordinary target. One with a row is never attacked
    // automatically, and by hand only if it is not ours.
    if (!row) return true;
    if (isAuto) return false;
    if (!RelicStore::instance()->isOurs(row->TID)) return true;
    if (isShowMsg) refuseWith(ownRelicText);
    return false;
}

void PlayerController::RefreshHolythingAttackTarget() {
    const auto hero = usableHero();
    const auto target = hero ? hero->targets.AttackTargetUnit() : nullptr;
    // Asked as if by hand, so that ownership alone decides and a fight the player chose is not
    // dropped for being automatic.
    if (target && !CheckAttackTargetByMyHolything(target, false, false)) ResetTarget(true);
}

bool PlayerController::CheckWall(const Ref<Unit>& target) {
    const auto hero = CharacterMgr::instance()->MainPlayer;
    // Without a character or target the answer is "wall", so callers do not take the way for
    // clear.
    return !hero || !target || isWallBetween(hero->position(), target->position());
}

}  // namespace halvard
