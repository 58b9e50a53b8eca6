// What skills do beyond their hits: buffs and passive skills. Also the plain attack of each class.

#include "client/net/protocol/skills.h"
#include "client/data/SkillLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/net/protocol/status.h"
#include "practice/server/Feature.h"

namespace halvard::practice {
namespace {

void addStatsOfBuff(uint32_t tid, Stats& stats) {
    const auto buff = LowDataMgr::GetBuffInfo(tid);
    for (uint32_t id : buff ? buff->BuffFunctionValue.ids() : std::vector<uint32_t>())
        if (const auto value = LowDataMgr::GetBuffStatValueInfo(id))
            stats[eUnitStat(value->StatType)] += float(value->StatValue);
}

void endBuff(Character& me, const Rec<BuffInfo>& buff) {
    if (!std::erase(me.buffs, buff)) return;
    buff->ActiveType = false;
    NotiChangeBuff notice;
    notice.DeleteBuffInfo = {buff};
    if (me.stage) me.stage->sendAll(notice);
    me.refreshStats();
}

// In place of one of its group.
void beginBuff(Character& me, const SkillLowData::BuffInfo& row, uint32_t ability) {
    const uint32_t milliseconds = row.DurationTime.GetUint(1);
    const auto buff = makeRec<BuffInfo>();
    buff->TargetSuid = me.suid;
    buff->ActiveType = true;
    buff->BuffBuid = me.server.newSerial();
    buff->BuffTid = row.TID;
    buff->SkillAbilityTid = ability;
    buff->BuffStartDT = Server::date();
    buff->BuffEndDT = Server::date(milliseconds / 1000.0);
    buff->RemainMileSecond = milliseconds;
    std::erase_if(me.buffs, [&](const auto& old) {
        const auto oldRow = LowDataMgr::GetBuffInfo(old->BuffTid);
        return oldRow && oldRow->BuffGroup == row.BuffGroup;
    });
    me.buffs.push_back(buff);

    NotiChangeBuff notice;
    notice.AddBuffInfo = {buff};
    me.stage->sendAll(notice);
    me.refreshStats();
    me.server.after(milliseconds / 1000.0, [&me, buff] { endBuff(me, buff); });
}

}  // namespace

ON(gifts, teachSkills, Character& me) {
    for (const auto lesson : SkillLowData::SkillLearnInfoList)
        if (lesson->ClassType == LowDataMgr::GetCharacterInfo(me.tid)->ClassType &&
            lesson->CharacterLevel <= 1)
            me.saved.listCharacterSkillInfo.emplace_back(makeRec<CharacterSkillInfo>())->SkillTid =
                lesson->SkillID;
}

ON(stats, addSkills, Character& me, Stats& stats) {
    constexpr uint32_t kPlainAttacks = 19000;  // then by race
    if (me.state != UnitState_Skill)
        me.skill = kPlainAttacks + LowDataMgr::GetCharacterInfo(me.tid)->RaceType;
    for (const auto& buff : me.buffs) addStatsOfBuff(buff->BuffTid, stats);
    for (const auto& known : me.saved.listCharacterSkillInfo) {
        const auto skill = LowDataMgr::GetSkillInfoInfo(known->SkillTid);
        for (uint32_t id : skill ? skill->SkillContinuanceID.ids() : std::vector<uint32_t>())
            if (const auto lasting = LowDataMgr::GetSkillContinuanceInfo(id))
                for (uint32_t buff : lasting->SkillContinuanceValue.ids()) addStatsOfBuff(buff, stats);
    }
}

ON(skillLanded, grantBuffs, Character& me, uint32_t skill) {
    constexpr uint32_t kGrantsBuffs = 10002;
    for (uint32_t id : LowDataMgr::GetSkillInfoInfo(skill)->SkillAbilityID.ids()) {
        const auto ability = LowDataMgr::GetSkillAbilityInfo(id);
        if (!ability || ability->AbilityType != kGrantsBuffs) continue;
        for (uint32_t buff : ability->AbilityValue.ids()) beginBuff(me, *LowDataMgr::GetBuffInfo(buff), id);
    }
}

ON(dying, loseBuffs, Character& me, NotiDeathPenalty&) {
    for (const auto& buff : std::vector(me.buffs))
        if (const auto row = LowDataMgr::GetBuffInfo(buff->BuffTid); row && row->DeleteBuffAtDeath)
            endBuff(me, buff);
}

}  // namespace halvard::practice
