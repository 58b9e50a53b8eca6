/*
 * Shows what a shop product costs, as two parts for different buttons. Each SetData reads the
 * payment type of a cost row, shows the box that fits it and fills in amount and currency. Prices
 * in dollars are the exception: their coin amounts have to be asked for, so the labels stay empty
 * until the answer comes, and isCoveredByWallet says no until then.
 */
#include "client/widgets/items/ShopPrices.h"

#include "client/base/Logger.h"
#include "client/base/Saturating.h"
#include "client/data/Locale.h"
#include "client/data/ShopLookups.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/boot/InGameEditor.h"
#include "client/game/rules/shop/PurchaseRules.h"
#include "client/game/rules/shop/UIShopCoinMarketMgr.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/store/ShopStore.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "engine/text/Format.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace halvard {
namespace {

// Cost rows are cast straight to these values, so the numbers must stay as they are. Dollars is
// set to 5 and CoinItem follows as 6; a row with 4 matches none of them and gets the other price
// text.
enum class BuyType : uint8_t { RealMoney, Item, Free, Staking, Dollars = 5, CoinItem };

constexpr uint32_t kOtherPriceText = 10004516;

void showItemPrice(const Ref<Sprite>& icon, Label& number, uint32_t item, uint64_t amount) {
    showItemSprite(icon, item);
    number.setText(UILogic::GetCommaCount(amount));
    colorPrice(number, item, amount);
    placeTogether(*icon, number);
}

void showCoinPrice(const Ref<Sprite>& icon, Label& number, double amount, double balance) {
    number.setText(UILogic::GetDecimalPoint(amount));
    // A balance that equals the price is enough and stays plain.
    number.color = balance < amount ? theme::bad : theme::plain;
    placeTogether(*icon, number);
}

UiBox amountOf(std::string_view sprite, std::string_view number) {
    return hint::row({hint::picture(sprite, 28), hint::label(number).grows()});
}

}  // namespace

SCREEN(UIShopMoneyItem, "Common/UIShopMoneyItem")
HINTS(UIShopMoneyItem,
      stack({row("RealMoneyObject", {icon("RealMoneySprite", "coin", 28), label("RealMoenyLabel").grows()}),
             stack("InGameMoneyObject", {amountOf("InGameMoneySprite", "InGameMoneyLabel"),
                                         label("InGameMoneyCenterLabel").centered()}),
             icon("ADSpriteObj", theme::rightArrow, 24).at(Pivot::Right).hidden()})
          .size(170, 36),
      absent({"BuyInfoLabelObj"}))

void UIShopMoneyItem::SetData(Row<ShopLowData::ShopCostInfo> cost, uint64_t quantity) {
    constexpr uint8_t advertised = 10;  // ProductType
    CostInfoTid = cost->TID;
    // Without a product row the advertisement arrow and the info label stay as they were.
    if (auto product = LowDataMgr::GetShopInfoInfo(cost->ShopInfoTID)) {
        // The layout here declares this label absent, so it can be null.
        if (BuyInfoLabelObj) BuyInfoLabelObj->setActive(product->ProductType != advertised);
        ADSpriteObj->setActive(product->ProductType == advertised);
    }
    const uint64_t amount = shopPrice(*cost, quantity);
    const auto type = BuyType(cost->BuyType);
    // Exactly one of the two boxes shows. Every type but Item uses the money box, including the
    // free one, which puts a word there.
    InGameMoneyObject->setActive(type == BuyType::Item);
    RealMoneyObject->setActive(type != BuyType::Item);
    if (type == BuyType::Item) return ShowInGamePrice(cost->BuyCostItem, amount);

    // The coin picture belongs to staking alone; the other types in this box are text only.
    RealMoneySprite->object()->setActive(type == BuyType::Staking);
    const auto currency = UILogic::ConvertMonetaryToString(InGameEditor::instance()->CountryType);
    RealMoenyLabel->setText(type == BuyType::RealMoney ? formatText("{0}{1}", currency, cost->BuyCash)
                            : type == BuyType::Staking
                                ? UILogic::GetCommaCount(amount)
                                : GetLocale(type == BuyType::Free ? texts::free : kOtherPriceText));
    placeTogether(*RealMoneySprite, *RealMoenyLabel);
}

void UIShopMoneyItem::ShowInGamePrice(uint32_t item, uint64_t amount) {
    const bool isRefused = item == 102010001 || item == 102030001;  // currencies that no shop takes
    if (isRefused)
        Logger::Message(
            formatText("========================= cost Errror : {0} {1}", item, object()->name()));
    // An amount of 0 reads as free. A refused currency counts as unpriced too, whatever its
    // amount, but must not look free, so both of its labels end up without a visible text.
    const bool isPriced = amount > 0 && !isRefused;
    // Item 0 stands for no item here, so the icon does not show the currency of a price that is
    // not shown.
    showItemPrice(InGameMoneySprite, *InGameMoneyLabel, isPriced ? item : 0, amount);
    InGameMoneyLabel->object()->setActive(isPriced);
    InGameMoneyCenterLabel->setText(isPriced || isRefused ? "" : GetLocale(texts::free));
}

