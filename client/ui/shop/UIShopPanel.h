#pragma once

// The shop.

#include "client/data/tables/Forward.h"
#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class UIShopPanel : public UIBasePanel {
public:
    static constexpr int32_t StorageTabIdx = 999;  // the tab of bought things that wait to be taken

    // Opens the shop at the page of a product.
    static void OpenAt(const ShopLowData::ShopInfoInfo& product);
    static void OnSpawnTabShotCut();  // at that of the boxes with cards

    void ShotCut(uint32_t CategoryNum, uint32_t SubCategoryNum);  // turns to that page
    void SearchAndShortCut(uint32_t product);
    void OnGachaStorageShotCut();
};

}  // namespace halvard
