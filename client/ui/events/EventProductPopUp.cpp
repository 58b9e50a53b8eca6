/*
 * Shows the open offers as tabs, each with up to two products and the time left. ShowTabs reads
 * the offers into listPopUpProductInfo, and TabObjectClk stores the chosen index in SelectIdx and
 * fills both items. Tabs, times and badges go by position in that list, so tabs and list must be
 * built together. KeepTime renews the times every second. Each item looks up its own product, and
 * StartPurchase checks sale, cost and room before it hands over to UIMgr::ShopBuy.
 */
#include "client/ui/events/EventProductPopUp.h"

#include "client/base/EventListner.h"
#include "client/base/Join.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/PopUpProductLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/events/LiveEvents.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/rules/events/UIEventHelper.h"
#include "client/game/rules/reddot/EventRedDotMgr.h"
#include "client/game/rules/shop/ProductOffer.h"
#include "client/game/rules/shop/PurchaseRules.h"
#include "client/game/rules/time/DateTexts.h"
#include "client/game/rules/time/Dates.h"
#include "client/net/protocol/shop.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/shop/ShopBuy.h"
#include "client/ui/shop/UIShopBuyInfoPanel.h"
#include "client/ui/shop/UIShopDetailInfoPanel.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/Sprites.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ItemPicture.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/content/Texture.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {

constexpr uint32_t offersTitle = 91480002, buyText = 91340004, soldOutText = 10000663, endedText = 19000509;
// The label is both created and looked up under this name.
constexpr const char* kTime = "Label_Time";  // on the tabs

COMPONENT(EventProductTab)
HINTS(
    EventProductTab,
    cells("ItemGrid",
          part("ItemPrefab")
              .size(200, 60)
              .holding({label(kTime).font(14).centered().tint(theme::gold).height(20).at(Pivot::Bottom, 2)}),
          1)
        .gap(6))

COMPONENT(EventProductItem)
HINTS(EventProductItem,
      column({row({label("NameLabel").tint(theme::gold), iconButton("Buttton_Detail", theme::help).size(34)})
                  .height(36),
              stack({picture("ShopIcon", 96)})
                  .size(110)
                  .look(theme::slot)
                  .holding({picture("EventSticker", 40).mayBeEmpty().at(Pivot::TopLeft, -6)}),
              note("LabelInfo").lines(3).centered(), note("LabelLimit").lines(2).centered(),
              stack({part("GoodsPrice")}).height(34).centered().look(theme::sunken),
              stack({mainButton("BuyButton", buyText), label("BuyCompleteButton", soldOutText).centered()})
                  .height(theme::buttonSize.y)})
          .pad(14, 10)
          .gap(8)
          .centered()
          .size(280, 400)
          .look(theme::window))

SCREEN(EventProductPopUp, "Popup/Event/EventProductPopUp")
HINTS(EventProductPopUp,
      popup({1180, 650}, {header(title(offersTitle), "CloseButton"),
                          row({scroll("TabView", {column({part("EventTab")}).pad(0, 4)}).width(204),
                               stack({texture("BgTexture").over(),
                                      label("LabelTime")
                                          .font(theme::largeFont)
                                          .outlined()
                                          .right()
                                          .height(40)
                                          .at(Pivot::TopRight, 12),
                                      row("ItemGrid", times(2, part("Item_{0}").as("EventProductItems")))
                                          .gap(theme::wideGap)
                                          .at(Pivot::BottomRight, 20)})
                                   .fill()})
                              .gap(theme::wideGap)
                              .fill()}))

// Empty for an offer without end.
static std::string timeLeft(CustomEventMgr::OfferRow offer) {
    const auto end = CustomEventMgr::saleEnd(offer);
    if (!end) return "";
    // Measured against server time, so the device clock has no say. Once the end has passed the
    // text stays at zero and doesn't turn negative.
    const TimeSpan left = *end - UILogic::serverTime();
    return left.ticks > 0 ? UILogic::GetBuffRemainTime(left) : "00:00:00";
}

