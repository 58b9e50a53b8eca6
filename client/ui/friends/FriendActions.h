#pragma once

// What the player does with a friend or a watched player. The player is asked first where it cannot be
// undone, and told how it went or why it cannot be done.

#include <string>

#include "client/net/protocol/forward/friends.h"
#include "engine/core/Rec.h"

namespace halvard {

void askForFriendship(const std::string& nickname);
void endFriendship(const FriendInfo& who);
void inviteToParty(const FriendInfo& who);
void whisperTo(const FriendInfo& who);
void travelTo(const FriendInfo& who);  // costs a scroll, and cannot be repeated at once

void watch(const std::string& nickname);
void stopWatching(const AlertUserInfo& who);

}  // namespace halvard
