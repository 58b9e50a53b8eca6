#pragma once

// What a relic brings the guild that holds it: two rewards that grow until its master claims them. All relics
// of one grade share the record of the guild's last claim.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/guild_records.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class eWarPossessionRewardType { Reward1, Reward2 };
enum class eWarPossessionTimeType { Second, Minute };

// The count comes once in so many seconds.
struct RelicReward {
    uint32_t term, item, count;
};
RelicReward rewardOf(const HolyThingLowData::HolyThingInfoInfo& relic, eWarPossessionRewardType);

// How long a guild has held a relic since it last claimed, and what that day's claims have counted.
struct RelicHold {
    int64_t seconds = 0, claimedToday = 0;
};
int64_t stackedSeconds(const HolyThingLowData::HolyThingInfoInfo& relic, eWarPossessionRewardType, RelicHold);
uint64_t stackedReward(const HolyThingLowData::HolyThingInfoInfo& relic, eWarPossessionRewardType, RelicHold);

// By what the server has told of a relic. Without that, and for one that nobody holds, there is nothing.
namespace WarPossessionHelper {

inline constexpr uint32_t noLimit = UINT32_MAX;

int64_t GetStackRewardSecond(eWarPossessionRewardType, const Rec<HolyThingInfo>& relic);
uint64_t GetStackRewardValue(eWarPossessionRewardType, const Rec<HolyThingInfo>& relic);

// Whoever holds a relic for long gets more for the time that follows.
bool isPossibleOccupationBonusBuff(const Rec<HolyThingInfo>& relic);
float GetBonusPercentage(const Rec<HolyThingInfo>& relic, bool isNormalize);  // normalised, 1 is the whole

// The time that counts for rewards on one day: its most, and how much of it has passed.
uint32_t GetHolyThingMaxOccupationTime(Row<HolyThingLowData::HolyThingInfoInfo>, eWarPossessionTimeType);
int64_t GetHolyThingLimitOccupationMinute(const Rec<HolyThingInfo>& relic);
float GetHolyThingOccupationLimitPer(int64_t CurrentTime, uint32_t MaxLimitTime, float DefaultValue);
uint32_t MaxLimitTimeRewardTimeConvert(uint32_t MaxLimitTimeSecond, uint32_t ChargeTermSecond,
                                       uint32_t rewardMinute);  // seconds that are left of it

// Since the last claim, whatever the limit
int64_t GetHolyThingCurrentOccupationTime(const Rec<HolyThingInfo>& relic, eWarPossessionTimeType);

}  // namespace WarPossessionHelper
}  // namespace halvard
