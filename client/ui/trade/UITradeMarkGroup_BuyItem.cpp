/*
 * Lays out and fills one row of the market's lists, for a summary of goods as well as for a single
 * offer. Both SetData overloads first set up ItemIcon, then write their own texts, and end in
 * Show, which reads the name and count back from the icon and switches the parts that differ.
 * ItemIcon->Init must therefore come before Show. bindBookMark stands apart from the row because
 * the first page's tiles use it too; the marks themselves live in GlobalData.
 */
#include "client/ui/trade/UITradeMarkGroup_BuyItem.h"

#include "client/data/GameDefine.h"
#include "client/data/Locale.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/rules/trade/MarketLists.h"
#include "client/ui/trade/UITradeMarket_NumPopup.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox marketLineBox() {
    using namespace hint;
    const UiBox mark = stack("MarkButton", {icon("Outline", "market_star", 30).tint(theme::dim),
                                            icon("MarkSprite", "market_star", 30)})
                           .size(theme::iconButtonSize)
                           .touchable();
    // Count and date share one cell, and so do the mark and the number button; Show turns on one
    // of each pair. The widths have to match the headers in listBox.
    return row({part("ItemIcon").scaled(0.6f), label("NameLabel"),
                stack({label("CountLabel").centered(), note("DateLabel").centered()}).width(150),
                part("PriceMoney").size(170, 30), part("TotalMoney").size(170, 30),
                stack({mark, iconButton("NumButton", "market_number")}).size(theme::iconButtonSize)})
        .pad(10, 5)
        .gap(12)
        .look(theme::sunken)
        .touchable()
        .holding({stack("DisableSprite").look(theme::whitePlate).tint({0, 0, 0, 0.5f}).over(2)});
}

SCREEN(UITradeMarkGroup_BuyItem, "Popup/TradeMarket/UITradeMarkGroup_BuyItem")
HINTS(UITradeMarkGroup_BuyItem, marketLineBox())

void bindBookMark(const Ref<SceneObject>& button, const Ref<SceneObject>& mark, uint32_t tid) {
    mark->setActive(GlobalData::instance().TradeData.IsData(tid));
    onClick(button, eUISoundCommon::CheckBox, [mark, tid] {
        TradeGlobalData& marks = GlobalData::instance().TradeData;
        // A tap removes a mark that is set and adds one that isn't. The state is read at the tap,
        // so a mark changed elsewhere in the meantime is still toggled correctly.
        const bool isChanged = marks.IsData(tid) ? marks.RemoveTid(tid) : marks.AddMark(tid);
        // Reads the stored state again rather than flipping the star, and leaves the star alone if
        // the store reports no change.
        if (isChanged && mark) mark->setActive(marks.IsData(tid));
    });
}

void UITradeMarkGroup_BuyItem::Show(bool isOffer, bool isEnabled, Action<> tapped) {
    // A count is added to the name from 2 upwards: 5 gives " × 5", 1 gives nothing.
    const std::string count = ItemIcon->ItemCnt > 1 ? " × " + UILogic::GetCommaCount(ItemIcon->ItemCnt) : "";
    NameLabel->setText(ItemIcon->GetItemName() + count);
    MarkButton->setActive(!isOffer);
    NumButton->setActive(isOffer);
    CountLabel->object()->setActive(!isOffer);
    DateLabel->object()->setActive(isOffer);
    PriceMoney->object()->setActive(isOffer);
    DisableSprite->setActive(!isEnabled);
    // The icon gets the same action as the row, so a tap on either does the same. A disabled row
    // gets an empty action.
    for (const auto& area : {object(), ItemIcon->object()})
        onClick(area, eUISoundCommon::Confirm, isEnabled ? tapped : Action<>());
}

void UITradeMarkGroup_BuyItem::SetData(const MarketGoods& goods, Action<> tapped) {
    ItemIcon->Init({.Tid = goods.Tid, .Enchant = goods.Enchant, .Tabletype = uint8_t(goods.kind)});
    CountLabel->setText(UILogic::GetCommaCount(goods.SellCnt));
    TotalMoney->Init(GlobalValue::G_GOLDITEM_TID, goods.CostCnt);
    bindBookMark(MarkButton, MarkSprite, goods.Tid);
    // Goods without offers stay in the list, but dimmed and without an action.
    Show(false, goods.SellCnt > 0, std::move(tapped));
}

void UITradeMarkGroup_BuyItem::SetData(const exchangeDBItem& offer, Action<> tapped) {
    // The icon still receives the count, because Show reads it for the name, but doesn't draw it a
    // second time.
    ItemIcon->Init({.Tid = offer.item_id,
                    .Count = offer.item_cnt,
                    .Enchant = offer.item_enchant_grade,
                    .Tabletype = offer.item_type,
                    .IsShowCount = false,
                    .ElementType = offer.item_element_type,
                    .ElementGrade = offer.item_element_grade});
    // An empty text stands for an offer whose time is over: the label then says so, and Show
    // disables the row.
    const std::string timeLeft = UILogic::GetRemainDate(offer.trade_reg_dt, offerLifeTime());
    DateLabel->setText(timeLeft.empty() ? GetLocale(texts::expired) : timeLeft);
    PriceMoney->Init(offer.purchase_item_id, offer.PiecePrice());
    TotalMoney->Init(offer.purchase_item_id, offer.purchase_price);
    // The offer's number is copied, while the button's position is read at the tap, as the list
    // may have scrolled since.
    onClick(NumButton, eUISoundCommon::Confirm, bind(this, [this, gsn = offer.trade_market_gsn] {
                UIMgr::Open<UITradeMarket_NumPopup>({gsn, NumButton->position()});
            }));
    Show(true, !timeLeft.empty(), std::move(tapped));
}

}  // namespace halvard
