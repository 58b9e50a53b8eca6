#pragma once

#include "client/ui/shop/ShopScreen.h"

namespace halvard {

// The shop that is paid with the coins of the wallet.
class UIShopCoinPanel : public ShopScreen {
public:
    FIELDS(UIShopCoinPanel)

    static void OnCashTabShotCut();  // opens it at the page of its own currency

    void Init() override;

protected:
    Kind kind() const override;
    Tabs ProductsOnSale() const override;
};

}  // namespace halvard
