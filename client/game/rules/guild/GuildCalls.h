#pragma once

// The requests of the guild screens, behind the wait indicator (client/game/requests/ServerCall.h).

#include <cstdint>
#include <string>
#include <vector>

#include "client/net/protocol/forward/guild.h"
#include "client/net/protocol/forward/guild_records.h"
#include "engine/core/Rec.h"
#include "engine/objects/Action.h"

namespace halvard {

enum class eGuildLegion : uint32_t;
enum class eGuildPosition : uint32_t;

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

// A callback without a bool runs only after a success. What needs a guild does nothing without one.
namespace UIGuildHelper {

// The texts, the mark and the rule for joining: a change of one sends the others as they are.
struct GuildSettings {
    uint32_t JoinType = 0, MarkIconId = 0, MarkBackId = 0;
    std::string NoticeMsg, Introduce;

    GuildSettings() = default;
    explicit GuildSettings(const GuildInfo&);
};
void ServerGuildInfoModify(const GuildSettings& settings, Action<> successCallback = {},
                           Action<> failCallback = {});
void SetGuildLinkURL(const std::string& url, Action<bool> SuccessCB);

void ServerGetGuildInfo();
void ServerGuildGetRecommendation(Action<const std::vector<Rec<GuildRankingInfo>>&> SuccessCB);
void ServerGuildGetTotalRanking(Action<const std::vector<Rec<GuildRankingInfo>>&> SuccessCB);
void ServerGuildSearch(const std::string& inGuildName, Action<const std::vector<Rec<GuildInfo>>&> SuccessCB);

// Members
void ServerGuildMemberAppoint(uint64_t TargetCuid, eGuildPosition Position, eGuildLegion Legion,
                              Action<> SuccessCB);
void ServerGuildMasterDelegate(uint64_t TargetCuid, Action<> SuccessCB);
void ServerGuildMasterChange(uint64_t inCuid, Action<> SuccessCB);  // takes the place of this master
void ServerGuildMemberKick(uint64_t TargetCuid, Action<> SuccessCB);
void ServerGuildMemberTeleport(uint64_t inMemberGsn, Action<> SuccessCB);
void ServerGuildLegionMemberAllRelease(eGuildLegion legion, Action<> SuccessCB);

// Applications to the guild, and its invitations
void ServerGuildRequireAccept(uint64_t TargetCuid, Action<> SuccessCB);
void ServerGuildRequireDecline(uint64_t TargetCuid, Action<> SuccessCB);
void ServerGuildInvitationCancel(uint64_t TargetCuid, Action<> SuccessCB);

void claimReward(uint32_t quest);  // of the whole guild

// The lists of the storage
void ServerGuildStorageGetTotalList(Action<> SuccessCB);
void ServerGuildStorageGetSellList(Action<> SuccessCB);
void ServerGuildStorageGetSellHistoryList(Action<> SuccessCB);

}  // namespace UIGuildHelper

}  // namespace halvard
