#pragma once

// Friends, watched players and open requests as the friend screen lists them. Entries that have ended stay in
// the store, and are left out.

#include "client/game/store/FriendStore.h"

namespace halvard {

Records<FriendInfo> listedFriends();  // those who are online first
Records<AlertUserInfo> watchedPlayers();
Records<FriendReadyInfo> openRequests();  // sent and received ones
bool isReceived(const Rec<FriendReadyInfo>& request);

}  // namespace halvard
