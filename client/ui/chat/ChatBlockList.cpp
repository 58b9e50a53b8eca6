/*
 * Lists the blocked players from ChatStore and lets the player unblock them one by one. Refresh
 * hands the stored list to the paging, which fills a row through Init for each player shown. A
 * row's button sends its name to the server and passes the refresh of the list along for the
 * reply, so the row does not remove itself.
 */
#include "client/ui/chat/ChatBlockList.h"

#include "client/data/ConfigLookups.h"
#include "client/game/requests/ChatRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/store/ChatStore.h"
#include "client/net/protocol/chat.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(ChattingBlockUserObject, "Popup/Chatting/ChattingBlockUserObject")
HINTS(ChattingBlockUserObject,
      row({picture("ClassSprite", 44), label("NickNameLabel").verbatim(), smallButton("Button", 91251009)})
          .pad(12, 6)
          .look(theme::raised))

COMPONENT(ChatBlockList)
HINTS(ChatBlockList, column({label("CntLabel").right().tint(theme::gold),
                             stack({paging<ChattingBlockUserObject>("ScrollView", "Grid"),
                                    label("EmptyBlockUserLabel", 91251010).tint(theme::dim).centered()})
                                 .fill()}))

void ChattingBlockUserObject::onWake() {
    onClick(Button, "UI_ConfirmBtn", bind<&ChattingBlockUserObject::Unblock>(this));
}

void ChattingBlockUserObject::Init(const ChattingBlockUserInfo& blocked) {
    NickNameLabel->setText(*blocked.NickName);
    UILogic::SetClassIcon(blocked.Cid, ClassSprite);
}

void ChattingBlockUserObject::Unblock() {
    // The row looks for its list among its parents, so it works only beneath a ChatBlockList. The
    // name sent is the text of the label, which therefore has to stay exactly as Init set it.
    const auto list = object()->inParents<ChatBlockList>();
    const Action<> refresh = bind<&ChatBlockList::Refresh>(list.get());
    MClient::ChattingBlockUser(NickNameLabel->text(), UILogic::replyTo(refresh, UILogic::Wait::Unchecked));
}

void ChatBlockList::onWake() {
    UIPagingBlockUser = UIPaging::Create<ChattingBlockUserObject>(ScrollView, Grid);
}

void ChatBlockList::Refresh() {
    // The key for the config lookup, not the number that is shown after the slash.
    constexpr uint32_t most = 10001002;
    const auto& blocked = ChatStore::instance()->ChattingBlockUserInfos;
    UIPagingBlockUser->Show(blocked, &ChattingBlockUserObject::Init);
    // Asked after Show, so that the answer fits the list just handed over.
    ScrollView->setEnabled(UIPagingBlockUser->isMovable());
    EmptyBlockUserLabel->object()->setActive(blocked.empty());
    CntLabel->setText(formatText("{0}/{1}", blocked.size(), LowDataMgr::GetConfigValue(most)));
}

}  // namespace halvard
