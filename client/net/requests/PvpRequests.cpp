/*
 * Turns each PvP call into one request record and hands it to ask, together with the callback for
 * the typed answer. No function here keeps state or relies on an earlier call.
 */
#include "client/net/requests/PvpRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/pvp.h"

namespace halvard {

void MClient::PvpListInfo(OnReply<ResPvpListInfo> callback) {
    ReqPvpListInfo request;
    request.bIsReq = true;
    ask(request, callback);
}

void MClient::PvpDetailInfo(uint64_t ullPvpListGsn, OnReply<ResPvpDetailInfo> callback) {
    ReqPvpDetailInfo request;
    request.ullPvpListGsn = ullPvpListGsn;
    ask(request, callback);
}

void MClient::SetPvpText(const std::string& Wintext, const std::string& Losetext,
                         const std::string& Teasetext, OnReply<ResSetPvpText> callback) {
    ReqSetPvpText request;
    request.WinText = Wintext;
    request.LoseText = Losetext;
    request.TeaseText = Teasetext;
    ask(request, callback);
}

void MClient::PvpMockery(uint64_t pvp_list_gsn, OnReply<ResPvpMockery> callback) {
    ReqPvpMockery request;
    request.pvp_list_gsn = pvp_list_gsn;
    ask(request, callback);
}

void MClient::PvpRevenge(uint64_t pvp_list_gsn, OnReply<ResPvpRevenge> callback) {
    // The request is filled with 32 bits, so a larger number would be cut to a different one:
    // 4294967297 would become 1. The callback gets an empty answer instead, before this call
    // returns.
    if (pvp_list_gsn > UINT32_MAX) return callback({});
    ReqPvpRevenge request;
    request.pvp_list_gsn = uint32_t(pvp_list_gsn);
    ask(request, callback);
}

}  // namespace halvard
