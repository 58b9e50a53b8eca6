/*
 * Sends friend and alert-list requests, each built from the caller's arguments and passed to ask
 * with the reply callback. A friend request starts from a nickname, while cancelling, declining,
 * accepting and deleting all use a numeric TargetGsn, so the caller must already hold that number.
 */
#include "client/net/requests/FriendRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/friends.h"

namespace halvard::MClient {

void FriendRequireAdd(const std::string& TargetNickName, OnReply<ResFriendRequireAdd> callback) {
    ReqFriendRequireAdd request;
    request.TargetNickName = TargetNickName;
    ask(request, callback);
}

void FriendRequireCancel(uint64_t Gsn, OnReply<ResFriendRequireCancel> callback) {
    ReqFriendRequireCancel request;
    request.TargetGsn = Gsn;
    ask(request, callback);
}

void FriendRequireDecline(uint64_t Gsn, OnReply<ResFriendRequireDecline> callback) {
    ReqFriendRequireDecline request;
    request.TargetGsn = Gsn;
    ask(request, callback);
}

void FriendRequireAccept(uint64_t Gsn, OnReply<ResFriendRequireAccept> callback) {
    ReqFriendRequireAccept request;
    request.TargetGsn = Gsn;
    ask(request, callback);
}

void FriendDelete(uint64_t Gsn, OnReply<ResFriendDelete> callback) {
    ReqFriendDelete request;
    request.TargetGsn = Gsn;
    ask(request, callback);
}

// FriendGsn is 64 bits and UseItemId 32, yet swapped arguments would still convert implicitly and
// compile.
void FriendTeleport(uint64_t FriendGsn, uint32_t UseItemId, OnReply<ResFriendTeleport> callback) {
    ReqFriendTeleport request;
    request.FriendGsn = FriendGsn;
    request.UseItemId = UseItemId;
    ask(request, callback);
}

void AlertUserAdd(const std::string& TargetNickName, OnReply<ResAlertUserAdd> callback) {
    ReqAlertUserAdd request;
    request.TargetNickName = TargetNickName;
    ask(request, callback);
}

// Removal needs the numeric id, although AlertUserAdd takes a nickname; the two calls can't share
// one argument.
void AlertUserDelete(uint64_t ullTargetCuid, OnReply<ResAlertUserDelete> callback) {
    ReqAlertUserDelete request;
    request.ullTargetCuid = ullTargetCuid;
    ask(request, callback);
}

}  // namespace halvard::MClient
