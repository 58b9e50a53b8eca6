/*
 * Keeps the running cool times of skills, items and other actions for one character. All access
 * goes through lists(), which starts afresh when another character is logged in. New entries are
 * made by lasting from the game's clock, and the getters return pointers into the maps. Such a
 * pointer holds while entries are added, but not once the lists are replaced.
 */
#include "client/game/rules/time/CoolTimeGlobalData.h"

#include <algorithm>

#include "client/base/EventListner.h"
#include "client/data/ConfigLookups.h"
#include "client/data/tables/SkillLowData.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/local/LocalDataBase.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/items.h"
#include "engine/objects/Time.h"

namespace halvard {
namespace {

constexpr uint8_t kAttack = 1;  // SkillType

CoolTimeData lasting(double seconds) {
    const double now = Time::now();
    return {now, now + seconds, seconds, now + seconds};
}

// The setting is in milliseconds; without a positive one the pause is a second.
double skillPause() {
    const int64_t milliseconds = LowDataMgr::GetConfigValue("SkillGlobalCoolTime");
    return milliseconds > 0 ? double(milliseconds) / 1000 : 1;
}

const CoolTimeData* find(const std::map<uint32_t, CoolTimeData>& list, uint32_t key) {
    auto found = list.find(key);
    return found == list.end() ? nullptr : &found->second;
}

}  // namespace

double CoolTimeData::GetRemainTime() const {
    return std::max(0., EndTime - Time::now());
}

CoolTimeGlobalData::Lists& CoolTimeGlobalData::lists() {
    const uint64_t character = mainCharacter();  // none for a moment while the client reconnects
    // Without a character the old lists stay, so a reconnect as the same one loses nothing.
    if (character && character != lists_.character) lists_ = {character, {}, {}, {}};
    return lists_;
}

// AddSkillCoolTime pauses only skills that are in the list, so unused ones must be entered too.
// try_emplace gives them zero times and leaves existing entries alone.
void CoolTimeGlobalData::Reset() {
    const uint32_t classType = UILogic::GetMyClassType2();
    for (auto skill : SkillLowData::SkillInfoInfoList)
        if ((skill->UseClassType & classType) && skill->SkillType == kAttack)
            lists().skills.try_emplace(skill->TID);
}

void CoolTimeGlobalData::AddSkillCoolTime(uint32_t inSkillTid, double inDurationTime) {
    CoolTimeData pause = lasting(skillPause());
    // A skill that is merely paused counts as free at the next use, so its pause begins anew.
    pause.SkillGlobalCoolExceptEndTime = pause.StartTime;
    CoolTimes& skills = lists().skills;
    skills[inSkillTid] = lasting(inDurationTime);
    // With a pause of 1 second, using a skill of 8 seconds at 100 keeps that one until 108 and
    // blocks the free ones until 101. A skill still in its own cool time keeps its end.
    for (auto& [tid, skill] : skills)
        if (skill.SkillGlobalCoolExceptEndTime <= pause.StartTime) skill = pause;
    fire(SkillCoolTimeUpdateEvent);
}

void CoolTimeGlobalData::SimpleAddItemCoolTime(uint32_t inItemKey, double inDurationTime) {
    lists().items[inItemKey] = lasting(inDurationTime);
}

void CoolTimeGlobalData::AddEtcCoolTime(eCoolTimeType inType, double inDurationTime) {
    lists().others[uint32_t(inType)] = lasting(inDurationTime);
}

void CoolTimeGlobalData::AddItemCoolTime(const ItemCoolTimeInfo& record) {
    const auto start = DateTime::parse(record.cooltime_reg_dt);
    const auto end = DateTime::parse(record.cooltime_expire_dt);
    const DateTime now = NetData::instance()->ServerTime();
    if (!start || !end || *end <= now) return;
    // The duration is read as milliseconds, despite the field's name.
    CoolTimeData item = lasting(record.cooltime_duration_sec * 0.001);
    if (*start < now) {
        // The server's dates are carried over to the game's clock by the time left. With a
        // duration of 30 seconds, 12 left and the clock at 200, the end is 212 and the start 182,
        // so the progress shown fits the duration.
        item.EndTime = item.StartTime + (*end - now).totalSeconds();
        item.StartTime = item.EndTime - item.Duration;
    }
    lists().items[record.cooltime_id] = item;
}

const CoolTimeData* CoolTimeGlobalData::GetSkillCooltimeData(uint32_t inKey) {
    return find(lists().skills, inKey);
}
const CoolTimeData* CoolTimeGlobalData::GetItemCooltimeData(uint32_t inKey) {
    return find(lists().items, inKey);
}
const CoolTimeData* CoolTimeGlobalData::GetEtcCooltimeData(eCoolTimeType inType) {
    return find(lists().others, uint32_t(inType));
}

}  // namespace halvard
