/*
 * Sends the requests about castles and sieges: declaring one, reading about castles and guilds,
 * and fetching records and rankings. Calls about one castle pass its number on unchecked. Those
 * without an argument set a single flag to true instead.
 */
#include "client/game/requests/SiegeRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/siege.h"

namespace halvard {

void MClient::EarlSiegeDeclare(uint32_t uiCastleListTID, OnReply<ResEarlSiegeDeclare> callback) {
    ask(ReqEarlSiegeDeclare{.uiCastleListTID = uiCastleListTID}, callback);
}

void MClient::CastleInfo(uint32_t uiCastleListTID, OnReply<ResCastleInfo> callback) {
    ask(ReqCastleInfo{.uiCastleListTID = uiCastleListTID}, callback);
}

// Asks for the castles as a list, whereas CastleInfo asks about one.
void MClient::CastleInfoListList(OnReply<ResCastleInfoList> callback) {
    ask(ReqCastleInfoList{.bIsReqCastleInfoList = true}, callback);
}

// Limited to one castle by its number, unlike the record and the rankings below, which take no
// castle.
void MClient::SiegeGuildInfoList(uint32_t uiCastleListTID, OnReply<ResSiegeGuildInfoList> callback) {
    ask(ReqSiegeGuildInfoList{.uiCastleListTID = uiCastleListTID}, callback);
}

void MClient::SiegeRecord(OnReply<ResSiegeRecord> callback) {
    ask(ReqSiegeRecord{.bIsReqSiegeRecord = true}, callback);
}

void MClient::SiegeRankingGuild(OnReply<ResSiegeRankingGuild> callback) {
    ask(ReqSiegeRankingGuild{.bIsReqSiegeRankingGuild = true}, callback);
}

void MClient::SiegeRankingUser(OnReply<ResSiegeRankingUser> callback) {
    ask(ReqSiegeRankingUser{.bIsReqSiegeRankingUser = true}, callback);
}

}  // namespace halvard
