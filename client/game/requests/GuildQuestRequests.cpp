/*
 * Sends the requests for guild quests and for the record of guild hunts, each with the caller's
 * callback. The quest list goes by guild, and the steps of a quest by its QuestTid.
 */
#include "client/game/requests/GuildQuestRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/guild_quests.h"

namespace halvard {

void MClient::GetGuildQestInfo(uint64_t GuildGsn, OnReply<ResGetGuildQestInfo> callback) {
    ask(ReqGetGuildQestInfo{.GuildGsn = GuildGsn}, callback);
}

void MClient::GuildQuestComplete(uint32_t QuestTid, OnReply<ResGuildQuestComplete> callback) {
    ask(ReqGuildQuestComplete{.QuestTid = QuestTid}, callback);
}

// Three numbers of one type, in the order quest, item, count: 10, 20, 3 hands in three of item 20
// for quest 10.
void MClient::GuildQuestAdditem(uint32_t QuestTid, uint32_t ItemTid, uint32_t ItemCnt,
                                OnReply<ResGuildQuestAdditem> callback) {
    ask(ReqGuildQuestAdditem{.QuestTid = QuestTid, .ItemTid = ItemTid, .ItemCnt = ItemCnt}, callback);
}

void MClient::GuildMonsterContributionList(uint64_t ullGuildGsn,
                                           OnReply<ResGuildMonsterContributionList> callback) {
    ask(ReqGuildMonsterContributionList{.ullGuildGsn = ullGuildGsn}, callback);
}

// Takes the Gsn of one contribution, not of the guild as the list above does. Both are uint64_t,
// so the compiler will not tell them apart.
void MClient::GuildMonsterContributionUnitList(uint64_t ullGuildMonsterContributionGsn,
                                               OnReply<ResGuildMonsterContributionUnitList> callback) {
    ask(ReqGuildMonsterContributionUnitList{.ullGuildMonsterContributionGsn = ullGuildMonsterContributionGsn},
        callback);
}

}  // namespace halvard
