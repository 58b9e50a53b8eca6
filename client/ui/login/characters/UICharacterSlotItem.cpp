/*
 * Shows one place of the character list as taken, free or locked, and counts down to a pending
 * deletion. SetInfo stores the record that isLeaving and DeleteWaitTimeCheck read, so it comes
 * first. The countdown does not run by itself: each call of DeleteWaitTimeCheck writes the time
 * left at that moment.
 */
#include "client/ui/login/characters/UICharacterSlotItem.h"

#include "client/data/Locale.h"
#include "client/data/UnitLookups.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/characters.h"
#include "client/ui/login/characters/CharacterBoxes.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/parts/ClassIcons.h"
#include "client/widgets/tweens/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

COMPONENT(UICharacterSlotItem)
HINTS(UICharacterSlotItem,
      row({fadingHighlight("SelectEffect"), stack({picture("ClassSprite", 66)}).size(66),
           label("SlotLabel").font(22).verbatim(),
           note("TimeLabel").tint(theme::bad).right().size(230, 22).at(Pivot::BottomRight, 7).moved(-6, 0),
           icon("LockObject", "icon_lock", 24).at(Pivot::TopRight, 8)})
          .size(330, 88)
          .pad(12, 8)
          .gap(14)
          .look(theme::raised)
          .touchable())

void UICharacterSlotItem::SetInfo(Rec<UserInfo> userInfo, std::string guildName, bool isOpen) {
    constexpr uint32_t openPlace = 10000015, lockedPlace = 10000016;
    _UserInfo = std::move(userInfo);
    GuildName = std::move(guildName);
    IsOpenSlot = isOpen;

    if (_UserInfo) {
        SlotLabel->setText(
            GetLocale(texts::levelAndName, LowDataMgr::GetLevel(_UserInfo->ullExp), *_UserInfo->NickName));
        UIMgr::SetSprite(ClassSprite, UILogic::GetCharacterClassIcon(_UserInfo->CharacterTid, 1));
    } else {
        SlotLabel->setText(GetLocale(isOpen ? openPlace : lockedPlace));
        UIMgr::SetSprite(ClassSprite, isOpen ? "enhance_plus" : "icon_lock");
    }
    // The class picture fills its box, while the plus or lock of an empty place is drawn smaller
    // and grey.
    const int side = _UserInfo ? 66 : 32;
    ClassSprite->setSize(side, side);
    ClassSprite->color = _UserInfo ? Color() : rgb(146, 146, 146);
    SlotLabel->color = isOpen ? Color() : rgb(150, 150, 150);
    // An empty locked place already shows the lock in ClassSprite, so the small one is kept for a
    // character in a place that is not open.
    LockObject->setActive(_UserInfo && !isOpen);
}

void UICharacterSlotItem::SetSelected(bool isSelected) {
    SelectEffect->setActive(isSelected);
    if (isSelected) UILogic::SetTweenerActive(SelectEffect, true);
}

bool UICharacterSlotItem::isLeaving() const {
    return _UserInfo && _UserInfo->eUnitStateType == EUnitStateType::eUST_DeleteStandby;
}

bool UICharacterSlotItem::DeleteWaitTimeCheck() {
    constexpr uint32_t pattern = 10000491, underAMinute = 10002006, prefix = 10002007;
    TimeLabel->object()->setActive(isLeaving());
    // Without a pending deletion nothing can run out, so the answer is true.
    if (!isLeaving()) return true;
    const TimeSpan left = UILogic::GetDate(*_UserInfo->DeleteDT) - UILogic::serverTime();
    // 59 seconds left gives the text for under a minute, and so does a time already past.
    TimeLabel->setText(left.totalMinutes() < 1 ? GetLocale(underAMinute)
                                               : GetLocale(prefix) + left.text(GetLocale(pattern)));
    // Exactly zero still counts as waiting; false comes once the time is past.
    return left >= TimeSpan();
}

}  // namespace halvard
