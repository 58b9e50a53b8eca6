#include "client/net/requests/GuildQuestRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/guild_quests.h"
#include "client/net/protocol/guild_raid.h"

namespace halvard {

void MClient::GetGuildQestInfo(uint64_t GuildGsn, OnReply<ResGetGuildQestInfo> callback) {
    ReqGetGuildQestInfo request;
    request.GuildGsn = GuildGsn;
    ask(request, callback);
}

void MClient::GuildQuestComplete(uint32_t QuestTid, OnReply<ResGuildQuestComplete> callback) {
    ReqGuildQuestComplete request;
    request.QuestTid = QuestTid;
    ask(request, callback);
}

void MClient::GuildQuestAdditem(uint32_t QuestTid, uint32_t ItemTid, uint32_t ItemCnt,
                                OnReply<ResGuildQuestAdditem> callback) {
    ReqGuildQuestAdditem request;
    request.QuestTid = QuestTid;
    request.ItemTid = ItemTid;
    request.ItemCnt = ItemCnt;
    ask(request, callback);
}

void MClient::GuildDungeonOpen(uint32_t DungeonTid, OnReply<ResGuildDungeonOpen> callback) {
    ReqGuildDungeonOpen request;
    request.DungeonTid = DungeonTid;
    ask(request, callback);
}

void MClient::GuildMonsterContributionList(uint64_t ullGuildGsn,
                                           OnReply<ResGuildMonsterContributionList> callback) {
    ReqGuildMonsterContributionList request;
    request.ullGuildGsn = ullGuildGsn;
    ask(request, callback);
}

void MClient::GuildMonsterContributionUnitList(uint64_t ullGuildMonsterContributionGsn,
                                               OnReply<ResGuildMonsterContributionUnitList> callback) {
    ReqGuildMonsterContributionUnitList request;
    request.ullGuildMonsterContributionGsn = ullGuildMonsterContributionGsn;
    ask(request, callback);
}

}  // namespace halvard
