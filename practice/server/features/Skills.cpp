// What skills do beyond their hits: buffs and passive skills. Also their books, and the plain attack of each
// class.

#include "client/net/protocol/skills.h"
#include "client/data/ItemLookups.h"
#include "client/data/SkillLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/DropLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/settings.h"
#include "client/net/protocol/status.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Loot.h"

namespace halvard::practice {
namespace {

// A buff adds nothing by itself when it begins; its values are summed anew from the tables each
// time addSkills runs. An ID without a row is passed over.
void addStatsOfBuff(uint32_t tid, Stats& stats) {
    const auto buff = LowDataMgr::GetBuffInfo(tid);
    for (uint32_t id : buff ? buff->BuffFunctionValue.ids() : std::vector<uint32_t>())
        if (const auto value = LowDataMgr::GetBuffStatValueInfo(id))
            stats[eUnitStat(value->StatType)] += float(value->StatValue);
}

void endBuff(Character& me, const Rec<BuffInfo>& buff) {
    // Does nothing if the buff has gone already. That is normal: the timer of beginBuff still
    // fires for buffs that were replaced or lost at death. The stats are refreshed only after the
    // erasure, so that the sum no longer has this buff.
    if (!std::erase(me.buffs, buff)) return;
    buff->ActiveType = false;
    if (me.stage) me.stage->sendAll(NotiChangeBuff{.DeleteBuffInfo = {buff}});
    me.refreshStats();
}

// In place of one of its group.
Rec<BuffInfo> addBuff(Character& me, const SkillLowData::BuffInfo& row, uint32_t ability) {
    const auto buff = makeRec<BuffInfo>();
    buff->TargetSuid = me.suid;
    buff->ActiveType = true;
    buff->BuffBuid = me.server.newSerial();
    buff->BuffTid = row.TID;
    buff->SkillAbilityTid = ability;
    buff->BuffStartDT = Server::date();
    buff->BuffEndDT = UILogic::unsetDate;
    // The group makes room before the new buff goes in; the other way round, the new one would be
    // erased with the old. The timer of a replaced buff needs no cancelling, as endBuff will not
    // find it.
    std::erase_if(me.buffs, [&](const auto& old) {
        const auto oldRow = LowDataMgr::GetBuffInfo(old->BuffTid);
        return oldRow && oldRow->BuffGroup == row.BuffGroup;
    });
    me.buffs.push_back(buff);
    return buff;
}

void tellOfBuff(Character& me, const Rec<BuffInfo>& buff) {
    if (me.stage) me.stage->sendAll(NotiChangeBuff{.AddBuffInfo = {buff}});
}

// The second value of DurationTime is in milliseconds: 5000 gives an end 5 seconds from now. The
// end date is set before the clients are told, since addBuff leaves it unset. The timer holds this
// very record, not its Tid, so it cannot end a later buff of the same kind.
void beginBuff(Character& me, const SkillLowData::BuffInfo& row, uint32_t ability) {
    const uint32_t milliseconds = row.DurationTime.GetUint(1);
    const auto buff = addBuff(me, row, ability);
    buff->BuffEndDT = Server::date(milliseconds / 1000.0);
    tellOfBuff(me, buff);
    me.refreshStats();
    me.server.after(milliseconds / 1000.0, [&me, buff] { endBuff(me, buff); });
}

// A passive skill is a buff without an end.
void keepPassives(Character& me) {
    // This runs with each refresh of the stats, so buffs that are there already must be skipped;
    // otherwise they would be made and announced again every time. It uses addBuff and not
    // beginBuff, which would start a timer and refresh the stats from within their own refresh.
    for (const auto& known : me.saved.listCharacterSkillInfo) {
        const auto skill = LowDataMgr::GetSkillInfoInfo(known->SkillTid);
        for (uint32_t id : skill ? skill->SkillContinuanceID.ids() : std::vector<uint32_t>())
            for (uint32_t buff : LowDataMgr::GetSkillContinuanceInfo(id)->SkillContinuanceValue.ids())
                if (!findBy(me.buffs, &BuffInfo::BuffTid, buff))
                    tellOfBuff(me, addBuff(me, *LowDataMgr::GetBuffInfo(buff), 0));
    }
}

bool isForClassOf(const Character& me, const SkillLowData::SkillLearnInfo& lesson) {
    return lesson.ClassType == LowDataMgr::GetCharacterInfo(me.tid)->ClassType;
}

// Those from which it could still learn.
std::vector<Row<ItemLowData::ItemInfoInfo>> missingBooks(const Character& me) {
    // Made afresh from the skills known now, so a book leaves the list once its skill is learnt. A
    // copy in the bag does not count: the book stays listed until then.
    std::vector<Row<ItemLowData::ItemInfoInfo>> books;
    for (const auto lesson : SkillLowData::SkillLearnInfoList)
        if (isForClassOf(me, *lesson) && lesson->GetSkillType &&
            !findBy(me.saved.listCharacterSkillInfo, &CharacterSkillInfo::SkillTid, lesson->SkillID))
            for (const auto book : LowDataMgr::GetItemInfoList_CallFuntionId(lesson->SkillID))
                books.push_back(book);
    return books;
}

}  // namespace

ON(gifts, teachSkills, Character& me) {
    // Lessons with a GetSkillType of 0 for level 1 or below are known from the start. Those with
    // another type come from books, and one of these is a gift as well.
    for (const auto lesson : SkillLowData::SkillLearnInfoList)
        if (isForClassOf(me, *lesson) && lesson->GetSkillType == 0 && lesson->CharacterLevel <= 1)
            me.saved.listCharacterSkillInfo.emplace_back(makeRec<CharacterSkillInfo>())->SkillTid =
                lesson->SkillID;
    me.gain(missingBooks(me).front()->TID, 1);
}

ON(looting, findSkillBooks, Character& me, const Unit& monster, NotiMonsterDrop& drop) {
    constexpr int32_t percent = 5;
    if (!picksUp(me, eGameOptionType::eGameOptionType_DropItemLimitEtc)) return;
    // Each matching place in the tables rolls for itself: a result up to 5 out of 100 brings the
    // book. If a book names the same monster in two places, it gets two chances, and one monster
    // can drop several books.
    for (const auto book : missingBooks(me))
        for (uint32_t group : book->DropLocationInfo.ids())
            for (const auto place : LowDataMgr::GetDropLocationInfoList(group))
                if (place->DropMonsterID == monster.tid && me.server.roll(1, 100) <= percent)
                    drop.listItemInfo.push_back(me.gain(book->TID, 1));
}

ON(stats, addSkills, Character& me, Stats& stats) {
    constexpr uint32_t kPlainAttacks = 19000;  // then by race
    // The skill ID follows from the race: a RaceType of 2 gives 19002.
    me.weaponSkill = kPlainAttacks + LowDataMgr::GetCharacterInfo(me.tid)->RaceType;
    // Passive buffs must be in place before the sum, so that a skill learnt just now counts in
    // this refresh and not in the next.
    keepPassives(me);
    for (const auto& buff : me.buffs) addStatsOfBuff(buff->BuffTid, stats);
}

ON(skillLanded, grantBuffs, Character& me, uint32_t skill) {
    constexpr uint32_t kGrantsBuffs = 10002;
    // Just the abilities that grant buffs matter here, and the buffs go to the character whose
    // skill landed. The ability's ID goes with them into SkillAbilityTid.
    for (uint32_t id : LowDataMgr::GetSkillInfoInfo(skill)->SkillAbilityID.ids()) {
        const auto ability = LowDataMgr::GetSkillAbilityInfo(id);
        if (!ability || ability->AbilityType != kGrantsBuffs) continue;
        for (uint32_t buff : ability->AbilityValue.ids()) beginBuff(me, *LowDataMgr::GetBuffInfo(buff), id);
    }
}

ON(dying, loseBuffs, Character& me, NotiDeathPenalty&) {
    // Goes through a copy, because endBuff erases from me.buffs and would pull the list from under
    // the loop.
    for (const auto& buff : std::vector(me.buffs))
        if (const auto row = LowDataMgr::GetBuffInfo(buff->BuffTid); row && row->DeleteBuffAtDeath)
            endBuff(me, buff);
}

}  // namespace halvard::practice
