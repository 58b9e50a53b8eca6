/*
 * Keeps a unit's buffs in step with the server's records and shows an effect on the unit for them.
 * SetBuff takes each record and either drops the matching entry or hands it to AddBuff, which
 * reuses the entry of the same group. showUntilEnd then shows the effect and sets a timer that
 * takes it away. That timer leaves the entry itself in Buffs, so queries that care about time must
 * look at the end date themselves.
 */
#include "client/world/skills/BuffController.h"

#include "client/base/EventListner.h"
#include "client/data/SkillLookups.h"
#include "client/data/tables/EffectLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/events/CharacterEvents.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/stats.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

// Buffs is deduced as const or not, so one search serves both AddBuff, which changes the entry,
// and the const queries.
template <class Buffs, class Fits>
auto* firstBuff(Buffs& buffs, Fits fits) {
    const auto found = std::ranges::find_if(buffs, fits);
    return found == buffs.end() ? nullptr : &*found;
}

auto isOfGroup(uint32_t group) {
    return [group](const Buff& buff) { return buff.m_BuffTableInfo->BuffGroup == group; };
}

}  // namespace

// The bits are tested in order, so an ActionType of 0x4400 gives 2, not 3. A missing row gives 10,
// higher than the other results.
int32_t UILogic::GetBuffSortIndex(Row<SkillLowData::BuffInfo> row) {
    constexpr uint32_t abnormal = 0x4000, harmful = 0x400;
    return !row ? 10 : row->ActionType & abnormal ? 2 : row->ActionType & harmful ? 3 : 4;
}

bool Buff::IsFurious() const {
    return m_BuffTableInfo->RageEffectUse == 1;
}

// An end that has passed gives a negative number, so test for <= 0 rather than for 0.
float Buff::GetBuffDuration() const {
    const DateTime end = UILogic::GetDate(*m_BuffInfo->BuffEndDT);
    return end == DateTime() ? 0 : float((end - UILogic::serverTime()).totalSeconds());
}

// A record without a table row is dropped, which keeps m_BuffTableInfo set in each entry made
// here. Removal goes by BuffBuid and not by group: if a newer buff has taken over the entry, the
// late end of the older one matches nothing and leaves it alone.
void BuffController::SetBuff(const Rec<BuffInfo>& record) {
    const auto row = LowDataMgr::GetBuffInfo(record->BuffTid);
    if (!row) return;
    const auto isIt = [&](const Buff& buff) { return buff.m_BuffInfo->BuffBuid == record->BuffBuid; };
    if (record->ActiveType) {
        AddBuff(record, row);
    } else if (const auto ended = std::ranges::find_if(Buffs, isIt); ended != Buffs.end()) {
        // The effect goes first, since the erase drops the entry that refers to it.
        DestroyEffect(*ended);
        Buffs.erase(ended);
    }
    if (ParentUnit.IsMain) fire(UpdateStatus);
}

// The hit effect plays only when the group is new to the unit. A refresh with the same
// BuffEffectID leaves the running effect in place; a different one is destroyed here so that
// showUntilEnd spawns its successor.
void BuffController::AddBuff(const Rec<BuffInfo>& record, Row<SkillLowData::BuffInfo> row) {
    constexpr float hitEffectSeconds = 3;
    Buff* buff = firstBuff(Buffs, isOfGroup(row->BuffGroup));
    if (!buff) {
        buff = &Buffs.emplace_back();
        if (const auto ability = LowDataMgr::GetSkillAbilityInfo(record->SkillAbilityTid))
            ParentUnit.effects.SpawnEffect(LowDataMgr::GetEffectLowData(ability->HitEffectID),
                                           hitEffectSeconds);
    } else if (buff->m_BuffTableInfo->BuffEffectID != row->BuffEffectID) {
        DestroyEffect(*buff);
    }
    buff->m_BuffInfo = record;
    buff->m_BuffTableInfo = row;
    buff->SortIndex = UILogic::GetBuffSortIndex(row);
    showUntilEnd(*buff);
}

