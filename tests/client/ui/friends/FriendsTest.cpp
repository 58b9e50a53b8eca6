/*
 * Plays friendship between the player, who taps through the panels, and a second character, whose
 * requests go straight into her client. The practice server stands between them, so frames pass
 * after a request before the panel or the saved lists are read. Several tests check both sides,
 * because a withdrawn request or an ended friendship has to vanish for the other one too. Two
 * tests leave the panels aside and look at the order of the list and at the red dot.
 */
#include "client/game/rules/friends/FriendLists.h"
#include "client/net/protocol/friends.h"
#include "client/services/RedDotManager.h"
#include "client/ui/chat/ChatWriter.h"
#include "client/ui/chat/ChattingPanel.h"
#include "client/ui/friends/UIFriendItem.h"
#include "client/ui/friends/UIFriendPanel.h"
#include "client/ui/friends/UIFriendRequestPanel.h"
#include "client/ui/login/characters/NicknameInputPanel.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Controls.h"
#include "tests/client/widgets/items/BagTest.h"

namespace halvard {
namespace {

struct Friends : BagTest {
    practice::Character& bea = server.bringIn("Bea", eCharacterClassType::ARCHER);

    // The callback fills in just the fields that matter, as beaAsks() does with the nickname. The
    // two frames let the outcome reach the player's client.
    template <class Request>
    void beaSends(auto fill) {
        Request request;
        fill(request);
        bea.client->receive(request);
        frames(2);
    }
    void beaAsks() {
        beaSends<ReqFriendRequireAdd>([&](auto& r) { r.TargetNickName = me.name; });
    }
    // Makes friends without any panel. Bea has to ask first, since the acceptance answers her open
    // request.
    void befriend() {
        beaAsks();
        me.client->receive(ReqFriendRequireAccept{.TargetGsn = bea.cuid()});
        frames(2);
    }
    void name(const std::string& nickname) {
        const auto popup = findOne<NicknameInputPanel>();
        popup->NickNameInputField->setValue(nickname);
        tap(popup->ConfirmButton);
    }
};

TEST_F(Friends, RequestsAreSentWithdrawnDeclinedAndAccepted) {
    const auto panel = slideIn<UIFriendPanel>();
    const auto requests = panel->SubPanel;
    // The pointer to member picks which button of the request row is tapped, so one helper
    // withdraws, rejects and accepts. The short wait lets the question open before confirm()
    // answers it.
    const auto answer = [&](Ref<SceneObject> UIFriendRequestItem::*button) {
        tap((*requests->object()->inChildren<UIFriendRequestItem>()).*button);
        pass(0.2f);
        confirm();
    };
    tap(panel->InviteButton);
    name("Bea");
    EXPECT_TRUE(shows(panel, "Requests (1)"));
    tap(panel->RequestButton);
    EXPECT_TRUE(shows(panel, "You've sent Bea a friend request."));
    answer(&UIFriendRequestItem::CancelButton);
    EXPECT_TRUE(shows(panel, "There are no open requests."));
    EXPECT_TRUE(bea.saved.listFriendReadyInfo.empty());

    // Rejection comes first because Bea can ask again after it; acceptance comes last and leaves
    // the one friend counted below.
    for (auto button : {&UIFriendRequestItem::RejectButton, &UIFriendRequestItem::AcceptButton}) {
        beaAsks();
        EXPECT_TRUE(shows(panel, "Bea wants to be your friend."));
        answer(button);
        EXPECT_TRUE(openRequests().empty());
    }
    EXPECT_TRUE(shows(panel, "Friends 1/50"));
    tap(requests->CloseButton);
    pass(0.3f);
    EXPECT_FALSE(requests->IsActiveGroup());
}

TEST_F(Friends, AreVisitedForAScrollAndLost) {
    constexpr uint32_t travelScroll = 303110011;
    loadScene();
    befriend();
    // Six units apart, well beyond the 2.1 checked later, so that check proves the player moved.
    bea.position = me.position + Vec3(6, 0, 0);
    auto panel = slideIn<UIFriendPanel>();
    auto row = panel->object()->inChildren<UIFriendItem>();
    ASSERT_TRUE(row);
    EXPECT_TRUE(shows(panel, "Online"));
    // The question comes even without a scroll; the lack is told after it is confirmed.
    tap(row->ImmediateMoveButton);
    confirm();
    EXPECT_TRUE(tells("You need: Teleport scroll"));
    give(travelScroll);
    tap(row->ImmediateMoveButton);
    confirm();
    pass(0.5f);
    EXPECT_EQ(InventoryStore::instance()->GetItemCount(travelScroll), 0u);
    EXPECT_LT(glm::distance(me.position, bea.position), 2.1f);  // beside her
    EXPECT_FALSE(panel);

    // The teleport closed the panel, so both panel and row have to be fetched anew.
    panel = slideIn<UIFriendPanel>();
    row = panel->object()->inChildren<UIFriendItem>();
    // During the waiting time the message comes at once, with no question to confirm.
    tap(row->ImmediateMoveButton);
    EXPECT_TRUE(tells("You can teleport to others again in 4 min."));

    tap(row->TalkButton);
    EXPECT_EQ(findOne<ChatWriter>()->TargetNicknameInput->value(), "Bea");
    findOne<ChattingPanel>()->Close();

    // An offline friend can't be invited to a party but can still be deleted, and the deletion
    // also empties her own list.
    bea.client->logOut();
    frames(2);
    tap(row->PartyButton);
    EXPECT_TRUE(tells("They're offline."));
    tap(row->DeleteButton);
    confirm();
    EXPECT_TRUE(shows(panel, "You have no friends yet."));
    EXPECT_TRUE(bea.saved.listFriendInfo.empty());
}

TEST_F(Friends, WatchedPlayersAreAddedAndTakenOff) {
    const auto panel = slideIn<UIFriendPanel>();
    tap(panel->ToggleTab->ToggleDatas[1].Button);
    tap(panel->AlertAddButton);
    name("Bea");
    // Watching needs no consent: the entry counts without any answer from Bea.
    EXPECT_TRUE(shows(panel, "Watchlist 1/30"));
    tap(panel->object()->inChildren<UIFriendItem>()->AlertDelecteButton);
    confirm();
    EXPECT_TRUE(shows(panel, "You aren't watching anyone."));
}

TEST_F(Friends, EndedOnesLeaveNoHole) {
    auto& friends = FriendStore::instance()->FriendInfos;
    // Number 2 gets state 1 and is left out, while 3 and 4 are playing and move ahead of 1. The
    // order is therefore 3, 4, 1, without a gap where 2 was.
    for (uint64_t gsn : {1, 2, 3, 4}) {
        friends.push_back(makeRec<FriendInfo>());
        friends.back()->Gsn = gsn;
        friends.back()->StateType = uint32_t(gsn == 2);
        friends.back()->GamePlaying = gsn > 2;
    }
    std::string order;
    for (const auto& one : listedFriends()) order += std::to_string(*one->Gsn);
    EXPECT_EQ(order, "341");
}

TEST_F(Friends, OnlyAnOpenRequestToThePlayerHasABadge) {
    const auto isLit = [] { return RedDotManager::IsShowRedDot(ERedDotPoints::HUD_MENU_FRIEND, 0); };
    RedDotManager::Init();
    // A request the player sent is open too, but waits for someone else's answer, so it must not
    // light the badge.
    ReqFriendRequireAdd wish;
    wish.TargetNickName = "Bea";
    me.client->receive(wish);
    frames(2);
    EXPECT_FALSE(isLit());
    // A third character asks, because the player's own request to Bea is still open.
    practice::Character& cora = server.bringIn("Cora", eCharacterClassType::ARCHER);
    wish.TargetNickName = me.name;
    cora.client->receive(wish);
    frames(2);
    EXPECT_TRUE(isLit());
    cora.client->receive(ReqFriendRequireCancel{.TargetGsn = me.cuid()});
    frames(2);
    EXPECT_FALSE(isLit());
}

}  // namespace
}  // namespace halvard
