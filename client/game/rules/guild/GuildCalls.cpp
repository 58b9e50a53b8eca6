#include "client/game/rules/guild/GuildCalls.h"

#include "client/game/requests/GuildMemberRequests.h"
#include "client/game/requests/GuildQuestRequests.h"
#include "client/game/requests/GuildRequests.h"
#include "client/game/requests/GuildStorageRequests.h"
#include "client/game/rules/shared/ServerCall.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_records.h"

namespace halvard {

void UILogic::ServerGuildRequireInfo(uint64_t GuildGsn, Action<bool> SuccessCB) {
    MClient::GuildRequireInfo(GuildGsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildInvitationInfo(uint64_t GuildGsn, Action<bool> SuccessCB) {
    MClient::GuildInvitationInfo(GuildGsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildInvitation(const std::string& inTargetNickName, Action<bool> SuccessCB) {
    MClient::GuildInvitation(inTargetNickName, replyTo(SuccessCB));
}

void UILogic::ServerGuildDungeonOpen(uint32_t DungeonTid, Action<bool> SuccessCB) {
    MClient::GuildDungeonOpen(DungeonTid, replyTo(SuccessCB));
}

void UILogic::ServerGuildQuestComplete(uint32_t QuestTid, Action<bool> SuccessCB) {
    MClient::GuildQuestComplete(QuestTid, replyTo(SuccessCB));
}

void UILogic::ServerGuildQuestAdditem(uint32_t QuestTid, uint32_t ItemTid, uint32_t ItemCnt,
                                      Action<bool> SuccessCB) {
    MClient::GuildQuestAdditem(QuestTid, ItemTid, ItemCnt, replyTo(SuccessCB));
}

void UILogic::ServerGetGuildQestInfo(Action<bool> SuccessCB) {
    const auto guild = GuildStore::instance()->m_GuildInfo;
    if (!guild) return SuccessCB(false);
    MClient::GetGuildQestInfo(guild->GuildGsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildMonsterContributionList(Action<bool> SuccessCB) {
    const auto guild = GuildStore::instance()->m_GuildInfo;
    if (!guild) return SuccessCB(false);
    MClient::GuildMonsterContributionList(guild->GuildGsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildMonsterContributionUnitList(uint64_t inContributionGsn, Action<bool> SuccessCB) {
    if (!GuildStore::instance()->m_GuildInfo) return SuccessCB(false);
    MClient::GuildMonsterContributionUnitList(inContributionGsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildStorageAcquireReceive(const std::vector<uint64_t>& Gsns, Action<bool> SuccessCB) {
    MClient::GuildStorageAcquireReceive(Gsns, replyTo(SuccessCB));
}

void UILogic::ServerGuildStorageItemDelete(uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemTid,
                                           uint64_t ItemCnt, Action<bool> SuccessCB) {
    MClient::GuildStorageItemDelete(ItemType, ItemGsn, ItemTid, ItemCnt, replyTo(SuccessCB));
}

void UILogic::ServerGuildStorageProfitDistribution(const std::vector<uint64_t>& TargetGsns, uint32_t ItemTid,
                                                   uint64_t ItemCnt, Action<bool> SuccessCB) {
    MClient::GuildStorageProfitDistribution(TargetGsns, ItemTid, ItemCnt, replyTo(SuccessCB));
}

void UILogic::ServerGuildStorageAddSlot(uint32_t AddSlotCnt, Action<bool> SuccessCB) {
    MClient::GuildStorageAddSlot(AddSlotCnt, replyTo(SuccessCB));
}

void UILogic::ServerGuildStorageItemSell(uint32_t ItemType, uint64_t ItemGsn, uint32_t ItemTid,
                                         uint64_t ItemCnt, uint64_t Price, Action<bool> SuccessCB) {
    MClient::GuildStorageItemSell(ItemType, ItemGsn, ItemTid, ItemCnt, Price, replyTo(SuccessCB));
}

void UILogic::ServerGuildStorageItemSellCancel(uint64_t Gsn, Action<bool> SuccessCB) {
    MClient::GuildStorageItemSellCancel(Gsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildStorageItemBuy(uint64_t Gsn, Action<bool> SuccessCB) {
    MClient::GuildStorageItemBuy(Gsn, replyTo(SuccessCB));
}

void UILogic::ServerGuildStorageItemSellAddfare(uint64_t Gsn, Action<bool> SuccessCB) {
    MClient::GuildStorageItemSellAddfare(Gsn, replyTo(SuccessCB, Wait::SilentChecked));
}

void UIGuildHelper::ServerGuildGetTotalRanking(Action<const Records<GuildRankingInfo>&> callback) {
    MClient::GuildGetTotalRanking(0, UILogic::replyTo([callback](const Rec<ResGuildGetTotalRanking>& reply) {
                                      callback(reply->listGuildRankingInfo);
                                  }));
}

}  // namespace halvard