void BuffController::showUntilEnd(Buff& buff) {
    const float seconds = buff.GetBuffDuration();
    // Numbered before the early return, so that older timers are void in either case. If a buff
    // numbered 1 is refreshed as 2, the first timer finds no entry with 1 and the effect stays
    // until the second fires.
    buff.refresh = ++refreshes_;
    if (seconds <= 0) return DestroyEffect(buff);
    if (!ParentUnit.effects.hangsHere(buff.mEffectObject))
        buff.mEffectObject =
            ParentUnit.effects.SpawnEffect(LowDataMgr::GetEffectLowData(buff.m_BuffTableInfo->BuffEffectID));
    if (!buff.mEffectObject) return;
    // The timer keeps the number and not the Buff, because changes to the vector can move or
    // remove entries.
    ParentUnit.later(seconds, [&unit = ParentUnit, refresh = buff.refresh] {
        if (!unit.buffController) return;
        for (Buff& ended : unit.buffController->Buffs)
            if (ended.refresh == refresh) unit.buffController->DestroyEffect(ended);
    });
}

// Emptying the field keeps a second call from freeing the same object and lets showUntilEnd see
// that a new effect is needed.
void BuffController::DestroyEffect(Buff& buff) {
    ParentUnit.effects.Free(std::exchange(buff.mEffectObject, nullptr));
}

// The list is emptied before the effects are freed. Timers still running then find no entry, and
// as refreshes_ goes on counting they do not match later buffs either.
void BuffController::AllDestroy() {
    for (Buff& buff : std::exchange(Buffs, {})) DestroyEffect(buff);
}

const Buff* BuffController::GetBuff_BuffGroup(uint32_t group) const {
    return firstBuff(Buffs, isOfGroup(group));
}

// A DurationType of 0 counts without a look at the end date; other buffs need time left, as
// entries that have run out can still be in the list.
const Buff* BuffController::GetBuffByBuffFunction(uint32_t function) const {
    return firstBuff(Buffs, [&](const Buff& buff) {
        const auto& row = *buff.m_BuffTableInfo;
        return row.BuffFunction == function &&
               (row.DurationType == 0 || UILogic::IsDateRemainTime(*buff.m_BuffInfo->BuffEndDT));
    });
}

bool BuffController::GetIsBuffActive(Tids tids) const {
    return firstBuff(Buffs,
                     [&](const Buff& buff) { return std::ranges::count(tids, buff.m_BuffTableInfo->TID); });
}

// With levels = 1, a tid whose row has level 2 needs a buff of its group at level 3 or more; with
// 0, level 2 is enough. Tids without a row are passed over.
bool BuffController::hasGroupAbove(Tids tids, int levels) const {
    return std::ranges::any_of(tids, [&](uint32_t tid) {
        const auto row = LowDataMgr::GetBuffInfo(tid);
        const Buff* buff = row ? GetBuff_BuffGroup(row->BuffGroup) : nullptr;
        return buff && buff->m_BuffTableInfo->BuffLevel >= row->BuffLevel + levels;
    });
}

bool BuffController::GetIsBuffGroupActive(Tids tids) const {
    return hasGroupAbove(tids, 0);
}

bool BuffController::GetIsBuffTidAndGroupActive(Tids tids) const {
    return GetIsBuffActive(tids) || hasGroupAbove(tids, 1);
}

bool BuffController::PossibleMove() const {
    return !GetBuffByBuffFunction(uint32_t(eAbnormalBuffFunction::HOLD)) &&
           ParentUnit.CurrentState() != UnitState::Adnormal;
}

bool BuffController::PossibleControl() const {
    return !GetBuffByBuffFunction(uint32_t(eAbnormalBuffFunction::STONE)) &&
           !GetBuffByBuffFunction(uint32_t(eAbnormalBuffFunction::CONFUSE));
}

bool BuffController::HasFuriousBuff() const {
    return std::ranges::any_of(Buffs, &Buff::IsFurious);
}

}  // namespace halvard
