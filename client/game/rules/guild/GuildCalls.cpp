/*
 * Sends the guild's requests to the server and hands the answers to the caller's callback. The
 * UILogic functions report a bool, and those that look for the player's guild first answer false
 * at once if there is none. The UIGuildHelper functions that send by themselves pass
 * Wait::Unchecked instead. Some of them send nothing when their condition fails, and then the
 * callback isn't called either, so a caller must know which kind it uses.
 */
#include "client/game/rules/guild/GuildCalls.h"

#include "client/base/EventListner.h"
#include "client/game/events/GuildEvents.h"
#include "client/game/requests/GuildMemberRequests.h"
#include "client/game/requests/GuildQuestRequests.h"
#include "client/game/requests/GuildRaidRequests.h"
#include "client/game/requests/GuildRequests.h"
#include "client/game/requests/GuildStorageRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/guild/UIGuildHelper.h"
#include "client/game/store/GuildStore.h"
#include "client/net/protocol/guild.h"
#include "client/net/protocol/guild_records.h"
#include "client/services/Toasts.h"
#include "engine/text/Text.h"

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
    // The request needs the guild's serial. Without a guild the caller is told false at once and
    // nothing is sent, so it has to expect its callback before this returns.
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
    // The guild's serial isn't sent here; the test only keeps a player without a guild from
    // asking.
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

// Differs from its neighbours in the wait: SilentChecked instead of the default.
void UILogic::ServerGuildStorageItemSellAddfare(uint64_t Gsn, Action<bool> SuccessCB) {
    MClient::GuildStorageItemSellAddfare(Gsn, replyTo(SuccessCB, Wait::SilentChecked));
}

