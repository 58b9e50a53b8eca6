// The badge while somebody waits for the player's friendship.

#include "client/game/rules/friends/FriendLists.h"
#include "client/game/rules/hud/ContentsOpen.h"
#include "client/game/rules/reddot/RedDotEventBase.h"

namespace halvard {
namespace {

struct RedDotEvent_FriendRequest : RedDotEventBase {
    void Init() override { BindingList = {{HUD_MENU}, {HUD_MENU_FRIEND}, {HUD_MENU_FRIEND_REQUEST}}; }
    // The arguments are ignored by UpdateAction, which works everything out from the store, so
    // placeholders do here.
    void InitAction() override { UpdateAction(NONE, 0); }
    void UpdateAction(ERedDotPoints, uint64_t) override {
        // While the character's level has not opened the friend button, the bindings are not
        // touched. Requests the player has sent do not light the badge.
        if (UILogic::IsContentsOpenLevelCheck(eHudButton::FriendButton))
            UpdateBindingList(std::ranges::any_of(openRequests(), isReceived));
    }
};

RED_DOT_RULE(RedDotEvent_FriendRequest, FRIEND_REQUEST)

}  // namespace
}  // namespace halvard
