/*
 * Works out how much a held relic has stacked up. holdOf() turns the server's records into the
 * seconds since the last claim and the seconds already claimed today. stackedSeconds() cuts these
 * to the daily limit and to whole terms, and stackedReward() turns them into a number of items,
 * with a bonus for the later part. The functions in WarPossessionHelper feed a relic's record
 * through this chain and give 0 where there is no hold.
 */
#include "client/game/rules/relics/RelicRewards.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "client/data/ConfigLookups.h"
#include "client/data/GuildLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/HolyThingLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/rules/time/ResetTimes.h"
#include "client/game/store/RelicStore.h"
#include "client/net/protocol/guild_records.h"

namespace halvard {

using Relic = HolyThingLowData::HolyThingInfoInfo;
using enum eWarPossessionRewardType;

namespace {

constexpr uint32_t minute = 60;

// Seconds of stacked time from which on the rewards are higher
int64_t bonusBegins() {
    // With noLimit as the fallback, a missing row puts the bonus out of reach instead of starting
    // it at once.
    constexpr uint32_t row = 10900003;
    return LowDataMgr::GetConfigValue(row, WarPossessionHelper::noLimit);
}

// In percent, so 10 means a tenth more. A missing row or a negative value gives 0, so the bonus
// can't lower a reward.
float bonusRate() {
    constexpr uint32_t row = 10900004;
    const auto config = LowDataMgr::GetConfigInfo(row);
    return config ? std::max<float>(config->ConfigValuePer, 0) : 0;
}

Row<Relic> rowOf(const Rec<HolyThingInfo>& relic) {
    return relic ? LowDataMgr::GetHolyThingInfoInfo(relic->hallows_id) : nullptr;
}

// None while nobody holds it. The seconds are negative if the clock has not caught up yet.
std::optional<RelicHold> holdOf(const Rec<HolyThingInfo>& relic) {
    const auto row = rowOf(relic);
    // rowOf() gives no row for a null relic, so this test must come before the relic is read.
    if (!row || relic->guild_gsn == 0u) return {};
    DateTime start = UILogic::GetDate(*relic->occupation_reg_dt);
    RelicHold hold;
    // The claim record is shared by the guild's relics of one grade, so it may be older than the
    // capture of this one. The later of the two dates counts: captured at 10:00 and claimed at
    // 9:00, the time runs from 10:00.
    if (const auto last = RelicStore::instance()->GetHolyThingRewardInfo(relic->guild_gsn, row->Grade)) {
        const DateTime claim = UILogic::GetDate(*last->last_reward_dt);
        // Only a claim made today uses up today's limit: 58 minutes become 3480 seconds.
        if (UILogic::IsServerTimeCurrentDay(claim)) hold.claimedToday = int64_t(minute) * last->reward_minute;
        start = std::max(start, claim);
    }
    // A date at the epoch means that none was set; counting from it would stack up decades.
    if (start.year() <= 1970) return {};
    hold.seconds = int64_t((UILogic::serverTime() - start).totalSeconds());
    return hold;
}

}  // namespace

RelicReward rewardOf(const Relic& relic, eWarPossessionRewardType type) {
    return type == Reward1 ? RelicReward{relic.OccupationRewardChargeTerm1, relic.OccupationRewardItem1,
                                         relic.OccupationRewardItemValue1}
                           : RelicReward{relic.OccupationRewardChargeTerm2, relic.OccupationRewardItem2,
                                         relic.OccupationRewardItemValue2};
}

// With a limit of 7200, 3480 claimed today and 5000 held, 3720 seconds are left, and a term of 600
// makes that 3600. A limit of 0 means none, and a term of 0 earns nothing. Negative time, from the
// clock or from claims beyond the limit, counts as 0.
int64_t stackedSeconds(const Relic& relic, eWarPossessionRewardType type, RelicHold hold) {
    const int64_t term = rewardOf(relic, type).term, limit = relic.OccupationLimitTime;
    if (limit) hold.seconds = std::min(hold.seconds, limit - hold.claimedToday);
    return term ? std::max<int64_t>(hold.seconds, 0) / term * term : 0;
}

// Time up to bonusBegins() pays the plain count, time after it the raised one. With term 600,
// count 5, a bonus of 10 percent from 3600 on and 6000 seconds, that is 6 terms for 30 and 4 terms
// for 22, so 52.
uint64_t stackedReward(const Relic& relic, eWarPossessionRewardType type, RelicHold hold) {
    const auto [term, item, count] = rewardOf(relic, type);
    const int64_t seconds = stackedSeconds(relic, type, hold), plain = std::min(seconds, bonusBegins());
    // Also keeps a term of 0 out of the divisions below, as stackedSeconds() gives 0 for it.
    if (seconds == 0) return 0;
    // As a decimal number: 1.1f is a little more than that.
    const double factor = std::round((1 + bonusRate() / 100) * 1e6) / 1e6;
    return uint64_t(factor * count * double((seconds - plain) / term)) + uint64_t(plain / term) * count;
}

namespace WarPossessionHelper {

// A hold exists only if the row does, so the row is dereferenced without another test.
int64_t GetStackRewardSecond(eWarPossessionRewardType type, const Rec<HolyThingInfo>& relic) {
    const auto hold = holdOf(relic);
    return hold ? stackedSeconds(*rowOf(relic), type, *hold) : 0;
}

uint64_t GetStackRewardValue(eWarPossessionRewardType type, const Rec<HolyThingInfo>& relic) {
    const auto hold = holdOf(relic);
    return hold ? stackedReward(*rowOf(relic), type, *hold) : 0;
}

// The reward that has stacked longer decides. Exactly at bonusBegins() it is still false, as
// stackedReward() then has no seconds left for the higher rate.
bool isPossibleOccupationBonusBuff(const Rec<HolyThingInfo>& relic) {
    return std::max(GetStackRewardSecond(Reward1, relic), GetStackRewardSecond(Reward2, relic)) >
           bonusBegins();
}

float GetBonusPercentage(const Rec<HolyThingInfo>& relic, bool isNormalize) {
    if (!isPossibleOccupationBonusBuff(relic)) return 0;
    return isNormalize ? bonusRate() / 100 : bonusRate();
}

// noLimit comes back for both units, so compare with it before calculating with the result.
uint32_t GetHolyThingMaxOccupationTime(Row<Relic> relic, eWarPossessionTimeType type) {
    if (!relic) return 0;
    if (relic->OccupationLimitTime == 0) return noLimit;
    return type == eWarPossessionTimeType::Minute ? relic->OccupationLimitTime / minute
                                                  : relic->OccupationLimitTime;
}

// Today's claims are added back: 4000 seconds held and 3480 claimed make 7480, which a limit of
// 7200 cuts to 120 minutes.
int64_t GetHolyThingLimitOccupationMinute(const Rec<HolyThingInfo>& relic) {
    const auto hold = holdOf(relic);
    if (!hold) return 0;
    const int64_t most = GetHolyThingMaxOccupationTime(rowOf(relic), eWarPossessionTimeType::Second);
    const int64_t seconds = hold->seconds + hold->claimedToday;
    return std::max<int64_t>(most == noLimit ? seconds : std::min(seconds, most), 0) / minute;
}

// Both times must be in the same unit. The result can exceed 1, since CurrentTime is not cut to
// the limit.
float GetHolyThingOccupationLimitPer(int64_t CurrentTime, uint32_t MaxLimitTime, float DefaultValue) {
    return MaxLimitTime == noLimit || MaxLimitTime == 0 ? DefaultValue
                                                        : float(CurrentTime) / float(MaxLimitTime);
}

// Only whole terms count as used: 100 minutes claimed are 6000 seconds, with a term of 3600 just
// 3600 of them count, and 7200 leaves 3600. The min keeps the unsigned subtraction from wrapping
// when more was claimed than the limit.
uint32_t MaxLimitTimeRewardTimeConvert(uint32_t MaxLimitTimeSecond, uint32_t ChargeTermSecond,
                                       uint32_t rewardMinute) {
    const uint64_t claimed = uint64_t(rewardMinute) * minute;
    const uint64_t counted = ChargeTermSecond ? claimed / ChargeTermSecond * ChargeTermSecond : 0;
    return uint32_t(MaxLimitTimeSecond - std::min<uint64_t>(counted, MaxLimitTimeSecond));
}

int64_t GetHolyThingCurrentOccupationTime(const Rec<HolyThingInfo>& relic, eWarPossessionTimeType type) {
    const auto hold = holdOf(relic);
    const int64_t seconds = hold ? std::max<int64_t>(hold->seconds, 0) : 0;
    return type == eWarPossessionTimeType::Minute ? seconds / minute : seconds;
}

}  // namespace WarPossessionHelper
}  // namespace halvard
