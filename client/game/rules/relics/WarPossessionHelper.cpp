/*
 * Decides what the player's guild may do with relics, and words their state for the screen. The
 * checks build on each other: claiming and giving up both rest on isOccupationAbandonPossible(),
 * and the check of the claim's time asks RelicRewards whether something has stacked up. A failed
 * check ends in refuse(), which can name the reason to the player. The two OnServer calls pass
 * their request on without repeating these checks, so the checks belong before them.
 */
#include "client/game/rules/relics/WarPossessionHelper.h"

#include "client/data/ConfigLookups.h"
#include "client/data/GuildLookups.h"
#include "client/data/Locale.h"
#include "client/data/StageLookups.h"
#include "client/data/UnitLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/data/tables/MonsterLowData.h"
#include "client/game/connection/Request.h"
#include "client/game/requests/RelicRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/rules/hud/UIContentsDefineSetting.h"
#include "client/game/rules/relics/RelicRewards.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/TimeMgr.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild_records.h"
#include "client/net/protocol/relics.h"
#include "client/services/Toasts.h"

namespace halvard {

bool WarPossessionHelper::isContentsOpen() {
    return UIContentsDefineSetting::IsOpenContents(eServerContentsOpenFlag::Warpossession);
}

int32_t WarPossessionHelper::PossibleWarPossessionGuildLv() {
    return int32_t(LowDataMgr::GetConfigValue(10900001, -1));
}

bool WarPossessionHelper::isPossibleWarPossessionGuildLevel() {
    // A missing config row gives -1, which must shut everybody out; without the first test a guild
    // level of 0 would pass as high enough.
    const int32_t least = PossibleWarPossessionGuildLv();
    return least >= 0 && UIGuildHelper::GuildLevel() >= least;
}

// Goes from each relic to its monster and on to the first spawn area of that. The first match
// wins; area 0 matches nothing.
Row<HolyThingLowData::HolyThingInfoInfo> WarPossessionHelper::GetHolythingLowData_StageAreaTid(
    uint32_t area) {
    for (const auto relic : HolyThingLowData::HolyThingInfoInfoList) {
        const auto monster = LowDataMgr::GetEnemyInfo(relic->HolyThing);
        if (area && monster && monster->SpawnStageArea.IsVaild() &&
            monster->SpawnStageArea.GetUint(0) == area)
            return relic;
    }
    return {};
}

// Any gap between current and full health counts as a fight, so a relic that has not yet healed
// does too.
bool WarPossessionHelper::isBattleCurrenHolyThing(const Rec<MonsterHpInfo>& relic) {
    return relic && relic->CurrentHp != relic->MaxHp;
}

// Gives false, and tells the player why if that is wanted.
static bool refuse(uint32_t reason, bool isShowMsg) {
    if (isShowMsg) refuseWith(reason);
    return false;
}

// The order decides which reason the player sees: no guild, then not our relic, then not the
// master. By the last line guild and relic are settled, so only the position can still fail there
// and notMaster is the right message.
bool WarPossessionHelper::isGetRewardPossible(const Rec<HolyThingInfo>& relic, bool isShowMsg) {
    constexpr uint32_t noGuild = 10021028, notOurs = 10021029, notMaster = 10021030;
    if (!GuildStore::instance()->m_GuildInfo) return refuse(noGuild, isShowMsg);
    if (!relic || !UIGuildHelper::IsMyGuildGSN(relic->guild_gsn)) return refuse(notOurs, isShowMsg);
    return isOccupationAbandonPossible(relic) || refuse(notMaster, isShowMsg);
}

// Doesn't ask whose relic it is; isGetRewardPossible() does that.
bool WarPossessionHelper::isPossibleRewardGetTime(const Rec<HolyThingInfo>& relic, bool isShowMsg) {
    constexpr uint32_t dayChanges = 10021031, unknown = 10021032, nothingStacked = 10021033, pause = 10900005;
    const DateTime now = UILogic::serverTime();
    const DateTime reset = now.date() + TimeSpan{TimeMgr::ResetTimeH() * TimeSpan::perHour};
    // Half the pause lies on each side of the reset. With 600 seconds and a reset at 5:00, claims
    // are refused from 4:55 to 5:05, both ends included.
    const TimeSpan half{LowDataMgr::GetConfigValue(pause) / 2 * TimeSpan::perSecond};
    if (reset - half <= now && now <= reset + half) return refuse(dayChanges, isShowMsg);
    // Without this test an unknown relic would have 0 seconds stacked and be reported as
    // nothingStacked.
    if (!relic || !LowDataMgr::GetHolyThingInfoInfo(relic->hallows_id)) return refuse(unknown, isShowMsg);
    using enum eWarPossessionRewardType;
    // One full term of either reward is enough. refuse() runs only if both are 0, and its false
    // becomes the result.
    return GetStackRewardSecond(Reward1, relic) || GetStackRewardSecond(Reward2, relic) ||
           refuse(nothingStacked, isShowMsg);
}

// Silent, unlike the checks that call it, so that each can give its own reason.
bool WarPossessionHelper::isOccupationAbandonPossible(const Rec<HolyThingInfo>& relic) {
    return relic && UIGuildHelper::IsMyGuildGSN(relic->guild_gsn) &&
           UIGuildHelper::GetGuildMyPosition() == eGuildPosition::Master;
}

// Tests the right first, then the shield, then the health, and the first failure is the one told.
// Health is a share of 1, as it is compared with the normalised rate: a config value of 50 asks
// for at least 0.5. At the very moment the shield ends the relic still counts as shielded.
bool WarPossessionHelper::isGiveUpTime(const Rec<HolyThingInfo>& relic, DateTime invincibleUntil,
                                       float health) {
    constexpr uint32_t notAllowed = 10021038, isShielded = 10021044, isWeak = 10021039;
    if (!isOccupationAbandonPossible(relic)) return refuse(notAllowed, true);
    if (UILogic::serverTime() <= invincibleUntil) return refuse(isShielded, true);
    return health >= GetOccupationGiveUpHPPercentage(true) || refuse(isWeak, true);
}

// Without the config row the rate is 0, so health sets no bar to giving up.
float WarPossessionHelper::GetOccupationGiveUpHPPercentage(bool isNormalize) {
    const auto config = LowDataMgr::GetConfigInfo(10900002);
    const float rate = config ? config->ConfigValuePer : 0;
    return isNormalize ? rate / 100 : rate;
}

void MClient::GuildGetHolyThingMonsterData(OnReply<ResGuildGetHolyThingMonsterData> callback) {
    // The callback gets its empty answer here and now, before this function returns, and no
    // request is sent. Callers must be ready for both an immediate and a later answer.
    if (!WarPossessionHelper::isPossibleWarPossessionGuildLevel() || !WarPossessionHelper::isContentsOpen())
        return callback({});
    ask(ReqGuildGetHolyThingMonsterData{.Tid = 0}, callback);
}

void WarPossessionHelper::OnServerGuildGiveUpHolyThing(uint32_t HolyThingTid, Action<bool> CB) {
    MClient::GuildHolyThingReturn(HolyThingTid, UILogic::replyTo(CB));
}

void WarPossessionHelper::OnServerGetHolyThingReward(uint32_t HolyThingTid, Action<bool> CB) {
    MClient::GuildGetHolyThingReward(HolyThingTid, UILogic::replyTo(CB));
}

// DefaultValue stands in only for a missing record; one with a maximum of 0 gives 0 through the
// other overload.
float WarPossessionHelper::GetHolyThingHpPer(const Rec<MonsterHpInfo>& relic, float DefaultValue) {
    return relic ? GetHolyThingHpPer(int32_t(relic->CurrentHp), int32_t(relic->MaxHp)) : DefaultValue;
}

float WarPossessionHelper::GetHolyThingHpPer(int32_t CurrentHp, int32_t MaxHp) {
    return MaxHp ? float(CurrentHp) / float(MaxHp) : 0;
}

std::string WarPossessionHelper::GetHolyThingHpStr(const Rec<MonsterHpInfo>& relic) {
    return relic ? formatText("{0:N0}/{1:N0}", *relic->CurrentHp, *relic->MaxHp) : "";
}

Row<StageLowData::StageAreaInfo> WarPossessionHelper::GetStageAreaInfoByLowRelicInfo(
    Row<MonsterLowData::MonsterInfo> LowRelicInfo) {
    return LowRelicInfo && LowRelicInfo->SpawnStageArea.IsVaild()
               ? LowDataMgr::GetStageAreaInfo(LowRelicInfo->SpawnStageArea.GetUint(0))
               : nullptr;
}

// The name is that of the monster that HolyThing points to, so a missing row at either step gives
// an empty text.
std::string WarPossessionHelper::GetHolythingName(Row<HolyThingLowData::HolyThingInfoInfo> relic) {
    const auto monster = relic ? LowDataMgr::GetEnemyInfo(relic->HolyThing) : nullptr;
    return monster ? GetLocale(monster->Name) : "";
}

// Whole hours, the rest is dropped: 7200 seconds read as 2, 5400 as 1. A limit of 0 means
// unlimited.
std::string WarPossessionHelper::GetOccupationLimitTimeStr(Row<HolyThingLowData::HolyThingInfoInfo> relic) {
    constexpr uint32_t unlimited = 10000351, hours = 10021017;
    if (!relic) return "";
    return relic->OccupationLimitTime ? GetLocale(hours, relic->OccupationLimitTime / 3600)
                                      : GetLocale(unlimited);
}

// A lowest rank of 0 means that the relic is open to guilds of any rank.
std::string WarPossessionHelper::GetOccupationPossibleGuildRankStr(
    Row<HolyThingLowData::HolyThingInfoInfo> relic) {
    constexpr uint32_t anyGuild = 10000563, fromRank = 10021018;
    if (!relic) return "";
    return relic->OccupationGuildLowestRanking ? GetLocale(fromRank, relic->OccupationGuildLowestRanking)
                                               : GetLocale(anyGuild);
}

// Takes minutes, as GetHolyThingMaxOccupationTime() gives them for Minute, and that returns
// noLimit unconverted. The time is cut to the limit, so 130 of 120 reads as 120 of 120.
std::string WarPossessionHelper::GetHolyThingOccupationLimitStr(int64_t CurrentTime, uint32_t MaxLimitTime) {
    constexpr uint32_t minutes = 10000759, minutesOf = 10000760;
    return MaxLimitTime == noLimit
               ? GetLocale(minutes, CurrentTime)
               : GetLocale(minutesOf, std::min<int64_t>(MaxLimitTime, CurrentTime), MaxLimitTime);
}

std::string WarPossessionHelper::GetBonusPercentageStr(const Rec<HolyThingInfo>& relic) {
    // Not normalised, because the percent sign is part of the text: 10 gives +10%, and without a
    // bonus it reads +0%.
    return formatText("+{0}%", GetBonusPercentage(relic, false));
}

// Minutes don't roll over into hours: 125 seconds give 2 and 5, 3700 give 61 and 40.
std::string WarPossessionHelper::GetInvincibilityStringByTimeSpan(TimeSpan left) {
    constexpr uint32_t minutesAndSeconds = 10021035;
    const auto seconds = int64_t(left.totalSeconds());
    return GetLocale(minutesAndSeconds, seconds / 60, seconds % 60);
}

}  // namespace halvard
