/*
 * Holds the state behind a page with two rows of tabs and a basket. tabs_ is filled once the
 * product flags are there; a main tab sets category_, a sub tab then fills products_ and coin_,
 * and chosen_ is what the basket's buttons work on.
 */
#pragma once

// What the coins of an area buy, whose monsters drop them. It opens at the area where the player was last.

#include "client/data/ShopLookups.h"
#include "client/game/rules/shop/ProductBasket.h"
#include "client/widgets/frame/UIPage.h"

namespace halvard {

class BasketBox;
class CountPad;
class Grid;
class ScrollView;
class UIDynamicTab;
class UIMoneyIcon;
class UIPaging;
class UIShopDungeonItem;

class UIShopDungeonPanel : public UIPage {
public:
    Ref<UIDynamicTab> MainTabList, SubTabList;
    Ref<SceneObject> InfomationButton, CloseButton;
    Ref<UIMoneyIcon> MyItemCountInfo;
    Ref<ScrollView> ProductItemListGrid;
    Ref<halvard::Grid> Grid;
    Ref<BasketBox> Basket;
    Ref<CountPad> Pad;
    FIELDS(UIShopDungeonPanel, MainTabList, SubTabList, InfomationButton, CloseButton, MyItemCountInfo,
           ProductItemListGrid, Grid, Basket, Pad)

    void Init() override;
    void LateInit() override;

private:
    void ShowShop();
    void OnClickMainTab(int32_t category);
    void OnClickSubTab(int32_t subCategory);
    void Refresh();
    void ShowProduct(UIShopDungeonItem& tile, const ShopProduct& product);
    void ShowCoins();

    void ProductItemClk(const ShopProduct& product);
    void AddMore(size_t button);
    void Add(uint64_t units);
    void AddAll();
    void AskHowMany();

    std::vector<LowDataMgr::ShopTab> tabs_;
    std::vector<ShopProduct> products_;
    // Empty after each change of sub tab, so test it before use.
    ShopProduct chosen_;
    Row<ItemLowData::ItemInfoInfo> coin_;  // of the shown tab
    // firstSubTab_ is the sub tab to open first, or -1 for none; the next OnClickMainTab uses it
    // up.
    int32_t category_ = 0, firstSubTab_ = -1;
    Ref<UIPaging> list_;
};

}  // namespace halvard
