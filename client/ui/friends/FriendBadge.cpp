// The badge while somebody waits for the player's friendship.

#include "client/net/protocol/friends.h"
#include "client/net/store/FriendStore.h"
#include "client/ui/hud/ContentsOpen.h"
#include "client/ui/reddot/RedDotEventBase.h"

namespace halvard {
namespace {

// Both fields must agree: a request the player has sent, or one whose StateType is not 0, does not
// light the badge.
bool isWaitingForMe(const Rec<FriendReadyInfo>& request) {
    return request->StateType == 0 && FriendRequest(*request->RelationState) == FriendRequest::Received;
}

struct RedDotEvent_FriendRequest : RedDotEventBase {
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_FRIEND}, {HUD_MENU_FRIEND_REQUEST}}; }
    // UpdateAction ignores its arguments and reads the store, so these values are mere fillers.
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        // While the friend button is not open to the player, the badge is left as it is and not
        // cleared. Once open, an empty list of requests turns it off.
        if (UILogic::IsContentsOpenLevelCheck(eHudButton::FriendButton))
            UpdateBindingList(std::ranges::any_of(FriendStore::instance()->FriendReadyInfos, isWaitingForMe));
    }
};

RED_DOT_RULE(RedDotEvent_FriendRequest, FRIEND_REQUEST)

}  // namespace
}  // namespace halvard
