#pragma once

// Who may take part in the war for the relics, claim what one has brought, and give it up.

#include "client/data/tables/Forward.h"
#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/guild_records.h"
#include "client/net/protocol/forward/relics.h"
#include "engine/core/Rec.h"
#include "engine/objects/Action.h"
#include "engine/text/DateTime.h"

namespace halvard::WarPossessionHelper {

bool isContentsOpen();
int32_t PossibleWarPossessionGuildLv();    // -1: no guild may
bool isPossibleWarPossessionGuildLevel();  // false without a guild

// The relic that stands in an area, and whether one is being fought for.
Row<HolyThingLowData::HolyThingInfoInfo> GetHolythingLowData_StageAreaTid(uint32_t area);
bool isBattleCurrenHolyThing(const Rec<MonsterHpInfo>& relic);

// Rights of the master whose guild holds it. With isShowMsg the player is told what is missing.
bool isGetRewardPossible(const Rec<HolyThingInfo>& relic, bool isShowMsg);
bool isPossibleRewardGetTime(const Rec<HolyThingInfo>& relic, bool isShowMsg);  // and something is stacked
bool isOccupationAbandonPossible(const Rec<HolyThingInfo>& relic);
// Only a healthy relic without a shield can be given up; the player is told if it cannot.
bool isGiveUpTime(const Rec<HolyThingInfo>& relic, DateTime invincibleUntil, float health);
float GetOccupationGiveUpHPPercentage(bool isNormalize);

void OnServerGuildGiveUpHolyThing(uint32_t HolyThingTid, Action<bool> CB);
void OnServerGetHolyThingReward(uint32_t HolyThingTid, Action<bool> CB);

float GetHolyThingHpPer(const Rec<MonsterHpInfo>& relic, float DefaultValue);
float GetHolyThingHpPer(int32_t CurrentHp, int32_t MaxHp);
std::string GetHolyThingHpStr(const Rec<MonsterHpInfo>& relic);  // empty without it

// Empty without a relic
Row<StageLowData::StageAreaInfo> GetStageAreaInfoByLowRelicInfo(
    Row<MonsterLowData::MonsterInfo> LowRelicInfo);
std::string GetHolythingName(Row<HolyThingLowData::HolyThingInfoInfo> relic);
std::string GetOccupationLimitTimeStr(Row<HolyThingLowData::HolyThingInfoInfo> relic);
std::string GetOccupationPossibleGuildRankStr(Row<HolyThingLowData::HolyThingInfoInfo> relic);
std::string GetHolyThingOccupationLimitStr(int64_t CurrentTime, uint32_t MaxLimitTime);  // minutes
std::string GetBonusPercentageStr(const Rec<HolyThingInfo>& relic);
std::string GetInvincibilityStringByTimeSpan(TimeSpan left);

}  // namespace halvard::WarPossessionHelper

namespace halvard::MClient {

// The state of the relics. Fails while the content is closed, and unless the player's guild has the level.
void GuildGetHolyThingMonsterData(OnReply<ResGuildGetHolyThingMonsterData> = {});

}  // namespace halvard::MClient
