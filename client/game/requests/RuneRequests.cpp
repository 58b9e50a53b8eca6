/*
 * Sends the requests that appraise, enchant and mix runes, and answers the callback itself when a
 * request cannot be made.
 */
#include "client/game/requests/RuneRequests.h"

#include "client/game/connection/Request.h"
#include "client/game/requests/Serials.h"
#include "client/net/protocol/runes.h"

namespace halvard {

void MClient::RuneAppraise(const std::vector<uint32_t>& Gsns, OnReply<ResRuneAppraise> callback) {
    // Without runes nothing is sent, but the callback still runs, so a waiting screen is released.
    if (Gsns.empty()) return callback({});
    ask(ReqRuneAppraise{.Gsn = 0, .Gsns = Gsns}, callback);
}

void MClient::RuneEnchant(uint64_t Gsn, OnReply<ResRuneEnchant> callback) {
    askAbout(&ReqRuneEnchant::Gsn, Gsn, callback);
}

void MClient::RuneMix(uint64_t MainGsn, uint64_t SubGsn, OnReply<ResRuneMix> callback) {
    ReqRuneMix request;
    // Both serials must fit into 32 bits; if either does not, neither is sent.
    if (!narrowInto(request.MainGsn, MainGsn) || !narrowInto(request.SubGsn, SubGsn)) return callback({});
    ask(request, callback);
}

}  // namespace halvard
