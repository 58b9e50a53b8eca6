/*
 * Runs the popups that sell a product for items, advertisements or wallet coins. The base class
 * keeps the count and draws one price tag for each way to pay; a tap on a tag checks the count,
 * the means and the room in the inventory, and then calls Buy of the derived class. Every change
 * of the count passes through DataUpdate, which redraws the prices through UpdateData. The reply
 * comes back to the action made by Bought, which shows the goods and closes the popup.
 */
#include "client/ui/shop/ShopBuyPopup.h"

#include "client/base/EventListner.h"
#include "client/data/ItemLookups.h"
#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/events/ShopEvents.h"
#include "client/game/rules/shop/CoinShopEvents.h"
#include "client/game/rules/shop/ProductOffer.h"
#include "client/game/rules/shop/PurchaseRules.h"
#include "client/game/store/ShopStore.h"
#include "client/game/web/TessvikWalletMgr.h"
#include "client/net/protocol/shop.h"
#include "client/net/protocol/wallet.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/ui/shop/AdMgr.h"
#include "client/ui/shop/ShopBuy.h"
#include "client/ui/shop/ShopTile.h"
#include "client/ui/shop/UIShopBuyInfoPanel.h"
#include "client/ui/shop/UIShopCoin_TESSVIK_Popup.h"
#include "client/ui/shop/UIShopPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/ui/stage/JackpotOffer.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/items/ShopPrices.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "client/widgets/popups/UICommonCalculatorPanel.h"
#include "engine/text/Decimal.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"

