/*
 * Declares the calls for friends and the alert list. A nickname starts an entry, and a number
 * identifies it afterwards.
 */
#pragma once

// Friends, and the alert list.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/friends.h"

namespace halvard::MClient {

void FriendRequireAdd(const std::string& TargetNickName, OnReply<ResFriendRequireAdd> callback);
void FriendRequireCancel(uint64_t Gsn, OnReply<ResFriendRequireCancel> callback);
// Decline and Accept take the same arguments but different reply types, so a callback typed for
// one reply does not suit the other.
void FriendRequireDecline(uint64_t Gsn, OnReply<ResFriendRequireDecline> callback);
void FriendRequireAccept(uint64_t Gsn, OnReply<ResFriendRequireAccept> callback);
void FriendDelete(uint64_t Gsn, OnReply<ResFriendDelete> callback);
void FriendTeleport(uint64_t FriendGsn, uint32_t UseItemId, OnReply<ResFriendTeleport> callback);

void AlertUserAdd(const std::string& TargetNickName, OnReply<ResAlertUserAdd> callback);
void AlertUserDelete(uint64_t ullTargetCuid, OnReply<ResAlertUserDelete> callback);

}  // namespace halvard::MClient
