/*
 * Splits an amount into gold, silver and copper and shows it in one of three styles. Each SetData
 * decides which parts appear and on which side they gather; Show then writes the numbers and moves
 * the parts.
 */
#include "client/spare/widgets/UIGoldIMoneyItem.h"

#include <algorithm>

#include "client/game/rules/texts/Numbers.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UIGoldIMoneyItem, "Common/UIGoldIMoneyItem")
SCREEN(UIGoldIMoneyItem_Center, "Common/UIGoldIMoneyItem_Center")
SCREEN(UIGoldIcon_new, "Common/UIGoldIcon_new")

// A number and its coin.
static UiBox coins(const std::string& metal, uint64_t worth) {
    using namespace hint;
    const UiBox number = label(metal + "Label").font(theme::largeFont).right();
    return row(metal + "Object", {number, icon("Coin", UILogic::GetGoldSpriteIconName(worth), 30)})
        .size(120, 40);
}
HINTS(CoinSplit,
      row({coins("Gold", 10000), coins("Silver", 100), coins("Copper", 1)}).size(400, 56).centered())

void CoinSplit::SetColor(Color color) {
    GoldLabel->color = SilverLabel->color = CopperLabel->color = color;
}

void CoinSplit::Show(const Coins& coins, std::array<bool, 3> shown, float side) {
    // Read once, before anything has moved, since later calls would find parts that are already
    // shifted.
    if (places_.empty()) places_ = {GoldObject->localPosition(), CopperObject->localPosition()};
    GoldLabel->setText(UILogic::GetCommaCount(coins.gold));
    SilverLabel->setText(std::to_string(coins.silver));
    CopperLabel->setText(std::to_string(coins.copper));
    // Counted in steps of half the way from first to last. With places at -100, 0 and 100, gold
    // and silver alone go to 0 and 100 at side 1, and to -50 and 50 at side 0.5.
    float place = float(std::ranges::count(shown, false)) * side;
    for (size_t i = 0; const auto& part : {GoldObject, SilverObject, CopperObject}) {
        part->setActive(shown[i]);
        if (shown[i++]) part->setLocalPosition(places_[0] + (places_[1] - places_[0]) * (place++ / 2));
    }
}

void UIGoldIMoneyItem::SetData(int64_t amount) {
    const Coins coins(uint64_t(std::max<int64_t>(amount, 0)));
    // 10005 shows 1, 0 and 5, with silver kept as a 0 in between; 10000 shows gold alone, and 0 or
    // less a copper 0.
    Show(coins, {coins.gold > 0, coins.silver || (coins.gold && coins.copper), coins.copper || amount < 1},
         1);
}

void UIGoldIMoneyItem_Center::SetData(int64_t amount) {
    const Coins coins(uint64_t(std::max<int64_t>(amount, 0)));
    const bool isOnlyGold = coins.gold && !coins.silver && !coins.copper;
    // Unlike above, 500 shows 5 silver and 0 copper.
    Show(coins, {coins.gold > 0, amount >= 100 && !isOnlyGold, !isOnlyGold}, 0.5f);
}

void UIGoldIcon_new::SetData(uint64_t amount) {
    const Coins coins(amount);
    // An amount of 0 hides all three.
    Show(coins, {coins.gold > 0, coins.silver > 0, coins.copper > 0}, 0);
}

}  // namespace halvard
