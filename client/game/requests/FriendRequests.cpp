/*
 * Sends the requests for the friend list and the alert list, one per function, with the caller's
 * callback for the reply. Adding goes by nickname, while the later steps name the other user by a
 * number. No list is kept or changed here, so a caller that shows one must act on the reply.
 */
#include "client/game/requests/FriendRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/friends.h"

namespace halvard::MClient {

void FriendRequireAdd(const std::string& TargetNickName, OnReply<ResFriendRequireAdd> callback) {
    ask(ReqFriendRequireAdd{.TargetNickName = TargetNickName}, callback);
}

void FriendRequireCancel(uint64_t Gsn, OnReply<ResFriendRequireCancel> callback) {
    ask(ReqFriendRequireCancel{.TargetGsn = Gsn}, callback);
}

void FriendRequireDecline(uint64_t Gsn, OnReply<ResFriendRequireDecline> callback) {
    ask(ReqFriendRequireDecline{.TargetGsn = Gsn}, callback);
}

void FriendRequireAccept(uint64_t Gsn, OnReply<ResFriendRequireAccept> callback) {
    ask(ReqFriendRequireAccept{.TargetGsn = Gsn}, callback);
}

void FriendDelete(uint64_t Gsn, OnReply<ResFriendDelete> callback) {
    ask(ReqFriendDelete{.TargetGsn = Gsn}, callback);
}

// FriendGsn names whom to go to, and UseItemId travels beside it in the same request.
void FriendTeleport(uint64_t FriendGsn, uint32_t UseItemId, OnReply<ResFriendTeleport> callback) {
    ask(ReqFriendTeleport{.FriendGsn = FriendGsn, .UseItemId = UseItemId}, callback);
}

void AlertUserAdd(const std::string& TargetNickName, OnReply<ResAlertUserAdd> callback) {
    ask(ReqAlertUserAdd{.TargetNickName = TargetNickName}, callback);
}

// The alert list is addressed by Cuid, where the friend calls use a Gsn. Both are uint64_t, so
// passing the wrong one compiles.
void AlertUserDelete(uint64_t ullTargetCuid, OnReply<ResAlertUserDelete> callback) {
    ask(ReqAlertUserDelete{.ullTargetCuid = ullTargetCuid}, callback);
}

}  // namespace halvard::MClient
