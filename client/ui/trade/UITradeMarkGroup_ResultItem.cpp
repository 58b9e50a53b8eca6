/*
 * Draws one row for a MarketDeal and the header that stands above such rows. Both use the same
 * column widths, padding and gap, so a change to one has to be made to the other or the columns no
 * longer line up. The groups for settling and for the history share the row; what differs is
 * whether the deal has a net price.
 */
#include "client/ui/trade/UITradeMarkGroup_ResultItem.h"

#include "client/game/rules/time/DateTexts.h"
#include "client/ui/trade/UITradeMarket_NumPopup.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "engine/ui/Label.h"

namespace halvard {

static constexpr float kTimeWidth = 280, kPriceWidth = 170;

UiBox hint::dealHeader(uint32_t priceText, uint32_t netPriceText) {
    constexpr uint32_t thingText = 91347021, timeText = 91347049;
    auto name = [](uint32_t text) { return note("Caption", text).noField(); };
    // Without a text the column stays as a blank of the same width, so the others keep their
    // places.
    const UiBox netPrice = netPriceText ? name(netPriceText).right() : blank();
    return row({name(thingText), name(timeText).centered().width(kTimeWidth),
                name(priceText).right().width(kPriceWidth), netPrice.width(kPriceWidth),
                blank().width(theme::iconButtonSize)})
        .pad(10, 0)
        .gap(12)
        .height(26);
}

SCREEN(UITradeMarkGroup_ResultItem, "Popup/TradeMarket/UITradeMarkGroup_ResultItem")
HINTS(UITradeMarkGroup_ResultItem,
      row({part("ItemIcon").scaled(0.6f), label("NameLabel"), note("TimeLabel").centered().width(kTimeWidth),
           part("PriceMoney").size(kPriceWidth, 30), part("NetMoney").size(kPriceWidth, 30),
           iconButton("NumButton", "market_number")})
          .pad(10, 5)
          .gap(12)
          .look(theme::sunken))

void UITradeMarkGroup_ResultItem::SetData(const MarketDeal& deal) {
    // Comes first, because the name below is read back from the icon.
    ItemIcon->Init({.Tid = deal.Tid,
                    .Count = deal.ItemCnt,
                    .Enchant = deal.Enchant,
                    .Tabletype = uint8_t(deal.ItemType)});
    NameLabel->setText(ItemIcon->GetItemName());
    TimeLabel->setText(UILogic::GetDateDesc2(deal.Time, true, true));
    PriceMoney->Init(deal.CostTid, deal.Price);
    // Set both ways, so a row that is filled again shows or hides the amount correctly. A net
    // price of 0 is still shown; only a missing one is hidden.
    NetMoney->object()->setActive(deal.NetPrice.has_value());
    if (deal.NetPrice) NetMoney->Init(deal.CostTid, *deal.NetPrice);
    // The number is copied into the callback, while the position is read at the tap, so it is
    // right after scrolling too.
    onClick(NumButton, eUISoundCommon::Confirm, bind(this, [this, gsn = deal.MarketGsn] {
                UIMgr::Open<UITradeMarket_NumPopup>({gsn, NumButton->position()});
            }));
}

}  // namespace halvard
