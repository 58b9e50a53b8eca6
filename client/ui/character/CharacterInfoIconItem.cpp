/*
 * Paints one item place from the object given to Init, which is kept in MainObject for the details
 * popup and for comparison with the next one. Init sets every overlay anew, for an empty place
 * too, so a place can be given one thing after another. Selection is separate: SetSelect turns it
 * on, and Init only takes it away from an empty place.
 */
#include "client/ui/character/CharacterInfoIconItem.h"

#include "client/base/Logger.h"
#include "client/data/Locale.h"
#include "client/game/rules/items/ItemKey.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/ui/iteminfo/ItemInfoPopup.h"
#include "client/ui/iteminfo/ItemInfoPopupJewelInfo.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/SlotGlow.h"
#include "client/widgets/items/UIRuneIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/LongPress.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

SCREEN(CharacterInfoIconItem, "Common/CharacterInfoIconItem")
HINTS(CharacterInfoIconItem,
      ItemPicture::boxWith({picture("EmptySprite", 52).at(Pivot::Center).mayBeEmpty(),
                            row(times(int(mostSockets), picture("Socket_{0}", 17).as("Sockets")))
                                .gap(1)
                                .at(Pivot::BottomLeft, 5),
                            label("ItemCountLabel").font(18).right().outlined().at(Pivot::Bottom, 6),
                            label("EnchantLabel").font(18).outlined().at(Pivot::Top, 6),
                            highlight("SelectObject"), LongPress::gauge("ProgressBar")})
          .touchable())

static bool isGone(const ItemObject& thing) {
    // Only equipment and runes can be gone, by a StateType other than zero; any other kind of item
    // counts as present.
    const auto piece = recordIn<EquipmentInfo>(thing);
    const auto rune = recordIn<RuneInfo>(thing);
    return (piece && piece->StateType != 0) || (rune && rune->StateType != 0);
}

void CharacterInfoIconItem::Init(const ItemObject& obj) {
    constexpr uint32_t countText = 10000167;
    // Taken before MainObject is overwritten, because the long press below needs to know whether
    // the thing has changed.
    const ItemKey before = ItemKey::of(MainObject);
    // What is gone becomes an empty object here, so all that follows treats the place as empty
    // without asking again.
    MainObject = isGone(obj) ? ItemObject() : obj;
    const LowMainObject thing(MainObject);
    const bool isEmpty = isNothing(MainObject);
    // A thing without a table row is only logged; the painting goes on.
    if (!isEmpty && !thing.hasRow()) Logger::Error("info.Tid null " + std::to_string(thing.TID()));
    Paint(thing);
    EmptySprite->object()->setActive(isEmpty);
    // Grade 7 reads +7. Equipment of grade 0 and things that are not equipment get no text.
    EnchantLabel->setText(
        thing.NetEquipmentInfo && thing.EnchantGrade() != 0 ? formatText("+{0}", thing.EnchantGrade()) : "");
    ItemCountLabel->setText(thing.NetItemInfo ? GetLocale(countText, thing.ItemCount()) : "");
    ShowSockets(thing.NetEquipmentInfo);
    if (isEmpty) SetSelect(false);

    LongPress& press = LongPress::on(object());
    // An Init with the same item, such as after its count changed, lets a running hold go on. A
    // different item cancels it, or a hold begun on the old one would open the details of the new
    // one.
    if (before != ItemKey::of(MainObject)) press.Cancel();
    press.Bind(isEmpty ? Action<>() : bind<&CharacterInfoIconItem::OpenDetails>(this), ProgressBar);
}

void CharacterInfoIconItem::ShowSockets(const Rec<EquipmentInfo>& piece) {
    const uint32_t open = UILogic::GetJewelSlotCount(piece, false);
    for (uint32_t socket = 0; socket < Sockets.size(); ++socket) {
        const LowMainObject jewel(jewelInSocket(piece, socket));
        // With two open sockets, 0 and 1 show their jewel's icon or the open sign, and those from
        // 2 on get an empty name. A jewel without a table row looks like an open socket.
        showSprite(Sockets[socket], socket >= open ? "" : jewel.hasRow() ? jewel.IconName() : "socket_open");
    }
}

void CharacterInfoIconItem::SetSelect(bool inFlag, bool inEffect) {
    constexpr int depth = 460;
    SelectObject->setActive(inFlag);
    // The glow needs both flags, so taking the selection away never glows.
    if (inFlag && inEffect) glowOn(object(), depth, 1, SelectObject->localPosition());
}

void CharacterInfoIconItem::OpenDetails() {
    UIMgr::Open<ItemInfoPopup>({MainObject, true});
}

}  // namespace halvard
