/*
 * Asks for the list of fights and their details, and sends the player's texts, mockery and
 * revenge. Most calls fill a message directly; revenge goes through askAbout.
 */
#include "client/game/requests/PvpRequests.h"

#include "client/game/requests/Serials.h"
#include "client/net/protocol/pvp.h"

namespace halvard {

void MClient::PvpListInfo(OnReply<ResPvpListInfo> callback) {
    ask(ReqPvpListInfo{.bIsReq = true}, callback);
}

void MClient::PvpDetailInfo(uint64_t ullPvpListGsn, OnReply<ResPvpDetailInfo> callback) {
    ask(ReqPvpDetailInfo{.ullPvpListGsn = ullPvpListGsn}, callback);
}

void MClient::SetPvpText(const std::string& Wintext, const std::string& Losetext,
                         const std::string& Teasetext, OnReply<ResSetPvpText> callback) {
    ask(ReqSetPvpText{.WinText = Wintext, .LoseText = Losetext, .TeaseText = Teasetext}, callback);
}

void MClient::PvpMockery(uint64_t pvp_list_gsn, OnReply<ResPvpMockery> callback) {
    ask(ReqPvpMockery{.pvp_list_gsn = pvp_list_gsn}, callback);
}

// The request holds the serial in 32 bits, so one above 4294967295 is not sent and the callback
// gets an empty outcome at once.
void MClient::PvpRevenge(uint64_t pvp_list_gsn, OnReply<ResPvpRevenge> callback) {
    askAbout(&ReqPvpRevenge::pvp_list_gsn, pvp_list_gsn, callback);
}

}  // namespace halvard
