/*
 * Asks about castles, sieges and their rankings, and declares a siege. Calls about one castle
 * carry its uiCastleListTID unchecked; the others take nothing but a callback. All of them go
 * through ask, and none depends on another.
 */
#include "client/net/requests/SiegeRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/siege.h"

namespace halvard {

void MClient::EarlSiegeDeclare(uint32_t uiCastleListTID, OnReply<ResEarlSiegeDeclare> callback) {
    ReqEarlSiegeDeclare request;
    request.uiCastleListTID = uiCastleListTID;
    ask(request, callback);
}

void MClient::CastleInfo(uint32_t uiCastleListTID, OnReply<ResCastleInfo> callback) {
    ReqCastleInfo request;
    request.uiCastleListTID = uiCastleListTID;
    ask(request, callback);
}

void MClient::CastleInfoListList(OnReply<ResCastleInfoList> callback) {
    ReqCastleInfoList request;
    // A question without parameters still fills one field, the flag named after its request. The
    // record, siege ranking and castle list calls all follow this pattern.
    request.bIsReqCastleInfoList = true;
    ask(request, callback);
}

void MClient::SiegeGuildInfoList(uint32_t uiCastleListTID, OnReply<ResSiegeGuildInfoList> callback) {
    ReqSiegeGuildInfoList request;
    request.uiCastleListTID = uiCastleListTID;
    ask(request, callback);
}

void MClient::SiegeRecord(OnReply<ResSiegeRecord> callback) {
    ReqSiegeRecord request;
    request.bIsReqSiegeRecord = true;
    ask(request, callback);
}

void MClient::SiegeRankingGuild(OnReply<ResSiegeRankingGuild> callback) {
    ReqSiegeRankingGuild request;
    request.bIsReqSiegeRankingGuild = true;
    ask(request, callback);
}

void MClient::SiegeRankingUser(OnReply<ResSiegeRankingUser> callback) {
    ReqSiegeRankingUser request;
    // Each ranking has its own flag and answer type, so guild and user rankings are two separate
    // requests.
    request.bIsReqSiegeRankingUser = true;
    ask(request, callback);
}

}  // namespace halvard
