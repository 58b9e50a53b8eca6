/*
 * Shows an owned item as it would be without enchanting, and below it what the later levels add.
 * Show does all the filling from one key and is called again for each item; the close button only
 * hides the window.
 */
#include "client/ui/enchant/EnchantOptionList.h"

#include "client/game/rules/enchant/EnchantStats.h"
#include "client/game/rules/iteminfo/ItemLines.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Scroll.h"

namespace halvard {

static UiBox optionList() {
    using namespace hint;
    constexpr uint32_t optionsText = 91360002;
    return window({header(title(optionsText), "Closebutton"),
                   row({part("CurInvenObject"),
                        column({heading("ItemNameLabel"), label("ContentsLabel").font(18).wraps(), space()})})
                       .height(120),
                   scroll("View", {label("EquipmentContentsLabel").font(18).wraps().touchable()})})
        .size(520, 560);
}

COMPONENT(EnchantOptionList)
HINTS(EnchantOptionList, optionList())

void EnchantOptionList::onWake() {
    onClick(Closebutton, eUISoundCommon::Close, bind(this, [this] { object()->setActive(false); }));
}

void EnchantOptionList::Show(const ItemKey& thing) {
    const LowMainObject item(thing.find());
    // For an item that is not owned the window hides, though the lines below still run.
    object()->setActive(item.isNetData());
    const auto now = EnchantLevel::of(thing);
    // A copy, so that setting the level to 0 changes the picture here and not the item itself.
    ViewLowDataInfo asNew = item.CurrentData;
    asNew.EnchantGrade = 0;
    CurInvenObject->Init(0, 1, makeRec<ViewLowDataInfo>(asNew), InvenObject::eInitState::None);
    ItemNameLabel->setText(item.ItemName());
    ItemNameLabel->color = UILogic::GetGradeFontColor(item.ItemGrade());
    ContentsLabel->setText(firstLevelStats(now));
    EquipmentContentsLabel->setText(laterLevelStats(now));
    // The text before may have been scrolled down, so a new one starts from its top.
    View->resetPosition();
}

}  // namespace halvard
