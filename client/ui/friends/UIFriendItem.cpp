/*
 * Draws one row for either a friend or a watched player. Each Init fills the common part through
 * Show, which also picks the group of buttons, and then ties that group's buttons to the friend
 * actions. The row sends no requests itself and does not change its own look after a tap.
 */
#include "client/ui/friends/UIFriendItem.h"

#include "client/data/Locale.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/net/protocol/friends.h"
#include "client/ui/friends/FriendActions.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/ClassIcons.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

// Both groups of buttons lie in one stack and share the same place, which works because Show
// activates exactly one of them.
SCREEN(UIFriendItem, "Popup/Friend/UIFriendItem")
HINTS(UIFriendItem,
      row({picture("IconSprite", 48),
           column({label("NameLabel").verbatim(), note("TimeLabel")}).gap(2).centered(),
           stack({row("FriendGroup",
                      {iconButton("TalkButton", "hud_chat"), iconButton("PartyButton", "icon_addfireteam"),
                       iconButton("ImmediateMoveButton", "hud_places"),
                       iconButton("DeleteButton", theme::cross)}),
                  row("AlertGroup", {iconButton("AlertDelecteButton", theme::cross)}).align(Pivot::Right)})})
          .pad(14, 10)
          .gap(12)
          .look(theme::raised))

void UIFriendItem::Show(const auto& who, bool isFriend) {
    // The parameter is auto because both kinds of record come here; each must have NickName, Cid,
    // GamePlaying and LastConnDT.
    constexpr uint32_t stateText = 10000446, online = 10000208;
    FriendGroup->setActive(isFriend);
    AlertGroup->setActive(!isFriend);
    NameLabel->setText(who.NickName);
    UILogic::SetClassIcon(who.Cid, IconSprite);
    // The online text is put into the state text, and the date of the last login is used only for
    // those who are not playing.
    TimeLabel->setText(who.GamePlaying ? GetLocale(stateText, GetLocale(online))
                                       : UILogic::GetDateLastLogin(who.LastConnDT));
}

void UIFriendItem::Init(const Rec<FriendInfo>& who) {
    using eUISoundCommon::Confirm;
    Show(*who, true);
    // The handlers hold the Rec itself and not a reference to the parameter, which would be gone
    // by the time of a tap.
    onClick(DeleteButton, Confirm, [who] { endFriendship(*who); });
    onClick(PartyButton, Confirm, [who] { inviteToParty(*who); });
    onClick(TalkButton, Confirm, [who] { whisperTo(*who); });
    onClick(ImmediateMoveButton, Confirm, [who] { travelTo(*who); });
}

void UIFriendItem::Init(const Rec<AlertUserInfo>& who) {
    Show(*who, false);
    // Only the button of the alert group is tied, since the friend group is inactive for this kind
    // of record.
    onClick(AlertDelecteButton, eUISoundCommon::Confirm, [who] { stopWatching(*who); });
}

}  // namespace halvard
