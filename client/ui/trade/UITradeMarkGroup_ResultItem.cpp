#include "client/ui/trade/UITradeMarkGroup_ResultItem.h"

#include "client/game/rules/shared/DateTexts.h"
#include "client/ui/frame/Buttons.h"
#include "client/ui/items/UIItemIcon.h"
#include "client/ui/items/UIMoneyIcon.h"
#include "client/ui/layout/Hints.h"
#include "client/ui/trade/UITradeMarket_NumPopup.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UITradeMarkGroup_ResultItem, "Popup/TradeMarket/UITradeMarkGroup_ResultItem")
HINTS(UITradeMarkGroup_ResultItem,
      row({part("ItemIcon").scaled(0.6f), label("NameLabel"), note("TimeLabel").centered().width(280),
           part("PriceMoney").size(170, 30), part("NetMoney").size(170, 30),
           iconButton("NumButton", "market_number")})
          .pad(10, 5)
          .gap(12)
          .look(theme::raised))

void UITradeMarkGroup_ResultItem::SetData(const MarketDeal& deal) {
    ItemIcon->Init({.Tid = deal.Tid,
                    .Count = deal.ItemCnt,
                    .Enchant = deal.Enchant,
                    .Tabletype = uint8_t(deal.ItemType)});
    NameLabel->setText(ItemIcon->GetItemName());
    TimeLabel->setText(UILogic::GetDateDesc2(deal.Time, true, true));
    PriceMoney->Init(deal.CostTid, deal.Price);
    NetMoney->object()->setActive(deal.NetPrice.has_value());
    if (deal.NetPrice) NetMoney->Init(deal.CostTid, *deal.NetPrice);
    onClick(NumButton, eUISoundCommon::Confirm,
            bind(this, [this, gsn = deal.MarketGsn] { UITradeMarket_NumPopup::Show(gsn, NumButton); }));
}

}  // namespace halvard