void EventProductTab::ShowTime(size_t place, const std::string& left) {
    // The place must be one of the tabs already built, as at() throws for any other.
    GetItemList().at(place)->object()->child(kTime)->get<Label>()->setText(left);
}

void EventProductPopUp::Init() {
    LiveEventPanel::Init();
    onEvent<&EventProductPopUp::ShowBadges>(this, LiveEventsUpdate);
}

void EventProductPopUp::OnLinkCashShopCashTab() {
    Close();
    // The cash tab is chosen only if the shop did open.
    if (UIMgr::Open<UIShopPanel>()) UIShopPanel::OnCashTabShotCut();
}

void EventProductPopUp::onEnable() {
    start(KeepTime());
}

Routine EventProductPopUp::KeepTime() {
    // The wait stands in the step of the loop, so the first times appear at once and not after a
    // second.
    for (;; co_await seconds(1)) ShowTimes();
}

void EventProductPopUp::ShowTabs() {
    listPopUpProductInfo = CustomEventMgr::GetOpenProducePopup();
    // With no offer open there is nothing to choose from, so the popup closes before any tab is
    // built.
    if (listPopUpProductInfo.empty()) return Close();
    std::vector<std::string> names;
    for (const auto offer : listPopUpProductInfo) names.push_back(GetLocale(offer->EventTab));
    EventTab->InitDefault(names, bind<&EventProductPopUp::TabObjectClk>(this));
    // Comes after InitDefault, because the badges are set on the tabs made there.
    ShowBadges();
}

void EventProductPopUp::TabObjectClk(int32_t tab) {
    SelectIdx = size_t(tab);
    const auto offer = listPopUpProductInfo[SelectIdx];
    EventRedDotMgr::instance().ProductEventLogic.OnClickPanelTab(offer->TID);
    EventProductItems.at(0)->Show(offer, offer->Prouduct);
    EventProductItems.at(1)->Show(offer, offer->Prouduct2);
    BgTexture->texture = UIMgr::LoadUITexture(offer->EventImg);
    ShowTimes();
}

void EventProductPopUp::ShowTimes() {
    for (size_t i = 0; i < listPopUpProductInfo.size(); ++i)
        EventTab->ShowTime(i, timeLeft(listPopUpProductInfo[i]));
    // Covers an empty list and an index left over from a longer one.
    if (SelectIdx >= listPopUpProductInfo.size()) return;
    const auto offer = listPopUpProductInfo[SelectIdx];
    // An offer without SellDurationTime shows its own term text here, while its tab still goes by
    // timeLeft.
    LabelTime->setText(offer->SellDurationTime ? timeLeft(offer)
                                               : UIEventHelper::eventText(offer->SellTermLocale));
}

void EventProductPopUp::ShowBadges() {
    for (size_t i = 0; i < listPopUpProductInfo.size(); ++i)
        EventTab->SimpleSetRedDot(
            int32_t(i), EventRedDotMgr::instance().ProductEventLogic.isLit(listPopUpProductInfo[i]->TID));
}

// One product

void EventProductItem::onWake() {
    GoodsPrice->CurrentPivotType = UIMoneyIcon::PivotType::Center;
    onClick(BuyButton, eUISoundCommon::Confirm, bind<&EventProductItem::StartPurchase>(this));
    onClick(Buttton_Detail, eUISoundCommon::Confirm, bind(this, [this] {
                if (product_) UIMgr::Open<UIShopDetailInfoPanel>({product_});
            }));
    // What may still be bought can change while the popup is open, so the item is redrawn when
    // shop data changes.
    onEvent<&EventProductItem::UpdateData>(this, ShopDataUpdateEvent);
}

