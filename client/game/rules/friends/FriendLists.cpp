/*
 * Builds the lists of the friend screen from the store, each a filtered copy made anew at every
 * call.
 */
#include "client/game/rules/friends/FriendLists.h"

#include "client/net/protocol/friends.h"

namespace halvard {

// The list is taken by value, so the erasing shortens the copy and the store keeps its entries.
template <class T>
static Records<T> liveOnes(Records<T> records) {
    std::erase_if(records, [](const auto& record) { return !FriendStore::counts(record); });
    return records;
}

Records<FriendInfo> listedFriends() {
    auto friends = liveOnes(FriendStore::instance()->FriendInfos);
    // Stable, so within those online and those offline the order of the store remains.
    std::ranges::stable_partition(friends, [](const auto& one) { return bool(one->GamePlaying); });
    return friends;
}

Records<AlertUserInfo> watchedPlayers() {
    return liveOnes(FriendStore::instance()->AlertUserInfos);
}

Records<FriendReadyInfo> openRequests() {
    return liveOnes(FriendStore::instance()->FriendReadyInfos);
}
bool isReceived(const Rec<FriendReadyInfo>& request) {
    return FriendRequest(*request->RelationState) == FriendRequest::Received;
}

}  // namespace halvard
