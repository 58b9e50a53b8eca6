/*
 * Fills the friends window by letting characters on the practice server send the same requests
 * that players would. showFriends sets up the friends, the open requests and the watched
 * character, then opens the panel. showWatched and showRequests await it first, because they look
 * up that open panel to switch its tab or unfold its sub panel.
 */
#include "client/net/protocol/friends.h"
#include "client/ui/friends/UIFriendPanel.h"
#include "client/ui/friends/UIFriendRequestPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "practice/gallery/Gallery.h"
#include "practice/gallery/Worlds.h"
#include "practice/play/Play.h"

namespace halvard::gallery {
namespace {

// Friends who are there or away, an open request each way, and somebody who is watched.
Routine showFriends() {
    practice::Play& play = *practice::Play::instance();
    practice::Character& me = play.me();
    const auto asks = [](practice::Character& who, const std::string& whom) {
        who.client->receive(ReqFriendRequireAdd{.TargetNickName = whom});
    };
    uint32_t classTid = eCharacterClassType::WARRIOR;
    for (const char* name : {"Bea", "Corvin", "Dagny"}) {
        practice::Character& other = play.server().bringIn(name, classTid++);
        asks(other, me.name);
        // Accepting answers the request sent just before, so the two must stay in this order.
        // Edda's is left unanswered below.
        me.client->receive(ReqFriendRequireAccept{.TargetGsn = other.cuid()});
        if (other.name == "Corvin") other.client->logOut();
    }
    asks(play.server().bringIn("Edda", classTid), me.name);
    play.server().bringIn("Falk", classTid);
    asks(me, "Falk");
    me.client->receive(ReqAlertUserAdd{.TargetNickName = "Falk"});
    co_await seconds(0.5f);
    // Messages about the requests should be gone before the panel opens.
    co_await toastsGone();
    open<UIFriendPanel>();
    co_await seconds(0.3f);
}

Routine showWatched() {
    co_await showFriends();
    findOne<UIFriendPanel>()->ToggleTab->OnEventClickToggle(int32_t(UIFriendPanel::eTabType::Alert));
}

Routine showRequests() {
    co_await showFriends();
    findOne<UIFriendPanel>()->SubPanel->ActiveGroup(true);
}

}  // namespace

GALLERY(Friends, state<UIFriendPanel>("friends", showFriends).in(practice::loggedIn),
        state<UIFriendPanel>("watched", showWatched).in(practice::loggedIn),
        state<UIFriendPanel>("requests", showRequests).in(practice::loggedIn))

}  // namespace halvard::gallery
