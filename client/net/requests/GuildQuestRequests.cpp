/*
 * Sends requests for guild quests, guild dungeons and guild monster contributions. Quest and
 * dungeon actions carry only table ids and counts, while the info and contribution queries carry a
 * 64-bit number.
 */
#include "client/net/requests/GuildQuestRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_raid.h"

namespace halvard {

void MClient::GetGuildQestInfo(uint64_t GuildGsn, OnReply<ResGetGuildQestInfo> callback) {
    ask(with(&ReqGetGuildQestInfo::GuildGsn, GuildGsn), callback);
}

void MClient::GuildQuestComplete(uint32_t QuestTid, OnReply<ResGuildQuestComplete> callback) {
    ask(with(&ReqGuildQuestComplete::QuestTid, QuestTid), callback);
}

// All three arguments are uint32_t, so order matters: (10, 20, 3) sends quest 10, item 20, count
// 3.
void MClient::GuildQuestAdditem(uint32_t QuestTid, uint32_t ItemTid, uint32_t ItemCnt,
                                OnReply<ResGuildQuestAdditem> callback) {
    ReqGuildQuestAdditem request;
    request.QuestTid = QuestTid;
    request.ItemTid = ItemTid;
    request.ItemCnt = ItemCnt;
    ask(request, callback);
}

void MClient::GuildDungeonOpen(uint32_t DungeonTid, OnReply<ResGuildDungeonOpen> callback) {
    ask(with(&ReqGuildDungeonOpen::DungeonTid, DungeonTid), callback);
}

void MClient::GuildMonsterContributionList(uint64_t ullGuildGsn,
                                           OnReply<ResGuildMonsterContributionList> callback) {
    ask(with(&ReqGuildMonsterContributionList::ullGuildGsn, ullGuildGsn), callback);
}

// Expects the number of one contribution, not the guild number GuildMonsterContributionList takes.
// Both are uint64_t, so the wrong one compiles and goes out unnoticed.
void MClient::GuildMonsterContributionUnitList(uint64_t ullGuildMonsterContributionGsn,
                                               OnReply<ResGuildMonsterContributionUnitList> callback) {
    ask(with(&ReqGuildMonsterContributionUnitList::ullGuildMonsterContributionGsn,
             ullGuildMonsterContributionGsn),
        callback);
}

}  // namespace halvard
