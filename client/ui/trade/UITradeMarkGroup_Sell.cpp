/*
 * Puts the player's things beside his own offers and leads from a tapped thing to the panel where
 * he sets a price. Refresh() draws the offers and then the bag; ShowInventory() loads things_,
 * from which FillSlot() fills the cells. A tap asks the market for the offers of the same thing,
 * and asked_ ties the answer to the tap that is still wanted. Withdrawing starts from the row of
 * an offer and goes to the server after a question.
 */
#include "client/ui/trade/UITradeMarkGroup_Sell.h"

#include "client/base/EventListner.h"
#include "client/base/Saturating.h"
#include "client/data/Locale.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/jewels/JewelRules.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/rules/trade/TradeCalls.h"
#include "client/net/protocol/trade.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/inventory/SlotPurchase.h"
#include "client/ui/trade/UITradeCalculatorPanel.h"
#include "client/ui/trade/UITradeMarket_NumPopup.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/BagWeight.h"
#include "client/widgets/items/ItemGrid.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UIPaging.h"
#include "client/widgets/parts/UIToggleTab.h"
#include "engine/ui/Label.h"

namespace halvard {

static UiBox ownOfferBox() {
    using namespace hint;
    constexpr uint32_t feeText = 91347031, withdrawText = 91347032;
    const UiBox texts = column({label("NameLabel").font(18), row({note("StateLabel"), note("DateLabel")})});
    const UiBox prices = column(
        {part("PriceMoney").size(150, 26), row({note("FeeLabel", feeText).noField().right(),
                                                part("CommissionMoney").scaled(0.75f).size(120, 32)})});
    return row({part("ItemIcon").scaled(0.7f), texts.gap(2).centered(), prices.gap(2).width(150).centered(),
                iconButton("NumButton", "market_number"), smallButton("CancelButton", withdrawText)})
        .pad(10, 6)
        .gap(10)
        .look(theme::sunken);
}

static UiBox sellGroupBox() {
    using namespace hint;
    constexpr uint32_t allText = 91210003, gearText = 91210004, suppliesText = 91210005, otherText = 91210006,
                       offersText = 91347033, noOffersText = 91347034;
    UiBoxes bags;
    // The index given to each tab is the size before it is added, so the tabs count from 0 to 3.
    // ShowInventory() turns that index straight into a MarketBag, so the order here has to follow
    // that enum.
    for (uint32_t text : {allText, gearText, suppliesText, otherText})
        bags.push_back(tab(bags.size(), {caption(text).font(theme::smallFont).centered()}));
    const UiBox left = column(
        {row("InvenTabs", bags).gap(3).height(42), part("Inventory").fill(), part<BagWeight>("Weight")});
    const UiBox top = row({caption(offersText).tint(theme::gold), label("CountLabel").width(90),
                           caption(texts::total).right().tint(theme::dim), part("TotalMoney"),
                           iconButton("UpdateButton", "market_refresh")});
    return row({left.width(ItemGrid::kWidth),
                column(
                    {top.height(48), stack({paging<UITradeMarkGroup_SellItem>("ScrollPanel", "Grid"),
                                            heading("NoticeLabel", noOffersText).centered().tint(theme::dim)})
                                         .fill()})})
        .gap(theme::wideGap);
}

SCREEN(UITradeMarkGroup_SellItem, "Popup/TradeMarket/UITradeMarkGroup_SellItem")
HINTS(UITradeMarkGroup_SellItem, ownOfferBox())
COMPONENT(UITradeMarkGroup_Sell)
HINTS(UITradeMarkGroup_Sell, sellGroupBox())

void UITradeMarkGroup_SellItem::SetData(const TradeMarketInfo& offer) {
    constexpr uint32_t waitingText = 91347035, sellingText = 10000313;
    constexpr uint32_t takeBackText = 10005034, withdrawText = 10005035;
    // An offer is over, waiting or, in every other state, on sale. The first case alone changes
    // the colour, drops the remaining time and words the question of the cancel button
    // differently.
    const OfferState state = stateOf(offer);
    const bool isOver = state == OfferState::EndTime;
    ItemIcon->Init({.Tid = uint32_t(offer.item_id),
                    .Count = offer.ullItemCount,
                    .Enchant = offer.item_enchant_grade,
                    .Tabletype = uint8_t(offer.item_type)});
    NameLabel->setText(ItemIcon->GetItemName());
    StateLabel->setText(GetLocale(isOver                         ? texts::expired
                                  : state == OfferState::Waiting ? waitingText
                                                                 : sellingText));
    StateLabel->color = isOver ? theme::bad : theme::good;
    // The remaining time is worked out from the date of registration and the life time of an
    // offer; for one that is over there is nothing left to count.
    DateLabel->setText(isOver ? "" : UILogic::GetRemainDate(*offer.trade_reg_dt, offerLifeTime()));
    PriceMoney->Init(offer.purchase_item_id, offer.ullPurchasePrice);
    CommissionMoney->Init(offer.purchase_item_id, announcedCommission(offer.ullPurchasePrice));
    const uint64_t gsn = offer.trade_market_gsn;
    onClick(NumButton, eUISoundCommon::Confirm, bind(this, [=, this] {
                UIMgr::Open<UITradeMarket_NumPopup>({gsn, NumButton->position()});
            }));
    // Captures only values, so the callback needs neither the row nor the offer it was filled
    // from. The question follows the state at the time of filling, not at the time of the tap.
    onClick(CancelButton, eUISoundCommon::Confirm, [=] {
        askPlayer(
            GetLocale(isOver ? takeBackText : withdrawText), [gsn] { UILogic::ServerTradeCancel(gsn, {}); },
            GetLocale(texts::confirm));
    });
}

void UITradeMarkGroup_Sell::Init() {
    // The grid calls back for the contents of each cell and for taps, so FillSlot() and
    // InvenObjectClk() never walk the grid themselves.
    Inventory->Init(bind<&UITradeMarkGroup_Sell::FillSlot>(this),
                    bind<&UITradeMarkGroup_Sell::InvenObjectClk>(this));
    InvenTabs->Init(0, bind(this, [this](int32_t bag) {
                        // Only a change of tab starts the grid over. Refresh() goes through
                        // ShowInventory() directly and leaves this step out.
                        Inventory->StartOver();
                        ShowInventory(bag);
                    }));
    list_ = UIPaging::Create<UITradeMarkGroup_SellItem>(ScrollPanel, Grid);
    onClick(UpdateButton, eUISoundCommon::Confirm, [] {
        constexpr uint32_t tooSoon = 10005029;
        // A false result means that the request was held back, and the player is told so. The
        // silent requests elsewhere ignore the result.
        if (!UILogic::ServerTradeMyList(UILogic::Wait::Checked)) refuseWith(tooSoon);
    });
    // A change in the inventory alters what can be offered, so it redraws the group without a tap.
    onEvent<&UITradeMarkGroup_Sell::Refresh>(this, InventoryUpdateEvent);
}

void UITradeMarkGroup_Sell::OnGroupChangeEvent() {
    UILogic::ServerTradeMyList(UILogic::Wait::Silent);
}

void UITradeMarkGroup_Sell::Refresh() {
    const auto offers = offersOnSale();
    list_->Show(offers, &UITradeMarkGroup_SellItem::SetData);
    NoticeLabel->setActive(offers.empty());
    // Three offers under a limit of 20 read as "3/20".
    CountLabel->setText(formatText("{0}/{1}", offers.size(), mostOffers()));
    uint64_t total = 0;
    // These are the asked prices, before any commission. A sum too large for the type stays at the
    // maximum.
    for (const auto& offer : offers) total = saturatingAdd(total, *offer->ullPurchasePrice);
    TotalMoney->Init(marketCurrency(), total);
    // Uses the bag chosen last, so an update does not throw the player back to the first tab.
    ShowInventory(int32_t(CurrentInvenType));
}

void UITradeMarkGroup_Sell::ShowInventory(int32_t bag) {
    CurrentInvenType = MarketBag(bag);
    // Has to be loaded before Show(), since FillSlot() reads it by index.
    things_ = marketableThings(CurrentInvenType);
    Inventory->Show(ItemGrid::cellsFor(
        things_.size(), size_t(UILogic::GetInventoryMaxSlotCount(UILogic::eInventoryType::Item)),
        slotsOnSale(InventoryTab::Normal).buyable));
}

void UITradeMarkGroup_Sell::FillSlot(size_t index, InvenObject& slot) {
    // There can be more cells than things: with 3 things, cells from index 3 on get an empty
    // ItemObject, and InvenObjectClk() ignores them because they have no key.
    slot.Init(int32_t(index), UILogic::GetInventoryMaxSlotCount(UILogic::eInventoryType::Item),
              index < things_.size() ? things_[index] : ItemObject(), InvenObject::eInitState::None);
}

// By the time that the answer comes, the slot may show another thing, or the player has tapped another or
// turned to another tab.
void UITradeMarkGroup_Sell::InvenObjectClk(InvenObject& slot) {
    constexpr uint32_t hasJewels = 82000007;
    const LowMainObject thing = slot.lowMainObject;
    if (!slot.key()) return;
    // The limit is checked before the market is asked, so a player with no room for another offer
    // does not wait for prices he cannot use. Set jewels rule a thing out in the same way.
    if (offersOnSale().size() >= mostOffers()) return tellPlayer(texts::isMaximum);
    if (UILogic::IsEquipmentJewelEquiped(thing.NetEquipmentInfo)) return refuseWith(hasJewels);
    // Remembers the latest tap. A newer one overwrites it and onDisable() clears it; either makes
    // an earlier answer fail the comparison below.
    asked_ = slot.key();
    UITradeMarketMgr::instance().TradeGetItemList(
        thing.TID(), thing.CurrentData.CurrentItemType, thing.EnchantGrade(), 0,
        bind(this, [this, key = asked_](const std::optional<std::vector<exchangeDBItem>>& offers) {
            if (!offers || key != asked_ || !running()) return;
            // Cleared before the panel opens, so if the same thing was tapped twice, the second
            // answer no longer matches and opens nothing.
            asked_ = {};
            // 0 stands for no price yet. Piece prices of 120, 95 and 130 give 120, 95, 95; without
            // any offers the panel receives 0.
            uint64_t lowest = 0;
            for (const exchangeDBItem& offer : *offers)
                if (lowest == 0 || offer.PiecePrice() < lowest) lowest = offer.PiecePrice();
            UIMgr::Open<UITradeCalculatorPanel>({key, lowest});
        }));
}

}  // namespace halvard
