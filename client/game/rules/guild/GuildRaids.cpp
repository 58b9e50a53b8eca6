#include "client/game/rules/guild/GuildRaids.h"

#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/shared/Dates.h"
#include "client/game/rules/shared/ResetTimes.h"
#include "client/game/store/DungeonStore.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/guild_records.h"

namespace halvard::UIGuildHelper {

static bool isLocked(const StageLowData::DungeonInfoInfo& raid) {
    return raid.DungeonLock == 1;
}

bool isOpenGuildRaidTab() {
    constexpr uint32_t guildRaid = 2, category = 0;
    return std::ranges::any_of(LowDataMgr::GetDungeonInfoList(guildRaid, category),
                               [](auto raid) { return !isLocked(*raid); });
}

bool isRaidDue(const StageLowData::DungeonInfoInfo& raid) {
    if (isLocked(raid) || raid.OpenGuildLevel > GetGuildLevel()) return false;
    const auto last =
        findBy(DungeonStore::instance()->GuildDungeonInfos, &GuildDungeonInfo::stage_id, raid.TID);
    const auto hours = raid.ResetTimeList.ids();
    return !last || UILogic::serverTime() > UILogic::GetResetTime(UILogic::GetDate(last->raid_open_dt),
                                                                  ResetCycle(raid.ResetCycle), raid.ResetDay,
                                                                  hours.empty() ? 0 : hours[0]);
}

}  // namespace halvard::UIGuildHelper