void EventProductItem::Show(CustomEventMgr::OfferRow offer, uint32_t product) {
    offer_ = offer;
    product_ = LowDataMgr::GetShopInfoInfo(product);
    // A product without a cost counts as missing, since UpdateData takes the first cost and
    // front() must not be called on an empty list.
    if (product_ && LowDataMgr::GetShopCostInfos(product).empty()) product_ = nullptr;
    // The item is hidden when nothing can be sold in it. A product id of 0 means the offer leaves
    // this place free and gets no message, while any other id that fails is reported as ended.
    object()->setActive(bool(product_));
    if (product_)
        UpdateData();
    else if (product)
        refuseWith(endedText);
}

// The price is the full one, whatever the character is let off.
void EventProductItem::UpdateData() {
    const auto cost = LowDataMgr::GetShopCostInfos(product_->TID).front();
    NameLabel->setText(GetLocale(product_->ProductIconName));
    LabelInfo->setText(UIEventHelper::eventText(product_->DetaileDescription));
    LabelLimit->setText(join(ProductOffer(*product_).notes, "\n"));
    showSprite(ShopIcon, product_->ProductIcon);
    showSprite(EventSticker, product_->EventIcon == "0" ? "" : product_->EventIcon);
    // The item to pay with is passed on for BuyType 1 alone. Other types give 0 and just the
    // amount.
    GoodsPrice->SetPrice(cost->BuyType == 1 ? cost->BuyCostItem : 0, cost->CostItemCount);
    // A BuyLimitCount of 0 means no limit, so such a product never shows as sold out. With a limit
    // of 3 it does once mostUnits gives 0.
    const bool isSoldOut = product_->BuyLimitCount != 0 && mostUnits(*product_) == 0;
    BuyButton->setActive(!isSoldOut);
    BuyCompleteButton->setActive(isSoldOut);
}

void EventProductItem::StartPurchase() {
    using enum InGamePurchaseHelper::ePossibleBuyCostType;
    constexpr uint32_t tooFew = 19000568;
    const auto costs = LowDataMgr::GetShopCostInfos(product_->TID);
    // The item shows the first cost and buys with it, so a product with several is turned down
    // rather than charged by one of them.
    if (costs.size() > 1) return UIMgr::ShowToastErrorMessagePanel("Error - Over Count CostInfo");
    // Checked again at the tap, because the popup can stay open past the end of the sale.
    if (!CustomEventMgr::isOnSale(offer_)) return refuseWith(endedText);
    const auto cost = costs.front();
    const auto possible = InGamePurchaseHelper::GetPossibleBuyCostCheckType(cost, shopPrice(*cost, 1));
    const auto currency = LowDataMgr::GetItemInfo(cost->BuyCostItem);
    // The message names the currency, so it is left out if BuyCostItem is no known item. The
    // purchase still stops below.
    if (possible == NotEnoughCost && currency)
        UIMgr::ShowPopupPanel("", GetLocale(tooFew, GetLocale(currency->ItemName)), {});
    // The check for room and weight stands last and runs only when the cost is in order and
    // BuyType isn't 0.
    if (possible != Possible || cost->BuyType == 0 ||
        InGamePurchaseHelper::isInventorySlotAndWeightOverCheck(product_, 1, true))
        return;
    // The product is captured by value, because this runs when the answer comes and closes the
    // popup that owns the item before showPurchase uses it.
    const auto done = [product = product_](const Rec<ResShopBuy>& reply, bool opensBoxes) {
        const bool isByMail =
            reply && (!reply->listUnitMailInfo.empty() || !reply->listAccountMailInfo.empty());
        // Reopens the offers after the purchase has been shown, except when something was
        // delivered by mail.
        Action<> comeBack = [] { UIMgr::Open<EventProductPopUp>(PrevReturnType::None); };
        if (isByMail) comeBack = {};
        // The popup is looked up again, as it may have been closed while the purchase was under
        // way. It closes even without a reply, but then no purchase is shown.
        if (const auto popup = findOne<EventProductPopUp>()) popup->Close();
        if (reply) UILogic::showPurchase(product, 1, reply, opensBoxes, comeBack);
    };
    UIMgr::ShopBuy(product_->TID, 1, cost->TID, done);
}

}  // namespace halvard
