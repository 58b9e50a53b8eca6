#pragma once

// Where an NPC sells. The player fills a basket beside the inventory. He can also say how many of a ware he
// wants to keep in stock, and have the basket filled with what is missing.

#include <map>

#include "client/game/rules/shop/ProductBasket.h"
#include "client/widgets/frame/UIPage.h"
#include "engine/objects/Routine.h"

namespace halvard {

class BasketBox;
class CountPad;
class Grid;
class Label;
class NPCShopItem;
class ScrollView;
class UIDynamicTab;
class UIPaging;
class UISimpleList;

class NPCShopPanel : public UIPage {
public:
    struct Arguments {
        uint32_t shopType = 0, shopGroup = 0;
    };

    Ref<SceneObject> CloseButton, AutoSelectButton, AutoSelectSettingButton, AutoSelectInitButton, EmptyLabel;
    Ref<Label> SettingLabel;
    Ref<UISimpleList> CurrencyList;
    Ref<UIDynamicTab> ShopTabList;
    Ref<ScrollView> ScrollPanel;
    Ref<halvard::Grid> Grid;
    Ref<BasketBox> Basket;
    Ref<CountPad> Pad;
    FIELDS(NPCShopPanel, CloseButton, AutoSelectButton, AutoSelectSettingButton, AutoSelectInitButton,
           EmptyLabel, SettingLabel, CurrencyList, ShopTabList, ScrollPanel, Grid, Basket, Pad)

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked);
    void Close() override;

private:
    Routine KeepUpToDate();
    void ListProducts(const Arguments& asked);
    void ShowCategory(int32_t category);
    void Refresh();
    void ShowProduct(NPCShopItem& ware, const ShopProduct& product);

    void TapProduct(const ShopProduct& product);
    void AddMore(size_t button);

    // What is kept in stock
    int32_t& savedCount(const ShopProduct& product);
    int32_t keepCount(const ShopProduct& product);
    void OnCalculatorPanel(const ShopProduct& product);
    void OnClickAutoSelectButton();
    void OnClickAutoSelectSettingButton();
    void OnAutoSelectInit();

    std::vector<ShopProduct> products_, shown_;  // on sale here, and those of the category
    std::vector<uint32_t> currencies_;
    ShopProduct chosen_;
    std::map<uint32_t, int32_t> keepCounts_;     // by NPCShopAutoBuyIndex, also those of other merchants
    std::map<uint32_t, int32_t> unsavedCounts_;  // by product, of those without such an index
    bool isAutoSettingUse = false;               // there is something to keep in stock
    bool isAutoSelectSetting = false;
    Ref<UIPaging> list_;
};

}  // namespace halvard
