/*
 * Keeps three lists of players in step with incoming records and tells listeners which list
 * changed. Changes go through merge or removeBy first, and the list's own event fires afterwards,
 * so that a listener reads the new state. Requests are found by player and direction together, the
 * other lists by one number.
 */
#include "client/game/store/FriendStore.h"

#include "client/base/EventListner.h"
#include "client/game/events/SocialEvents.h"
#include "client/net/protocol/friends.h"

namespace halvard {

// One player can stand in both directions, so the number alone is no key: removing (7, Sent)
// leaves (7, Received) listed.
static std::pair<uint64_t, FriendRequest> keyOfRequest(const FriendReadyInfo& request) {
    return {*request.Gsn, FriendRequest(*request.RelationState)};
}

FriendStore::FriendStore() : FriendInfoDatainfo(makeRec<FriendInfoDataInfo>()) {}

void FriendStore::AddFriendInfo(const Rec<FriendInfo>& info) {
    using T = FriendInfo;
    if (merge(FriendInfos, info, &T::Gsn, &T::StateType, &T::LastConnDT)) fire(FriendUpdateEvent);
}

void FriendStore::AddFriendReadyInfo(const Rec<FriendReadyInfo>& info) {
    using T = FriendReadyInfo;
    if (merge(FriendReadyInfos, info, keyOfRequest, &T::StateType, &T::RequireDT))
        fire(FriendRequestUpdateEvent);
}

void FriendStore::removeRequest(uint64_t Gsn, FriendRequest direction) {
    if (removeBy(FriendReadyInfos, keyOfRequest, std::pair(Gsn, direction))) fire(FriendRequestUpdateEvent);
}

void FriendStore::AddAlertUserInfo(const Rec<AlertUserInfo>& info) {
    if (!info) return;
    using T = AlertUserInfo;
    if (info->StateType == 0)
        merge(AlertUserInfos, info, &T::Cuid, &T::NickName, &T::StateType, &T::LastConnDT, &T::GamePlaying);
    else
        removeBy(AlertUserInfos, &T::Cuid, info->Cuid);
    // Fires for each record that is present, even if there was nothing to remove, unlike
    // DelAlertUserInfo.
    fire(AlertUpdateEvent);
}

void FriendStore::DelAlertUserInfo(uint64_t ullTargetCuid) {
    if (removeBy(AlertUserInfos, &AlertUserInfo::Cuid, ullTargetCuid)) fire(AlertUpdateEvent);
}

bool FriendStore::isAlertUseInfo(uint64_t Cuid) const {
    return bool(findBy(AlertUserInfos, &AlertUserInfo::Cuid, Cuid));
}

}  // namespace halvard