SCREEN(UIShopCoinMoneyItem, "Common/UIShopCoinMoneyItem")
HINTS(UIShopCoinMoneyItem,
      stack({stack("CoinMoneyObject",
                   {label("CoinNameLabel").font(theme::smallFont).centered().size(80, 24).at(Pivot::TopLeft),
                    label("CoinStakingLabel").font(theme::smallFont).centered().size(80, 24).at(Pivot::Left),
                    stack("buyButtonDivisionSprite")
                        .look(theme::white)
                        .tint(theme::dim)
                        .size(1, 40)
                        .at(Pivot::Left, 82)
                        .hidden(),
                    column("CoinMoneyGrid",
                           {amountOf("CoinMoneySprite", "CoinMoenyLabel").named("FirstCoinMoneyObject"),
                            amountOf("SecondCoinMoneySprite", "SecondCoinMoenyLabel")
                                .named("SecondCoinMoneyObject")})
                        .gap(0)
                        .size(126, 56)
                        .at(Pivot::Center)
                        .centered()}),
             stack("InGameMoneyObject", {amountOf("InGameMoneySprite", "InGameMoneyLabel")}),
             stack("FreeObject", {label("FreeLabel").centered()})})
          .size(300, 60),
      absent({"buyButton"}))

void UIShopCoinMoneyItem::SetData(Row<ShopLowData::ShopCostInfo> cost, int32_t count) {
    using enum BuyType;
    // AskCoinPrices sends this id with its question, so it is set before anything is asked.
    CostInfoTid = cost->TID;
    // Counted up for every type, not just for dollars, so that an answer still on its way cannot
    // write into the labels of whatever is shown next.
    ++question_;
    // The old price must not let the wallet check pass for the new product.
    DollarPrice.reset();
    const auto type = BuyType(cost->BuyType);
    // A negative count becomes 0 before the cast, which would otherwise turn it into a huge
    // number.
    const uint64_t units = uint64_t(std::max(count, 0)), total = shopPrice(*cost, units);
    const bool inCoins = type == Staking || type == Dollars || type == CoinItem;
    // An item price that comes to 0 is left out here, which sends it to the free box below.
    const bool inItems = type == Item && total > 0;
    CoinMoneyObject->setActive(inCoins);
    InGameMoneyObject->setActive(inItems);
    FreeObject->setActive(!inCoins && !inItems);
    buyButtonDivisionSprite->setActive(buyButton && inCoins);
    // What the previous product wrote would otherwise remain, since each type fills only some of
    // these.
    for (const auto& label : {CoinNameLabel, CoinStakingLabel, CoinMoenyLabel, SecondCoinMoenyLabel})
        label->setText("");
    SecondCoinMoneyObject->setActive(type == Dollars);
    // The second line has just been shown or hidden, so the column is laid out anew.
    CoinMoneyGrid->reposition();

    // Set for every type, though it is seen only while the free box is active.
    FreeLabel->setText(GetLocale(type == Item || type == Free ? texts::free : kOtherPriceText));
    if (inItems) showItemPrice(InGameMoneySprite, *InGameMoneyLabel, cost->BuyCostItem, total);
    if (type == CoinItem) showItemPrice(CoinMoneySprite, *CoinMoenyLabel, cost->BuyCostItem, total);
    if (type == Staking) ShowStake(cost);
    if (type == Dollars) AskCoinPrices(cost, units);
}

void UIShopCoinMoneyItem::ShowStake(Row<ShopLowData::ShopCostInfo> cost) {
    constexpr uint32_t stakeText = 10000771, periodText = 10000773, stakingShop = 6;
    const auto product = LowDataMgr::GetShopInfoInfo(cost->ShopInfoTID);
    // The staking period is told only for products of this shop type; elsewhere the label keeps
    // the empty text from SetData.
    if (product && product->ShopType == stakingShop)
        CoinStakingLabel->setText(GetLocale(periodText, product->StakingTime));
    if (buyButton) CoinNameLabel->setText(GetLocale(stakeText));
    showItemSprite(CoinMoneySprite, cost->StakingNeedItem);
    showCoinPrice(CoinMoneySprite, *CoinMoenyLabel, UIShopCoinMarketMgr::coinsOf(cost->StakingNeeditemCountL),
                  ShopStore::instance()->ombreLux);
}

// The two coin pictures come from the row at once, while the amounts wait for the answer.
void UIShopCoinMoneyItem::AskCoinPrices(Row<ShopLowData::ShopCostInfo> cost, uint64_t count) {
    showItemSprite(CoinMoneySprite, cost->USDCRateItem);
    showItemSprite(SecondCoinMoneySprite, cost->GameCreditRateItem);
    UIShopCoinMarketMgr::CoinPayInfoTestCorutine(
        CostInfoTid, UIShopCoinMarketMgr::coinsOf(saturatingProduct(cost->CoinMiningDollarL, count)),
        bind(this, [this, asked = question_](bool worked, uint32_t, const CoinInfoByDollarData& answer) {
            // If the question was number 4 and SetData has run again since, question_ is 5 and the
            // late answer is dropped. A failed one is dropped too, which leaves the labels empty
            // and DollarPrice unset.
            if (worked && asked == question_ && answer.error_code == 0) ShowCoinPrices(answer);
        }));
}

void UIShopCoinMoneyItem::ShowCoinPrices(const CoinInfoByDollarData& answer) {
    // Kept for isCoveredByWallet, which compares the same amounts that are shown here.
    DollarPrice = answer.result;
    showCoinPrice(CoinMoneySprite, *CoinMoenyLabel, DollarPrice->usdcPrice, ShopStore::instance()->usdc);
    showCoinPrice(SecondCoinMoneySprite, *SecondCoinMoenyLabel, DollarPrice->gameCreditPrice,
                  ShopStore::instance()->ombreLux);
}

bool UIShopCoinMoneyItem::isCoveredByWallet() const {
    const auto wallet = ShopStore::instance();
    // Both coins are needed together, not one or the other. The balances are read at the time of
    // the call, so the result can change without a new price.
    return DollarPrice && wallet->usdc >= DollarPrice->usdcPrice &&
           wallet->ombreLux >= DollarPrice->gameCreditPrice;
}

}  // namespace halvard
