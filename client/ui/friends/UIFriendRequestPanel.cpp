/*
 * Shows the open friend requests, both received and sent, and sends the player's answers to the
 * server. The panel's Refresh takes one list from openRequests, fills a UIFriendRequestItem for
 * each request and counts both kinds against their limits. The item shows the buttons that fit the
 * direction and sends its call with a reply handler made by saying. A click does not change the
 * list here; the rows follow when Refresh is called again.
 */
#include "client/ui/friends/UIFriendRequestPanel.h"

#include "client/data/ConfigLookups.h"
#include "client/data/Locale.h"
#include "client/game/requests/FriendRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/rules/friends/FriendLists.h"
#include "client/game/store/ChatStore.h"
#include "client/net/protocol/friends.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/tweens/Tweens.h"
#include "client/widgets/tweens/UIEase.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"

namespace halvard {

static constexpr uint32_t kAsksYou = 10004102, kRequestsText = 91372001, kAcceptText = 91372002,
                          kDeclineText = 91372003, kWithdrawText = 91372004, kNobodyText = 91372005;

// Tells a success in a popup.
static auto saying(uint32_t text, const std::string& name = {}) {
    // Text and name are captured by value because the handler outlives this call. The name gets
    // its tags escaped, so that a nickname can't change how the message is drawn.
    return UILogic::replyTo(
        [text, name] {
            UIMgr::ShowPopupPanel(GetLocale(texts::notice), GetLocale(text, escapeTags(name)), {});
        },
        UILogic::Wait::Unchecked);
}

static void accept(const FriendReadyInfo& request) {
    constexpr uint32_t isBlocked = 19000225, befriended = 10004118;
    // A request from a blocked player ends here, and no accept is sent.
    if (ChatStore::instance()->isBlocked(request.NickName)) return refuseWith(isBlocked);
    MClient::FriendRequireAccept(request.Gsn, saying(befriended));
}

COMPONENT(UIFriendRequestItem)
HINTS(UIFriendRequestItem,
      row({label("NoticeLabel").lines(2),
           stack({row("ReceiveObject",
                      {smallButton("RejectButton", kDeclineText), smallButton("AcceptButton", kAcceptText)}),
                  row("SendObject", {smallButton("CancelButton", kWithdrawText)}).align(Pivot::Right)})})
          .height(64)
          .pad(12, 6)
          .look(theme::raised))

void UIFriendRequestItem::Init(const Rec<FriendReadyInfo>& request) {
    constexpr uint32_t youAsk = 10004103, declined = 10004113, withdrawn = 10004119;
    using eUISoundCommon::Confirm;
    // The two button groups exclude each other: accept and reject for a received request, cancel
    // for one the player sent.
    ReceiveObject->setActive(isReceived(request));
    SendObject->setActive(!isReceived(request));
    NoticeLabel->setText(GetLocale(isReceived(request) ? kAsksYou : youAsk, escapeTags(request->NickName)));
    // Holds the record by value, so the click acts on the request this row was filled with.
    onClick(AcceptButton, Confirm, [request] { accept(*request); });
    onClick(RejectButton, Confirm,
            [request] { MClient::FriendRequireDecline(request->Gsn, saying(declined, request->NickName)); });
    onClick(CancelButton, Confirm,
            [request] { MClient::FriendRequireCancel(request->Gsn, saying(withdrawn)); });
}

COMPONENT(UIFriendRequestPanel)
HINTS(UIFriendRequestPanel,
      stack("Group", {popup({680, 560}, {header(title(kRequestsText), "CloseButton"),
                                         row({label("RequestCountLabel"), note("ReceiveRequestLabel").right(),
                                              note("SendRequestLabel").right()}),
                                         stack({scroll("View", {list<UIFriendRequestItem>("Requests")}),
                                                label("EmptyLabel", kNobodyText).centered().tint(theme::dim)})
                                             .fill()})})
          .with<Panel>()
          .with<UIEaseAlpha>()
          .over())

void UIFriendRequestPanel::onWake() {
    onClick(CloseButton, bind<&UIFriendRequestPanel::DelayedClose>(this));
}

void UIFriendRequestPanel::ActiveGroup(bool isShown) {
    // Drops a hide still waiting from DelayedClose. Without this, a panel closed and reopened 0.1
    // seconds later would vanish at 0.2.
    cancel("Close");
    Group->setActive(isShown);
    if (!isShown) return;
    Refresh();
    UILogic::ActiveUITweeners(Group, 0, true);
}

// Starts the tween first and hides the group after CloseWaitSeconds, so IsActiveGroup stays true
// in between.
void UIFriendRequestPanel::DelayedClose() {
    UILogic::ActiveUITweeners(Group, 1, false);
    after(CloseWaitSeconds, "Close", [this] {
        SoundMgr::PlayUISound(eUISoundCommon::Close);
        Group->setActive(false);
    });
}

void UIFriendRequestPanel::Refresh() {
    constexpr uint32_t SentRequestMaxCount = 10001003, ReceivedRequestMaxCount = 10001004;
    constexpr uint32_t allText = 10004101, receivedText = 10004104, sentText = 10004105;
    const auto requests = openRequests();
    Requests->Show(requests, &UIFriendRequestItem::Init);

    // A request that is not received counts as sent: of 7 with 3 received, 4 are sent.
    const int64_t received = std::ranges::count_if(requests, isReceived);
    const int64_t mostReceived = LowDataMgr::GetConfigValue(ReceivedRequestMaxCount),
                  mostSent = LowDataMgr::GetConfigValue(SentRequestMaxCount),
                  sent = std::ssize(requests) - received;
    // Each direction has its own limit, but the total is shown against their sum, for example 7 of
    // 50 with limits of 20 and 30.
    RequestCountLabel->setText(GetLocale(allText, requests.size(), mostReceived + mostSent));
    ReceiveRequestLabel->setText(GetLocale(receivedText, received, mostReceived));
    SendRequestLabel->setText(GetLocale(sentText, sent, mostSent));
    EmptyLabel->object()->setActive(requests.empty());
}

}  // namespace halvard