namespace halvard {

namespace {

// Compared with the BuyType of a cost row; CoinItem follows Dollars and so is 6. Other values are
// paid in items as well, without a password.
enum class BuyType : uint8_t { Staking = 3, Dollars = 5, CoinItem };

constexpr uint32_t kBuyText = 91340004, kAgainText = 91340005;

using Possible = InGamePurchaseHelper::ePossibleBuyCostType;

// The check is made against the price of all units together, not of one.
Possible canPayInItems(Row<ShopLowData::ShopCostInfo> cost, int32_t count) {
    return InGamePurchaseHelper::GetPossibleBuyCostCheckType(cost, shopPrice(*cost, uint64_t(count)));
}

// A price tag as the face of a button
UiBox payButton(const UiBox& tag) {
    return tag.pad(10, 2).look(theme::mainFace).touchable();
}

}  // namespace

// Both panels share this layout and put in only their tile and their prices. The calculator lies
// in a cover that is hidden at first, so that a touch beside it closes the calculator and not the
// popup.
UiBox ShopBuyPopup::boxWith(const UiBox& tile, const UiBox& prices) {
    using namespace hint;
    const auto key = [](std::string_view name, Caption text) {
        return smallButton(name, text).size(70, theme::iconButtonSize);
    };
    const UiBox count =
        row("EditCntGroup",
            {key("ClearButton", "C").width(56), iconButton("MinusButton", theme::minus),
             stack("Count", {label("CntLabel").font(theme::largeFont).centered().touchable()})
                 .size(110, theme::iconButtonSize)
                 .look(theme::sunken),
             iconButton("AddButton", theme::plus), key("AddButton10", "+10"), key("AddButtonMax", "MAX")})
            .centered();
    return popup(720,
                 {header(title(kBuyText), "CloseButton"),
                  row({tile, paragraph("InfoLabel").lines(7).font(theme::usualFont)}).gap(theme::wideGap),
                  count, stack({prices}).centered(), note("buyCheckLabel").centered()},
                 "BlockObject")
        .holding({stack("CalculatorCloser", {part("CalculatorPanel").at(Pivot::Center)})
                      .cover()
                      .layer()
                      .hidden()
                      .touchable()});
}

SCREEN(UIShopItemBuyPanel, "Popup/Shop/UIShopItemBuyPanel")
HINTS(UIShopItemBuyPanel,
      ShopBuyPopup::boxWith(part("ShopItem"),
                            list("ButtonList", payButton(part<UIShopMoneyItem>("Prefab")).size(200, 50), 2,
                                 Pivot::Top)))
SCREEN(UIShopCoinItemBuyPanel, "Popup/Shop/UIShopCoinItemBuyPanel")
HINTS(UIShopCoinItemBuyPanel,
      ShopBuyPopup::boxWith(part("ShopItem"),
                            stack({list("ButtonList",
                                        payButton(part<UIShopCoinMoneyItem>("Prefab")).size(310, 64), 2,
                                        Pivot::Top),
                                   mainButton("ReDemandButton", kAgainText).width(280)})))

// What all have in common

void ShopBuyPopup::Init() {
    closeSound = "UI_CloseBtn";
    // Opened starts with this count and the clear button returns to it.
    entry_.MinCount = 1;
    onClick(CloseButton, bind<&ShopBuyPopup::Close>(this));
    onClick(BlockObject, bind<&ShopBuyPopup::Close>(this));
    // The next count is worked out at the tap from the entry as it then is, so repeated taps add
    // up.
    const auto sets = [this](const Ref<SceneObject>& button, std::string_view sound, auto next) {
        onClick(button, sound, bind(this, [this, next] { DataUpdate(next(entry_)); }));
    };
    sets(MinusButton, "UI_Min", [](const QuantityEntry& entry) { return entry.plus(-1); });
    sets(AddButton, "UI_Max", [](const QuantityEntry& entry) { return entry.plus(1); });
    sets(AddButton10, "UI_Max", [](const QuantityEntry& entry) { return entry.plus(10); });
    sets(AddButtonMax, "UI_Max", [](const QuantityEntry& entry) { return entry.MaxCount; });
    sets(ClearButton, "Item_Drop_ETC", [](const QuantityEntry& entry) { return entry.MinCount; });
    onClick(CntLabel->object(), bind(this, [this] { ShowCalculator(true); }));
    onClick(CalculatorCloser, bind(this, [this] { ShowCalculator(false); }));
    CalculatorPanel->SetFunc({},
                             bind(this,
                                  [this] {
                                      // The value must be read and stored first, because
                                      // ShowCalculator gives the panel its data anew from entry_.
                                      DataUpdate(CalculatorPanel->GetValue());
                                      ShowCalculator(false);
                                  }),
                             bind(this, [this] { ShowCalculator(false); }));
}

void ShopBuyPopup::LateInit() {
    constexpr uint32_t jackpotText = 19000621;
    UIBasePanel::LateInit();
    const Action<> close = bind<&ShopBuyPopup::Close>(this);
    // Made only while there is a G_GameInfo. Both actions handed over close this popup.
    if (GameInfoBase::G_GameInfo) start(offerOpenJackpot(0, GetLocale(jackpotText), close, close, false));
}

// The product and the highest count must be set before DataUpdate, which already draws the prices
// through the derived class. UpdateData therefore runs before the derived Opened has filled its
// tile. Without a product the popup closes, and derived classes have to check SelectTable after
// this call.
void ShopBuyPopup::Opened(const Arguments& asked) {
    constexpr uint32_t checkText = 10004403;
    SelectTable = asked.product;
    if (!SelectTable) return Close();
    InfoLabel->setText(GetLocale(SelectTable->ShopDescription));
    const bool isAdvertised = SelectTable->ProductType == kAdvertisedProduct;
    buyCheckLabel->setText(isAdvertised ? "" : GetLocale(checkText));
    // An advertised product, or one sold singly, offers no choice, and its count stays where
    // DataUpdate puts it below.
    EditCntGroup->object()->setActive(SelectTable->PurchasesAtOneTimeLimitCount > 1 && !isAdvertised);
    // A BuyLimitCount of 0 hides the button for the highest count.
    AddButtonMax->setActive(SelectTable->BuyLimitCount != 0);
    EditCntGroup->reposition();
    entry_.MaxCount = mostUnits(*SelectTable);
    DataUpdate(entry_.MinCount);
}

void ShopBuyPopup::DataUpdate(int64_t next) {
    entry_.set(next);
    // Shows what the entry holds after set, which need not be the number asked for.
    CntLabel->setText(std::to_string(entry_.Value));
    Refresh();
}

void ShopBuyPopup::Refresh() {
    // An event can ask for a refresh while there is no product, and UpdateData relies on one.
    if (SelectTable) UpdateData();
}

// Tag i belongs to cost row i: with two rows, a tap on the second tag pays costs[1]. Whether it
// can be paid is checked at the tap and not when the tag is drawn, so it fits the count and the
// means of that moment. As the template is defined here, only classes in this source file can use
// it.
template <class Tag>
void ShopBuyPopup::ShowPrices(Possible (*check)(const Tag&, Cost, int32_t count)) {
    const auto costs = LowDataMgr::GetShopCostInfos(SelectTable->TID);
    const auto tags = ButtonList->Refresh<Tag>(costs.size());
    for (size_t i = 0; i < tags.size(); ++i) {
        tags[i]->SetData(costs[i], Count());
        onClick(tags[i]->object(), "UI_ConfirmBtn", bind(this, [this, check, cost = costs[i], tag = tags[i]] {
                    OnEventBuyButton(cost, check(*tag, cost, Count()));
                }));
    }
}

void ShopBuyPopup::ShowCalculator(bool shown) {
    CalculatorCloser->setActive(shown);
    // Also done on hiding, so a number that was typed but not accepted is replaced by the current
    // count.
    CalculatorPanel->SetData(entry_.Value, 0, entry_.MaxCount);
}

void ShopBuyPopup::OnEventBuyButton(Cost cost, Possible possible) {
    constexpr uint32_t noCount = 19000277, tooFew = 19000568, walletQuestion = 19000658;
    // A count below the minimum, such as 0, ends here before any question is asked or purchase
    // sent.
    if (entry_.Value < entry_.MinCount) return refuseWith(noCount);
    const auto currency = LowDataMgr::GetItemInfo(cost->BuyCostItem);
    // Without a row for the currency there is no message, but nothing is bought either.
    if (possible == Possible::NotEnoughCost && currency)
        askPlayer(GetLocale(tooFew, GetLocale(currency->ItemName)), {});
    // One action leads to the wallet app, the other draws the prices again.
    if (possible == Possible::NotEnoughCoin)
        UIMgr::ShowPopupPanel("", GetLocale(walletQuestion), TessvikWalletMgr::MoveTessvikApp,
                              bind<&ShopBuyPopup::Refresh>(this));
    // HasRoom comes last because it speaks to the player, who should hear of it only if the price
    // can be paid.
    if (possible == Possible::Possible && HasRoom()) Buy(cost);
}

bool ShopBuyPopup::HasRoom() const {
    return !InGamePurchaseHelper::isInventorySlotAndWeightOverCheck(SelectTable, Count(), true);
}

Action<Rec<ResShopBuy>, bool> ShopBuyPopup::Bought() {
    // Product and count are copied now, since the reply may come after the popup has gone: three
    // units sent are shown as three. A popup that is still there closes after a failure too.
    return [popup = Ref(this), product = SelectTable, count = Count()](const Rec<ResShopBuy>& reply,
                                                                       bool opensBoxes) {
        if (reply) UILogic::showPurchase(product, uint64_t(count), reply, opensBoxes);
        if (popup) popup->Close();
    };
}

// The item shop

void UIShopItemBuyPanel::Opened(const Arguments& asked) {
    // Opened is not virtual, so the base part has to be called here. It may have closed the popup
    // for want of a product.
    ShopBuyPopup::Opened(asked);
    if (SelectTable) ShopItem->SetData(SelectTable);
}

void UIShopItemBuyPanel::OnLinkCashShopCashTab() {
    Close();
    if (UIMgr::GetUI<UIShopPanel>()) UIShopPanel::OnCashTabShotCut();
}

void UIShopItemBuyPanel::UpdateData() {
    ShowPrices<UIShopMoneyItem>(
        [](const UIShopMoneyItem&, Cost cost, int32_t count) { return canPayInItems(cost, count); });
}

// An advertised product is not bought here, because AdMgr sends the purchase itself after the film
// and a second one would follow. If the film was not watched to its reward, the popup stays open.
void UIShopItemBuyPanel::Buy(Cost cost) {
    if (SelectTable->ProductType != kAdvertisedProduct)
        return UIMgr::ShopBuy(SelectTable->TID, uint64_t(Count()), cost->TID, Bought());
    AdMgr::Show_CashShop(SelectTable, bind(this, [this](bool isWatched) {
                             if (isWatched) Close();
                         }));
}

// The coin shop

void UIShopCoinItemBuyPanel::Init() {
    ShopBuyPopup::Init();
    onClick(ReDemandButton, "UI_ConfirmBtn", bind<&UIShopCoinItemBuyPanel::OnEventReDemandButton>(this));
    onEvent<&UIShopCoinItemBuyPanel::Refresh>(this, CoinShopBuyPanelDataUpdateEvent);
}

void UIShopCoinItemBuyPanel::Opened(const Arguments& asked) {
    constexpr uint32_t stakingText = 10000792, dollarText = 10000793, coinItemText = 10000794;
    // The base has already set the general text. It is replaced below for three ways to pay and
    // stays for the others.
    ShopBuyPopup::Opened(asked);
    const auto cost = SelectTable ? LowDataMgr::GetShopCostInfo_ShopTid(SelectTable->TID) : nullptr;
    if (!cost) return;
    ShopItem->SetData(SelectTable);
    const auto type = BuyType(cost->BuyType);
    if (type == BuyType::Staking) buyCheckLabel->setText(GetLocale(stakingText));
    if (type == BuyType::Dollars) buyCheckLabel->setText(GetLocale(dollarText));
    if (type == BuyType::CoinItem) buyCheckLabel->setText(GetLocale(coinItemText));
}

// The buttons bound in the base class arrive here as well, since Close is virtual. The event is
// thus fired after a purchase, a cancellation or an opening without a product.
void UIShopCoinItemBuyPanel::Close() {
    UIBasePanel::Close();
    fire(CoinShopDataUpdateEvent);
}

void UIShopCoinItemBuyPanel::UpdateData() {
    const bool isLost = ShopStore::instance()->HasCoinRewardFailInfo(SelectTable->TID);
    ReDemandButton->setActive(isLost);
    // While goods of an earlier purchase are outstanding, the prices give way to the button that
    // asks for them again, so the product cannot be bought a second time meanwhile.
    if (isLost) return ButtonList->DisableList();
    ShowPrices<UIShopCoinMoneyItem>([](const UIShopCoinMoneyItem& tag, Cost cost, int32_t count) {
        // Only dollars are checked against the wallet, through the tag; staking is checked like
        // items, although Buy asks for a password there too.
        if (BuyType(cost->BuyType) != BuyType::Dollars) return canPayInItems(cost, count);
        return tag.isCoveredByWallet() ? Possible::Possible : Possible::NotEnoughCoin;
    });
}

void UIShopCoinItemBuyPanel::Buy(Cost cost) {
    const auto type = BuyType(cost->BuyType);
    if (type != BuyType::Staking && type != BuyType::Dollars) return Send(cost, "");
    // Nothing is sent until the password arrives. The first action only draws the prices again.
    UIMgr::Open<UIShopCoin_TESSVIK_Popup>(
        {bind<&UIShopCoinItemBuyPanel::Refresh>(this),
         bind(this, [this, cost](const std::string& password) { Send(cost, password); })});
}

void UIShopCoinItemBuyPanel::Send(Cost cost, const std::string& password) {
    // The count sent and the one kept by Bought are read together, so what is shown matches what
    // was ordered.
    UIMgr::CoinShopBuy(SelectTable->TID, uint64_t(Count()), cost->TID, Bought(), password);
}

void UIShopCoinItemBuyPanel::OnEventReDemandButton() {
    if (!HasRoom()) return;
    // The failed purchase is looked up by product, and its number tells the server which one to
    // repeat.
    const int64_t purchase = ShopStore::instance()->GetCoinRewardFailInfoByPurchase_Gsn(SelectTable->TID);
    UIMgr::CoinRewardRetry(SelectTable, purchase,
                           [popup = Ref(this), product = SelectTable](const Rec<ResCoinRewardReTry>& reply) {
                               if (reply)
                                   UILogic::showPurchase(product,
                                                         readDecimal<double>(*reply->recv_usdc).value_or(0));
                               if (popup) popup->Close();
                           });
}

}  // namespace halvard
