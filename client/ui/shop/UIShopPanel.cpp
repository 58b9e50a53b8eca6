#include "client/ui/shop/UIShopPanel.h"

#include "client/data/tables/ShopLowData.h"
#include "client/ui/frame/UIMgr.h"

namespace halvard {

void UIShopPanel::OpenAt(const ShopLowData::ShopInfoInfo& product) {
    if (const auto shop = UIMgr::Open<UIShopPanel>())
        shop->ShotCut(product.CategoryNum, product.SubCategoryNum);
}

void UIShopPanel::OnSpawnTabShotCut() {
    NOT_BUILT("UIShopPanel.OnSpawnTabShotCut");
}

void UIShopPanel::ShotCut(uint32_t, uint32_t) {
    NOT_BUILT("UIShopPanel.ShotCut");
}

void UIShopPanel::SearchAndShortCut(uint32_t) {
    NOT_BUILT("UIShopPanel.SearchAndShortCut");
}

void UIShopPanel::OnGachaStorageShotCut() {
    NOT_BUILT("UIShopPanel.OnGachaStorageShotCut");
}

}  // namespace halvard
