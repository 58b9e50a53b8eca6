/*
 * Lays out and fills a tile of the market's first page, for a recommended or a marked thing.
 * SetData switches between the filled and the empty look, and everything it writes apart from the
 * mark comes from ItemIcon, which therefore has to be set up first. Taps pass the tid to the
 * caller's action.
 */
#include "client/ui/trade/UITradeMarkGroup_BuyMainItem.h"

#include "client/game/rules/items/GradeColors.h"
#include "client/ui/trade/UITradeMarkGroup_BuyItem.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/ItemNames.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

static UiBox marketTileBox() {
    using namespace hint;
    constexpr uint32_t nothingText = 91347011;
    const UiBox mark = stack("MarkButton", {icon("Outline", "market_star", 26).tint(theme::dim),
                                            icon("MarkSprite", "market_star", 26)})
                           .size(40)
                           .touchable()
                           .at(Pivot::TopRight);
    const UiBox texts =
        column({note("CategoryLabel").height(18), label("NameLabel"), note("DescLabel").lines(2)});
    // The item and the text for an empty tile share the same space, so SetData must show exactly
    // one of them.
    return stack({stack("GradeSprite").look(theme::whitePlate).over(2),
                  row("ItemGroup", {part("ItemIcon").scaled(0.8f), texts.gap(2).centered()})
                      .holding({mark})
                      .gap(10),
                  label("EmptyLabel", nothingText).tint(theme::dim).centered()})
        .height(104)
        .pad(12, 8)
        .look(theme::sunken)
        .touchable();
}

SCREEN(UITradeMarkGroup_BuyMainItem, "Popup/TradeMarket/UITradeMarkGroup_BuyMainItem")
HINTS(UITradeMarkGroup_BuyMainItem, marketTileBox())

void UITradeMarkGroup_BuyMainItem::SetData(uint32_t tid, Action<uint32_t> tapped) {
    ItemGroup->setActive(tid != 0);
    EmptyLabel->setActive(tid == 0);
    GradeSprite->object()->setActive(tid != 0);
    // An empty tile gets an empty action and leaves before the icon is touched. Its old texts may
    // remain, since ItemGroup is hidden.
    if (tid == 0) return onClick(object(), Action<>());
    ItemIcon->Init({.Tid = tid, .IsShowCount = false});
    CategoryLabel->setText(UILogic::GetCategoryName(ItemIcon->CategoryType, ItemIcon->CategoryKind));
    NameLabel->setText(ItemIcon->GetItemName());
    DescLabel->setText(ItemIcon->Desc());
    GradeSprite->color = UILogic::GetGradeBgColor(int32_t(ItemIcon->Grade));
    // Must follow the line above, which replaces the whole colour, its alpha included.
    GradeSprite->color.a = 0.3f;  // the name has the same colour
    bindBookMark(MarkButton, MarkSprite, tid);
    // The tile and its icon are bound alike, so a tap on the icon counts as one on the tile.
    // Action and tid are copied and outlast this call.
    for (const auto& area : {object(), ItemIcon->object()})
        onClick(area, eUISoundCommon::Confirm, [tapped, tid] { tapped(tid); });
}

}  // namespace halvard
