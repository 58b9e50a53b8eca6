/*
 * Sends the rune requests, most of them after fitting the caller's 64-bit serial numbers into the
 * request's own fields. Input that is turned down here reaches the callback as an empty answer,
 * and no request leaves.
 */
#include "client/net/requests/RuneRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/runes.h"
#include "client/net/requests/Serials.h"

namespace halvard {

void MClient::RuneEquip(uint64_t Gsn, OnReply<ResRuneEquip> callback) {
    ReqRuneEquip request;
    // The check must come before ask, since a refused number leaves no usable request.
    if (!narrowInto(request.Gsn, Gsn)) return callback({});
    ask(request, callback);
}

void MClient::RuneUnEquip(uint64_t Gsn, OnReply<ResRuneUnEquip> callback) {
    ReqRuneUnEquip request;
    if (!narrowInto(request.Gsn, Gsn)) return callback({});
    ask(request, callback);
}

void MClient::RuneAppraise(const std::vector<uint32_t>& Gsns, OnReply<ResRuneAppraise> callback) {
    // An empty list has nothing to appraise and is answered on the spot.
    if (Gsns.empty()) return callback({});
    ReqRuneAppraise request;
    request.Gsns = Gsns;
    // The numbers travel in Gsns; the single field stays zero.
    request.Gsn = 0;
    ask(request, callback);
}

void MClient::RuneEnchant(uint64_t Gsn, OnReply<ResRuneEnchant> callback) {
    ReqRuneEnchant request;
    if (!narrowInto(request.Gsn, Gsn)) return callback({});
    ask(request, callback);
}

void MClient::RuneMix(uint64_t MainGsn, uint64_t SubGsn, OnReply<ResRuneMix> callback) {
    ReqRuneMix request;
    // Both numbers must fit, and the second isn't tried after the first has failed.
    if (!narrowInto(request.MainGsn, MainGsn) || !narrowInto(request.SubGsn, SubGsn)) return callback({});
    ask(request, callback);
}

void MClient::RuneDecomposition(std::span<const uint64_t> Gsns, OnReply<ResRuneDecomposition> callback) {
    ReqRuneDecomposition request;
    if (!narrowInto(request.listGsns, Gsns)) return callback({});
    ask(request, callback);
}

}  // namespace halvard
