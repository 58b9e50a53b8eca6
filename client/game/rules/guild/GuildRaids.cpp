/*
 * Lists the guild raids and tells for each whether the guild can open it, has it open or must
 * wait. The short raidStatus gathers the guild's level, its stored record and the server's time,
 * and leaves the reckoning with dates to the long one, which takes the time as an argument.
 * stageOf and bossOf follow a raid through the tables to its stage and its boss.
 */
#include "client/game/rules/guild/GuildRaids.h"

#include "client/data/Codes.h"
#include "client/data/ConfigLookups.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/guild_records.h"

namespace halvard::UIGuildHelper {

std::vector<Row<Raid>> guildRaids() {
    constexpr uint32_t guildRaid = 2, category = 0;
    std::vector<Row<Raid>> raids;
    for (const auto raid : LowDataMgr::GetDungeonInfoList(guildRaid, category))
        if (raid->DungeonLock != 1) raids.push_back(raid);
    return raids;
}

bool isOpenGuildRaidTab() {
    return !guildRaids().empty();
}

RaidStatus raidStatus(const Raid& raid, const Rec<GuildDungeonInfo>& record, DateTime now) {
    using enum eDungeonState;
    constexpr uint32_t endDelayRow = 10001240;
    if (!record) return {OpenPossible};
    // Comparing the two dates tells whether the latest opening was won: a clear date older than
    // the opening belongs to an earlier run.
    const DateTime opened = UILogic::GetDate(record->raid_open_dt),
                   cleared = UILogic::GetDate(record->raid_clear_dt);
    const DateTime delayEnd =
        cleared + TimeSpan::fromSeconds(double(LowDataMgr::GetConfigValue(endDelayRow)));
    const DateTime end = opened + TimeSpan::fromSeconds(raid.DungeonDurationTime);
    // With a delay of 600 seconds, a raid cleared at 20:30 is in RaidEndDelayTime at 20:35 with
    // five minutes left.
    if (opened <= cleared && now <= delayEnd) return {RaidEndDelayTime, delayEnd - now};
    // Opened at 20:00 with a duration of 3600 seconds and not cleared, it is Open at 20:15 with 45
    // minutes left.
    if (cleared < opened && now < end) return {Open, end - now};
    const auto hours = raid.ResetTimeList.ids();
    // The reset is reckoned from the opening, not from the clear, and uses just the first hour
    // listed, or 0 if there is none.
    const DateTime next = UILogic::GetResetTime(opened, ResetCycle(raid.ResetCycle), raid.ResetDay,
                                                hours.empty() ? 0 : hours[0]);
    return {now <= next ? RaidEnd : OpenPossible};
}

RaidStatus raidStatus(const Raid& raid) {
    const uint32_t level = GetGuildLevel();
    // Level 0 is tested on its own, as a raid with an OpenGuildLevel of 0 would pass the
    // comparison.
    if (level == 0 || level < raid.OpenGuildLevel) return {eDungeonState::Lock};
    const auto record =
        findBy(DungeonStore::instance()->GuildDungeonInfos, &GuildDungeonInfo::stage_id, raid.TID);
    return raidStatus(raid, record, UILogic::serverTime());
}

bool isRaidDue(const Raid& raid) {
    return raid.DungeonLock != 1 && raidStatus(raid).state == eDungeonState::OpenPossible;
}

Row<StageLowData::StageInfoInfo> stageOf(const Raid& raid) {
    return LowDataMgr::GetStageInfoOfDungeon(raid.TID);
}

Row<MonsterLowData::MonsterInfo> bossOf(const Raid& raid) {
    const auto stage = stageOf(raid);
    const auto area = stage ? LowDataMgr::GetStageAreaInfo_StageInfoId(stage->TID) : nullptr;
    // A missing stage or area leaves an empty list, and so the result is null.
    for (const uint32_t tid : area ? area->AppearMonsterList.ids() : std::vector<uint32_t>()) {
        const auto monster = LowDataMgr::GetEnemyInfo(tid);
        if (monster && eMonsterGrade(monster->MonsterGrade) == eMonsterGrade::GuildRaidBoss) return monster;
    }
    return nullptr;
}

}  // namespace halvard::UIGuildHelper
