#pragma once

// The requests of the guild screens, behind the wait indicator (client/game/rules/shared/ServerCall.h).

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Action.h"
#include "engine/core/Rec.h"

namespace halvard {

struct GuildRankingInfo;

namespace UILogic {

void ServerGuildRequireInfo(uint64_t GuildGsn, Action<bool> SuccessCB);
void ServerGuildInvitationInfo(uint64_t GuildGsn, Action<bool> SuccessCB);
void ServerGuildInvitation(const std::string& inTargetNickName, Action<bool> SuccessCB);

void ServerGuildDungeonOpen(uint32_t DungeonTid, Action<bool> SuccessCB);
void ServerGuildQuestComplete(uint32_t QuestTid, Action<bool> SuccessCB);
void ServerGuildQuestAdditem(uint32_t QuestTid, uint32_t ItemTid, uint32_t ItemCnt, Action<bool> SuccessCB);

// These fail without a guild.
void ServerGetGuildQestInfo(Action<bool> SuccessCB);
void ServerGuildMonsterContributionList(Action<bool> SuccessCB);
void ServerGuildMonsterContributionUnitList(uint64_t inContributionGsn, Action<bool> SuccessCB);

// The storage
void ServerGuildStorageAcquireReceive(const std::vector<uint64_t>& Gsns, Action<bool> SuccessCB);
void ServerGuildStorageItemDelete(uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemTid, uint64_t ItemCnt,
                                  Action<bool> SuccessCB);
void ServerGuildStorageProfitDistribution(const std::vector<uint64_t>& TargetGsns, uint32_t ItemTid,
                                          uint64_t ItemCnt, Action<bool> SuccessCB);
void ServerGuildStorageAddSlot(uint32_t AddSlotCnt, Action<bool> SuccessCB);
void ServerGuildStorageItemSell(uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemTid, uint64_t ItemCnt,
                                uint64_t Price, Action<bool> SuccessCB);
void ServerGuildStorageItemSellCancel(uint64_t Gsn, Action<bool> SuccessCB);
void ServerGuildStorageItemBuy(uint64_t Gsn, Action<bool> SuccessCB);
// Leaves the indicator to the caller, who settles one sale after the other.
void ServerGuildStorageItemSellAddfare(uint64_t Gsn, Action<bool> SuccessCB);

}  // namespace UILogic

namespace UIGuildHelper {

void ServerGuildGetTotalRanking(Action<const std::vector<Rec<GuildRankingInfo>>&> callback);

}  // namespace UIGuildHelper

}  // namespace halvard
