#pragma once

// A page with tabs of products, and of their groups. The item shop and the coin shop differ in what they
// sell, and the item shop has more tabs.

#include "client/data/ShopLookups.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/parts/UIDynamicTab.h"
#include "engine/ui/UiBox.h"

namespace halvard {

class ScrollView;
class UIPaging;
enum class ePanelType;

class ShopScreen : public UIBasePanel {
public:
    struct Arguments {  // the page to turn to, if any
        uint32_t category = 0, subCategory = 0;
    };
    static Arguments pageOf(uint32_t product);  // none for an unknown one

    struct ProductGroup {  // of one look: with a bar of sub tabs, or higher without one
        Ref<ScrollView> View;
        Ref<halvard::Grid> Grid;
        FIELDS(ProductGroup, View, Grid)
    };

    Ref<SceneObject> CloseButton, DefaultObject, HasSubTabObject;
    Ref<UIDynamicTab> MainTab, SubTab;
    ProductGroup DefaultList, HasSubTabList;
    FIELDS(ShopScreen, CloseButton, DefaultObject, HasSubTabObject, MainTab, SubTab, DefaultList,
           HasSubTabList)

    // Of a derived class; the boxes lie over the products, or beside them in tabs of their own.
    static UiBox boxWith(uint32_t titleText, const ClassInfo& tile, const UiBoxes& overProducts = {},
                         const UiBoxes& otherTabs = {});

    // Turns to a page, or stays where it is if there is none.
    void ShotCut(uint32_t CategoryNum, uint32_t SubCategoryNum);

    void Init() override;
    void Opened(const Arguments& asked);
    void Close() override;

protected:
    using Tabs = std::vector<LowDataMgr::ShopTab>;
    struct Kind {
        Ref<UIPaging> (*listIn)(const Ref<ScrollView>&, const Ref<Grid>&);
        ePanelType panel;      // for its currencies on the HUD
        ERedDotPoints badges;  // of its tabs
    };

    virtual Kind kind() const = 0;
    virtual Tabs ProductsOnSale() const = 0;
    virtual std::vector<UIDynamicTab::TabInfo> OtherTabs() const { return {}; }
    virtual void OnShown(bool /*isTurned*/) {}  // a page: the player has turned to it, or it has changed
    void Refresh();

    int32_t MainTabIdx = 0, SubTabIdx = 0;  // the keys of the selected tabs; 0 for no sub tab
    Arguments wanted_;                      // until it is known what is on sale

private:
    void OnEventMainTabClick(int32_t key);
    void OnEventSubTabClick(int32_t key);
    void CreateMainTab();
    void ShowProducts(bool isTurned);
    void OnAddSubMoney(const std::vector<Row<ShopLowData::ShopInfoInfo>>& shown) const;

    Tabs TabDicList;
    bool IsMainTabInit = false, IsSubTabInit = false;  // the first selection of each bar is silent
    Ref<UIPaging> lists_[2];                           // without and with sub tabs
};

}  // namespace halvard