namespace UIGuildHelper {
namespace {

constexpr auto kUnchecked = UILogic::Wait::Unchecked;

// The callback comes before the text. Both are captured by value, as the handler runs after this
// function has returned.
auto tells(const Action<>& callback, uint32_t text) {
    return UILogic::replyTo([callback, text] { callback(), tellPlayer(text); }, kUnchecked);
}

// With the serial of the player's guild, if there is one.
template <class Res>
void askAboutGuild(void (*request)(uint64_t, OnReply<Res>), const Action<>& callback) {
    const auto guild = GuildStore::instance()->m_GuildInfo;
    // Without a guild, or with serial 0, nothing is sent and the callback never runs, so callers
    // mustn't count on it. The UILogic functions above answer false in the first case.
    if (guild && guild->GuildGsn != 0u) request(guild->GuildGsn, UILogic::replyTo(callback, kUnchecked));
}

}  // namespace

// Starts with the values that the guild has now. ServerGuildInfoModify() sends all five, so a
// caller who wants to change only the notice still needs the others filled in.
GuildSettings::GuildSettings(const GuildInfo& guild)
    : JoinType(guild.JoinType),
      MarkIconId(guild.MarkIconId),
      MarkBackId(guild.MarkBackId),
      NoticeMsg(guild.GuildNoticeMsg),
      Introduce(guild.Introduce) {}

// The bool of the reply picks one of the two callbacks; they never both run for one reply.
void ServerGuildInfoModify(const GuildSettings& settings, Action<> successCallback, Action<> failCallback) {
    MClient::GuildInfoModify(
        settings.JoinType, settings.MarkIconId, settings.MarkBackId, settings.NoticeMsg, settings.Introduce,
        UILogic::replyTo([=](bool isDone) { isDone ? successCallback() : failCallback(); }, kUnchecked));
}

void SetGuildLinkURL(const std::string& url, Action<bool> SuccessCB) {
    MClient::SetGuildLinkPath(url, UILogic::replyTo(SuccessCB, kUnchecked));
}

void ServerGetGuildInfo() {
    // No callback is given, so the caller doesn't learn from this when the answer is there.
    askAboutGuild(MClient::GetGuildInfo, {});
}

// The callback gets a reference to the list within the reply. One that needs the entries later
// should keep a copy of its own.
void ServerGuildGetRecommendation(Action<const Records<GuildRankingInfo>&> SuccessCB) {
    MClient::GuildGetRecommendation(0, UILogic::replyTo(
                                           [SuccessCB](const Rec<ResGuildGetRecommendation>& reply) {
                                               SuccessCB(reply->listGuildRankingInfo);
                                           },
                                           kUnchecked));
}

void ServerGuildGetTotalRanking(Action<const Records<GuildRankingInfo>&> SuccessCB) {
    MClient::GuildGetTotalRanking(0, UILogic::replyTo(
                                         [SuccessCB](const Rec<ResGuildGetTotalRanking>& reply) {
                                             SuccessCB(reply->listGuildRankingInfo);
                                         },
                                         kUnchecked));
}

// The list is handed on even if it is empty, so the callback has to deal with a search that finds
// nothing.
void ServerGuildSearch(const std::string& inGuildName, Action<const Records<GuildInfo>&> SuccessCB) {
    MClient::GuildSearch(
        inGuildName,
        UILogic::replyTo([SuccessCB](const Rec<ResGuildSearch>& reply) { SuccessCB(reply->listGuildInfo); },
                         kUnchecked));
}

// Position and legion go in one request, so a caller who changes only one must pass the present
// value of the other.
void ServerGuildMemberAppoint(uint64_t TargetCuid, eGuildPosition Position, eGuildLegion Legion,
                              Action<> SuccessCB) {
    MClient::GuildMemberAppoint(TargetCuid, uint32_t(Position), uint32_t(Legion),
                                UILogic::replyTo(SuccessCB, kUnchecked));
}

void ServerGuildMasterDelegate(uint64_t TargetCuid, Action<> SuccessCB) {
    constexpr uint32_t handedOver = 10004822;
    MClient::GuildMasterDelegate(TargetCuid, tells(SuccessCB, handedOver));
}

// Unlike the call above, this shows the player no text of its own.
void ServerGuildMasterChange(uint64_t inCuid, Action<> SuccessCB) {
    MClient::GuildMasterChange(inCuid, UILogic::replyTo(SuccessCB, kUnchecked));
}

void ServerGuildMemberKick(uint64_t TargetCuid, Action<> SuccessCB) {
    constexpr uint32_t notInTheDungeon = 10004823, isExpelled = 19000371;
    // In the guild's dungeon the player only gets a text: the request isn't sent and the callback
    // doesn't run.
    if (IsGuildDungeonStage()) return tellPlayer(notInTheDungeon);
    // The name is taken before the request, because the member may be gone from the store when the
    // reply comes. Its tags are escaped, as it becomes part of a text.
    const auto member = GuildStore::instance()->GetGuildMemberInfo(TargetCuid);
    const std::string name = member ? escapeTags(member->nickname) : "";
    MClient::GuildMemberKick(TargetCuid, UILogic::replyTo(
                                             [SuccessCB, name] {
                                                 SuccessCB();
                                                 // For a member that the store didn't know the
                                                 // request is sent all the same, but there is no name
                                                 // to put in the text, so none is shown.
                                                 if (!name.empty()) tellPlayer(isExpelled, name);
                                             },
                                             kUnchecked));
}

void ServerGuildMemberTeleport(uint64_t inMemberGsn, Action<> SuccessCB) {
    const auto store = GuildStore::instance();
    // Needs a guild and a list of members that isn't empty, otherwise nothing happens. The member
    // is named by a Gsn here, not by a Cuid as in the calls above.
    if (store->m_GuildInfo && !store->GuildMemberInfos.empty())
        MClient::GuildMemberTeleport(inMemberGsn, UILogic::replyTo(SuccessCB, kUnchecked));
}

void ServerGuildLegionMemberAllRelease(eGuildLegion legion, Action<> SuccessCB) {
    // Nothing is sent without a guild or with serial 0. The legion is cast to the request's own
    // type by its value, so both types must number the legions alike.
    const auto guild = GuildStore::instance()->m_GuildInfo;
    if (guild && guild->GuildGsn != 0u)
        MClient::GuildLegionMemberAllRelease(EGuildLegion(legion), UILogic::replyTo(SuccessCB, kUnchecked));
}

// Accepting and declining both show a text after the callback, while cancelling an invitation
// shows none.
void ServerGuildRequireAccept(uint64_t TargetCuid, Action<> SuccessCB) {
    constexpr uint32_t isAccepted = 19000055;
    MClient::GuildRequireAccept(TargetCuid, tells(SuccessCB, isAccepted));
}

void ServerGuildRequireDecline(uint64_t TargetCuid, Action<> SuccessCB) {
    constexpr uint32_t isDeclined = 19000056;
    MClient::GuildRequireDecline(TargetCuid, tells(SuccessCB, isDeclined));
}

void ServerGuildInvitationCancel(uint64_t TargetCuid, Action<> SuccessCB) {
    MClient::GuildInvitationCancel(TargetCuid, UILogic::replyTo(SuccessCB, kUnchecked));
}

// The event is fired only for a claimed reward, so whoever listens isn't stirred by a refused
// claim.
void claimReward(uint32_t quest) {
    UILogic::ServerGuildQuestComplete(quest, [](bool isClaimed) {
        if (isClaimed) fire(GuildDataUpdateEvent);
    });
}

// This and the two below go through askAboutGuild(), so without a guild their callback never
// comes.
void ServerGuildStorageGetTotalList(Action<> SuccessCB) {
    askAboutGuild(MClient::GuildStorageGetTotalList, SuccessCB);
}

void ServerGuildStorageGetSellList(Action<> SuccessCB) {
    askAboutGuild(MClient::GuildStorageGetSellList, SuccessCB);
}

void ServerGuildStorageGetSellHistoryList(Action<> SuccessCB) {
    askAboutGuild(MClient::GuildStorageGetSellHistoryList, SuccessCB);
}

}  // namespace UIGuildHelper
}  // namespace halvard
