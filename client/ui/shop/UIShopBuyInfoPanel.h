#pragma once

#include "client/data/tables/Forward.h"
#include "client/net/protocol/forward/shop.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

class Grid;
class ScrollView;
class UIPaging;

namespace UILogic {

// Tells the player what a purchase has brought, also in the chat. Boxes that are opened at once tell it by
// themselves. Later purchases wait until the player has looked at the earlier ones. Then comes the callback,
// at once if there is nothing to look at, as when the goods come by mail.
void showPurchase(Row<ShopLowData::ShopInfoInfo> product, uint64_t count, const Rec<ResShopBuy>& reply,
                  bool opensBoxes, Action<> seen = {});
void showPurchase(Row<ShopLowData::ShopInfoInfo> product, double usdc);  // goods that came late

}  // namespace UILogic

// What was bought.
class UIShopBuyInfoPanel : public UIBasePanel {
public:
    struct Arguments {
        Row<ShopLowData::ShopInfoInfo> product = {};
        std::vector<UIItemIcon::Data> things = {};
        Action<> seen = {};
    };

    Ref<SceneObject> BlockObject, CloseButton, objInfoLabel;
    Ref<Label> TitleLabel;
    Ref<ScrollView> ScrollPanel;
    Ref<Grid> ItemGrid;
    FIELDS(UIShopBuyInfoPanel, BlockObject, CloseButton, objInfoLabel, TitleLabel, ScrollPanel, ItemGrid)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    Ref<UIPaging> list_;
};

}  // namespace halvard
