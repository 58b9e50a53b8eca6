/*
 * Fills one tile of the dungeon shop from a product: icon, name in the colour of its grade, how
 * much of the limit is used, and up to two prices. OnInit sets every part anew on each call, so a
 * tile can be given another product, and the bought count is read from ShopStore each time. A long
 * press on the tile opens the item's details.
 */
#include "client/ui/shop/npc/UIShopDungeonItem.h"

#include "client/data/Locale.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/items/GradeColors.h"
#include "client/game/store/ShopStore.h"
#include "client/widgets/items/UIItemIcon.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/parts/LongPress.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(UIShopDungeonItem, "Popup/ShopDungeon/UIShopDungeonItem")
HINTS(UIShopDungeonItem,
      row({part("ItemIcon").scaled(0.8f),
           column({label("ItemNameLabel").font(18),
                   row({note("LimitCntLabel"), note("LimitTextLabel").fill(2)}).gap(6),
                   row({part("CostInfo").size(140, 26), part("DualCostInfo").size(140, 26)})})
               .gap(3)
               .centered()})
          .pad(10, 8)
          .look(theme::sunken)
          .touchable()
          .holding({highlight("SelectSprite")}))

static std::string periodText(const ShopLowData::ShopInfoInfo& product) {
    // Indexed by BuyLimitType, as byCycle is by BuyResetCycle. Entry 0 only fills the place of
    // "none" and is never looked up.
    constexpr uint32_t byLimitType[] = {0, 10000498, 10000499, 10000500};
    constexpr uint32_t byCycle[] = {0, 10000184, 10000185, 10000186};
    // Types beyond the table give no text. Type 2 with cycle 0 gives text 10000499 alone; with
    // cycle 1, text 10000184 follows after a space.
    if (product.BuyLimitType == 0 || product.BuyLimitType >= std::size(byLimitType)) return {};
    const std::string whose = GetLocale(byLimitType[product.BuyLimitType]);
    const bool isRenewed = product.BuyResetCycle != 0 && product.BuyResetCycle < std::size(byCycle);
    return isRenewed ? whose + " " + GetLocale(byCycle[product.BuyResetCycle]) : whose;
}

void UIShopDungeonItem::onWake() {
    LongPress::on(object()).Bind(bind<&UIItemIcon::OnEventItemInfoPopup>(ItemIcon.get()),
                                 ItemIcon->FillSprite);
}

void UIShopDungeonItem::OnInit(const ShopProduct& product, bool isChosen) {
    constexpr Color open = rgb(221, 170, 102);
    // Bound by position, so these names depend on the order of the members in ShopProduct.
    const auto& [info, price, content] = product;
    const LowMainObject thing(product.view());
    ItemIcon->Init({.Tid = content->ItemID,
                    .Count = thing.CurrentData.ProductItemCount,
                    .Enchant = content->EnchanteGrade,
                    .Tabletype = content->TableType,
                    .IsShowCount = content->ItemCount > 1});
    ItemNameLabel->setText(thing.ItemName());
    ItemNameLabel->color = UILogic::GetGradeFontColor(thing.ItemGrade());

    const uint32_t bought = ShopStore::instance()->GetShopBuyLimitCnt(info->TID);
    // Without a limit the text is empty, and the colour set below has no effect. With a limit of
    // 10 and 3 bought it reads "3/10".
    LimitCntLabel->setText(info->BuyLimitType ? formatText("{0:N0}/{1:N0}", bought, info->BuyLimitCount)
                                              : "");
    // Turns red as soon as the bought count reaches the limit, so 10 of 10 is already red.
    LimitCntLabel->color = bought < info->BuyLimitCount ? open : theme::bad;
    LimitTextLabel->setText(periodText(*info));
    for (const auto& [cost, item, amount] :
         {std::tuple(CostInfo, price->BuyCostItem, price->CostItemCount),
          std::tuple(DualCostInfo, price->DualBuyCostItem, price->DualCostItmeCount)}) {
        // Item 0 means that this price isn't used. Its icon is hidden, not left with the price of
        // an earlier product.
        cost->object()->setActive(item != 0);
        if (item != 0) cost->Init(item, shownCount(item, amount), UIMoneyIcon::PivotType::Left);
    }
    SelectSprite->setActive(isChosen);
}

}  // namespace halvard
