/*
 * Draws one tile of a merchant's list in one of two ways. Show fills in the name, the first price
 * and either the limits or the reason why the player can't buy; ShowKeepCount, called after it,
 * swaps that for a slider. The slider, the +10 button and the caller's starting count pass through
 * SetKeepCount, which clamps the count, redraws the tile and reports through changed_.
 */
#include "client/ui/shop/npc/NPCShopItem.h"

#include <algorithm>
#include <cmath>

#include "client/data/Locale.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/shop/ProductConditions.h"
#include "client/game/rules/texts/Numbers.h"
#include "client/game/rules/time/Dates.h"
#include "client/services/Details.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/items/InvenObject.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/LongPress.h"
#include "engine/ui/Controls.h"

namespace halvard {

static UiBox wareBox() {
    using namespace hint;
    const UiBox price = row({part("Cost").size(150, 26), note("RemainTimeLabel").right()}).gap(4);
    const UiBox count = stack("CountLabelButton", {label("AutoSettingCountLabel").centered()});
    // The dark plate lies over the +10 button; SetKeepCount switches it on once the count has
    // reached its most.
    const UiBox more = stack({smallButton("MaxButton", "+10").size(64, 36),
                              stack("MaxDisableButton").look(theme::whitePlate).tint({0, 0, 0, 0.6f}).over()})
                           .size(64, 36);
    const UiBox reason = stack("ItemNotBuyPage", {note("ItemNotBuyLabel").lines(2).tint(theme::bad)});
    return row({part("InvenObj").scaled(0.84f),
                column({label("ItemNameLabel").font(18).height(26),
                        stack({column("ItemInfoPage", {note("RemainCountLabel"), price}).gap(2),
                               row("ItemCountControlPage",
                                   {slider("AutoBuySettingSlider"),
                                    count.size(64, 36).look(theme::sunken).touchable(), more})
                                   .gap(6),
                               reason.hidden()})})
                    .gap(3)})
        .pad(8, 7)
        .gap(10)
        .look(theme::raised)
        .touchable()
        .holding({highlight("SelectSprite")});
}

SCREEN(NPCShopItem, "Popup/Npc/NPCShopItem")
HINTS(NPCShopItem, wareBox())

void NPCShopItem::onWake() {
    LongPress::on(object()).Bind(bind(this, [this] { ShowDetails(InvenObj->MainObject); }),
                                 InvenObj->FillSprite);
    onClick(MaxButton, "UI_Max", bind(this, [this] { SetKeepCount(keepCount_ + 10); }));
    // The slider works in shares of most_: 0.5 with most_ at 30 is a count of 15, after rounding.
    AutoBuySettingSlider->onChange =
        bind(this, [this] { SetKeepCount(std::llrint(AutoBuySettingSlider->value() * float(most_))); });
}

void NPCShopItem::Show(const ShopProduct& product, bool isChosen) {
    InvenObj->Init(0, 1, product.view(), InvenObject::eInitState::None);
    ItemNameLabel->setText(InvenObj->lowMainObject.ItemName());
    const auto prices = product.prices();
    // The tile has room for one price, so the first is taken; without a price the icon is hidden
    // below.
    if (!prices.empty())
        Cost->Init(prices.begin()->first, prices.begin()->second, UIMoneyIcon::PivotType::Left);
    Cost->object()->setActive(!prices.empty());
    SelectSprite->setActive(isChosen);
    // ShowKeepCount turns this page on, so a tile that is drawn again has to drop it here.
    ItemCountControlPage->setActive(false);
    ShowConditions(product);
}

void NPCShopItem::ShowConditions(const ShopProduct& product) {
    constexpr uint32_t until = 91340020;
    const auto& row = *product.info;
    const std::string reason = UILogic::whyNotForMe(row);
    // An empty reason means that the player may buy, so exactly one of the two pages is on.
    ItemInfoPage->setActive(reason.empty());
    ItemNotBuyPage->setActive(!reason.empty());
    ItemNotBuyLabel->setText(reason);
    RemainCountLabel->setText(UILogic::limitText(row));
    RemainCountLabel->color = product.buyable() == 0 ? theme::bad : theme::dim;
    RemainTimeLabel->setText(UILogic::isNoDate(row.EndDate) ? "" : GetLocale(until, row.EndDate));
}

void NPCShopItem::ShowKeepCount(int32_t count, int32_t most, Action<int32_t> changed) {
    ItemInfoPage->setActive(false);
    ItemNotBuyPage->setActive(false);
    ItemCountControlPage->setActive(true);
    most_ = most;
    // Detached while the starting count is set, so that merely drawing the tile doesn't report a
    // change to the old or the new callback.
    changed_ = {};
    SetKeepCount(count);
    changed_ = std::move(changed);
}

void NPCShopItem::SetKeepCount(int64_t count) {
    // With most_ at 99, a count of 95 and a tap on +10 gives 99. most_ is also the divisor below,
    // so ShowKeepCount needs a most of at least 1.
    keepCount_ = int32_t(std::clamp<int64_t>(count, 0, most_));
    AutoSettingCountLabel->setText(UILogic::GetCommaCount(uint64_t(keepCount_)));
    MaxDisableButton->setActive(keepCount_ == most_);
    AutoBuySettingSlider->setValue(float(keepCount_) / float(most_));
    changed_(keepCount_);
}

}  // namespace halvard
