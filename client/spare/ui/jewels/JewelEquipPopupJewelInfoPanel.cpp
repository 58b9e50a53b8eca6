/*
 * Lists the jewels of one piece of equipment, a row for each socket. The panel hands each row its
 * socket's jewel, or nothing, and the row turns that into an icon, a name and option lines. Open
 * and Close only switch visibility, so the contents must be set through Init or RefreshUI.
 */
#include "client/spare/ui/jewels/JewelEquipPopupJewelInfoPanel.h"

#include "client/data/Locale.h"
#include "client/game/rules/items/LowMainObject.h"
#include "client/ui/iteminfo/ItemInfoPopupJewelInfo.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox jewelInfoBox() {
    using namespace hint;
    // Both pictures share the same 56 by 56 place, and RefreshUI shows one of them at a time.
    const UiBox sign = stack({icon("NoneObject", "socket_open", 40).at(Pivot::Center),
                              picture("IconSprite", 56).at(Pivot::Center).hidden()})
                           .size(56);
    return row({sign, column({label("NameLabel"), label("OptionLabel").font(18).lines(2)}).gap(4).centered()})
        .size(400, 92)
        .pad(12, 10)
        .gap(12)
        .look(theme::raised);
}

COMPONENT(JewelEquipPopupJewelInfoItem)
HINTS(JewelEquipPopupJewelInfoItem, jewelInfoBox())

SCREEN(JewelEquipPopupJewelInfoPanel, "Popup/CharacterInfo/JewelEquipPopupJewelInfoPanel")
HINTS(JewelEquipPopupJewelInfoPanel,
      hint::window({hint::header(hint::title(91220002), "CloseButton"),
                    hint::column(hint::times(int(mostSockets), hint::part("Jewel_{0}").as("JewelInfos")))}))

void JewelEquipPopupJewelInfoItem::RefreshUI(const Rec<JewelInfo>& jewel) {
    // Everything hangs on whether the jewel has a table row: an empty socket and a jewel without a
    // row both get the open socket sign and a grey text for none. Missing option lines become a
    // dash.
    const LowMainObject thing(jewel);
    IconSprite->object()->setActive(thing.hasRow());
    NoneObject->setActive(!thing.hasRow());
    if (thing.hasRow()) UIMgr::SetSprite(IconSprite, thing.IconName());
    NameLabel->setText(thing.hasRow() ? "[F7C056]" + thing.ItemName() : "[BCBCBC]" + GetLocale(texts::none));
    OptionLabel->setText(jewelOptionLines(thing).value_or("[BCBCBC]-"));
}

void JewelEquipPopupJewelInfoPanel::onWake() {
    onClick(CloseButton, eUISoundCommon::Close, bind<&JewelEquipPopupJewelInfoPanel::Close>(this));
}

void JewelEquipPopupJewelInfoPanel::Init() {
    for (const auto& info : JewelInfos) info->RefreshUI(nullptr);
}

void JewelEquipPopupJewelInfoPanel::Open() {
    object()->setActive(true);
}

void JewelEquipPopupJewelInfoPanel::Close() {
    object()->setActive(false);
}

void JewelEquipPopupJewelInfoPanel::RefreshUI(const Rec<EquipmentInfo>& piece) {
    // The loop runs over the rows, not over the jewels of the piece, so rows without a jewel are
    // reset too.
    for (uint32_t socket = 0; socket < JewelInfos.size(); ++socket)
        JewelInfos[socket]->RefreshUI(jewelInSocket(piece, socket));
}

}  // namespace halvard
