#include "client/ui/shop/UIShopPanel.h"

#include "engine/core/NotBuilt.h"

namespace halvard {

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
