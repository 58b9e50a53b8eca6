/*
 * Lists what a change of options can turn a piece into. SetData takes the piece, asks the rules
 * for the possible results, and gives a row to each; the row then draws its icon and name from the
 * same Data. The panel is only hidden when closed, so each SetData has to set the list and the
 * empty text anew.
 */
#include "client/ui/enchant/AwakenDropListPanel.h"

#include "client/data/Codes.h"
#include "client/game/rules/enchant/AwakenRules.h"
#include "client/net/protocol/items.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Label.h"

namespace halvard {

// The list and the empty text lie over each other in the same space, so only one of them should
// have something to show.
static UiBox dropList() {
    using namespace hint;
    constexpr uint32_t resultsText = 91360020, noneText = 91360021;
    return stack(
        {stack("BlockButton").look(theme::white).tint({0.02f, 0.03f, 0.05f, 0.7f}).over().touchable(),
         window({header(title(resultsText), "CloseButton"),
                 stack({scroll("View", {list<AwakenDropItem>("ItemList")}).noField().over(),
                        label("EmptyLabel", noneText).centered().over()})
                     .fill()})
             .named("Window")
             .size(480, 540)
             .layer()
             .at(Pivot::Center)});
}

COMPONENT(AwakenDropItem)
HINTS(AwakenDropItem, row({part("ItemIcon").scaled(0.7f), label("ItemName")}).size(420, 68))
COMPONENT(AwakenDropListPanel)
HINTS(AwakenDropListPanel, dropList())

void AwakenDropItem::SetData(const Data& data) {
    ItemIcon->Init({.Tid = data.ItemId,
                    .Enchant = data.ItemEnchant,
                    .Tabletype = uint8_t(eRewardType::Equip),
                    .IsShowCount = false});
    // The name is asked of the icon, so the icon has to be given its item first.
    ItemName->setText(ItemIcon->GetItemName());
}

void AwakenDropListPanel::onWake() {
    // A touch on the dark area around the window closes it just as the button does.
    for (const auto& button : {CloseButton, BlockButton})
        onClick(button, "UI_CloseBtn", bind(this, [this] { object()->setActive(false); }));
}

void AwakenDropListPanel::SetData(const EquipmentInfo& piece) {
    std::vector<AwakenDropItem::Data> rows;
    // Every result carries the enchant level of the piece: one at level 3 with two results gives
    // two rows at level 3.
    for (uint32_t tid : optionChangeResults(piece.Tid)) rows.push_back({tid, piece.Enchant});
    object()->setActive(true);
    EmptyLabel->object()->setActive(rows.empty());
    ItemList->Show(rows, &AwakenDropItem::SetData);
}

}  // namespace halvard
