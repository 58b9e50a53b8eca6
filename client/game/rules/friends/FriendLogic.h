#pragma once

// Befriending and blocking other players. The callbacks run only after a success.

#include <string>

#include "client/net/protocol/forward/chat.h"
#include "client/net/protocol/forward/friends.h"
#include "engine/core/Rec.h"
#include "engine/objects/Action.h"

namespace halvard::UILogic {

void Server_FriendRequireAdd(const std::string& NickName, Action<Rec<ResFriendRequireAdd>> callback);
// Blocks a player, or lifts the block; a toast tells which.
void Server_ChattingBlockUser(const std::string& NickName, Action<Rec<ResChattingBlockUser>> callback);

}  // namespace halvard::UILogic
