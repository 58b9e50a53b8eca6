/*
 * Answers questions about the war for the relics from settings, tables and the records passed in,
 * and keeps no state of its own.
 */
#include "client/game/rules/warpossession/WarPossessionHelper.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/settings/UIContentsDefineSetting.h"
#include "client/net/protocol/holy_things.h"

namespace halvard {

bool WarPossessionHelper::isContentsOpen() {
    return UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::Warpossession);
}

int32_t WarPossessionHelper::PossibleWarPossessionGuildLv() {
    return int32_t(LowDataMgr::GetConfigValue(10900001, -1));
}

bool WarPossessionHelper::isPossibleWarPossessionGuildLevel() {
    const int32_t least = PossibleWarPossessionGuildLv();
    // The first test is needed because of the fallback -1: a guild level of 0 would otherwise
    // pass, as 0 >= -1.
    return least >= 0 && UIGuildHelper::GuildLevel() >= least;
}

Row<HolyThingLowData::HolyThingInfoInfo> WarPossessionHelper::GetHolythingLowData_StageAreaTid(
    uint32_t area) {
    for (const auto relic : HolyThingLowData::HolyThingInfoInfoList) {
        const auto monster = LowDataMgr::GetEnemyInfo(relic->HolyThing);
        // Area 0 matches no relic, even if a monster's own entry is 0. Only the first entry of
        // SpawnStageArea is compared.
        if (area && monster && monster->SpawnStageArea.IsVaild() &&
            monster->SpawnStageArea.GetUint(0) == area)
            return relic;
    }
    return {};
}

bool WarPossessionHelper::isBattleCurrenHolyThing(const Rec<MonsterHpInfo>& relic) {
    // Health other than full counts as a battle, whoever caused it; a null record does not.
    return relic && relic->CurrentHp != relic->MaxHp;
}

std::string WarPossessionHelper::GetInvincibilityStringByTimeSpan(TimeSpan left) {
    constexpr uint32_t minutesAndSeconds = 10021035;
    const auto seconds = int64_t(left.totalSeconds());
    // 125 seconds give 2 and 5. Minutes do not roll over into hours, so 3700 seconds give 61 and
    // 40.
    return GetLocale(minutesAndSeconds, seconds / 60, seconds % 60);
}

}  // namespace halvard
