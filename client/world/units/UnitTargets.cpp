/*
 * Keeps a unit's targets as ids and looks the units up anew at each question, so no target is held
 * beyond its stay in the world. The selected, attack and skill targets are set separately, and
 * GetTargetUnit chooses among them by state and by whether the unit is the main character. The
 * range checks build on that choice.
 */
#include "client/world/units/UnitTargets.h"

#include <glm/geometric.hpp>

#include "client/base/EventListner.h"
#include "client/world/hero/CombatRequests.h"
#include "client/world/hero/MoveRequests.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "client/world/units/UnitEvents.h"

namespace halvard {

static Ref<Unit> unitOf(uint32_t suid) {
    return suid ? CharacterMgr::instance()->GetUnit(suid) : nullptr;
}

// Clears the stored id too, so that code reading the id directly also sees nobody once the unit
// has gone.
static Ref<Unit> unitOrForget(uint32_t& suid) {
    const auto unit = unitOf(suid);
    if (!unit) suid = 0;
    return unit;
}

Ref<Unit> UnitTargets::TargetUnit() {
    return unitOrForget(TargetUnitSuid);
}

Ref<Unit> UnitTargets::AttackTargetUnit() const {
    return unitOf(AttackTargetUnitSuid);
}

Ref<Unit> UnitTargets::SkillTargetUnit() {
    return unitOrForget(SkillTargetUnitSuid);
}

bool UnitTargets::IsTargetUnit() {
    const auto target = TargetUnit();
    return target && target->Usable();
}

bool UnitTargets::IsAttackTargetUnit() const {
    const auto target = AttackTargetUnit();
    return target && target->Usable();
}

Ref<Unit> UnitTargets::GetTargetUnit() {
    if (unit_.CurrentState() == UnitState::Skill) return SkillTargetUnit();
    if (unit_.IsMain) return AttackTargetUnit();
    // A target that is there but not usable is dropped for good here, and the call below then
    // returns none. The main character's selection is not dropped this way.
    if (TargetUnit() && !IsTargetUnit()) SetTargetUnit(nullptr);
    return TargetUnit();
}

void UnitTargets::SetTargetUnit(const Ref<Unit>& target) {
    // Looked up before the id is overwritten, as the former target's name plate has to be found
    // below.
    const auto before = unit_.IsMain ? TargetUnit() : nullptr;
    TargetUnitSuid = target ? target->Suid : 0;
    // The skill target stays as it is.
    if (!target) AttackTargetUnitSuid = 0;
    if (!unit_.IsMain) return;
    if (before && before != target) before->marks.hideNameUnlessKept();
    if (target) target->marks.SetShowNaming(true);
    fire(TargetUnitUpdateEvent, TargetUnitSuid);
}

void UnitTargets::SetAttackTargetUnit(const Ref<Unit>& target) {
    AttackTargetUnitSuid = target ? target->Suid : 0;
}

void UnitTargets::SetSkillTargetUnit(const Ref<Unit>& target) {
    SkillTargetUnitSuid = target ? target->Suid : 0;
}

void UnitTargets::ResetTargetInfo(bool SendPacket) {
    SetTargetUnit(nullptr);
    if (SendPacket && unit_.IsMain) MClient::SetTarget(0, false);
}

bool UnitTargets::CheckAttackableRange(float range, Ref<Unit> targetUnit) {
    constexpr float longest = 20, armsLength = 1.5f;
    if (!targetUnit) targetUnit = GetTargetUnit();
    if (!targetUnit) return false;
    // A range of 5 gives a reach of 4.5, and 20 gives 18. A range of 0 or above 20 is not taken as
    // a distance: the reach is then 1.5.
    const float reach = range > longest || range == 0 ? armsLength : range * 0.9f;
    // Written as a negation so that a distance that is not a number counts as out of reach.
    if (!(glm::distance(targetUnit->serverPosition(), unit_.position()) <= reach)) return false;
    if (unit_.IsMain) MClient::NextMovePosition(unit_, false);
    return true;
}

bool UnitTargets::CheckAttackRange() {
    return CheckAttackableRange(unit_.AttackTargetRange);
}

bool UnitTargets::CheckSkillRange(float skillRange) {
    // If nobody is selected, the null makes CheckAttackableRange fall back on GetTargetUnit.
    return CheckAttackableRange(skillRange, TargetUnit());
}

void UnitTargets::addAttacker(uint32_t suid) {
    if (std::ranges::find(AttackerUnits, suid) == AttackerUnits.end()) AttackerUnits.push_back(suid);
}

}  // namespace halvard
