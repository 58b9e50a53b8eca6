#pragma once

// Friends, requests to become one, and the players of whom the character wants to be warned.

#include <cstdint>
#include <string>

#include "client/game/store/Records.h"
#include "client/game/store/Store.h"
#include "client/net/protocol/forward/friends.h"

namespace halvard {

// The RelationState of a request.
enum class FriendRequest : uint32_t { Sent, Received };

struct FriendStore : Store<FriendStore> {
    FriendStore();

    Records<FriendInfo> FriendInfos;  // Gsn is the friend's Cuid
    Rec<FriendInfoDataInfo> FriendInfoDatainfo;
    void AddFriendInfo(const Rec<FriendInfo>&);

    Records<FriendReadyInfo> FriendReadyInfos;
    void AddFriendReadyInfo(const Rec<FriendReadyInfo>&);
    void removeRequest(uint64_t Gsn, FriendRequest);

    Records<AlertUserInfo> AlertUserInfos;
    void AddAlertUserInfo(const Rec<AlertUserInfo>&);  // with a StateType it is removed
    void DelAlertUserInfo(uint64_t ullTargetCuid);
    bool isAlertUseInfo(uint64_t Cuid) const;

    // Of any of these lists; what has a StateType counts no more.
    static bool counts(const auto& entry) { return entry->StateType == 0; }
    static bool names(const auto& list, const std::string& NickName) {
        return !NickName.empty() && std::ranges::any_of(list, [&](const auto& entry) {
            return counts(entry) && entry->NickName == NickName;
        });
    }
};

}  // namespace halvard
