#pragma once

// A product of the dungeon shop, with up to two prices that are paid together.

#include "client/game/rules/shop/ProductBasket.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class UIItemIcon;
class UIMoneyIcon;

class UIShopDungeonItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemNameLabel, LimitCntLabel, LimitTextLabel;
    Ref<UIMoneyIcon> CostInfo, DualCostInfo;
    Ref<SceneObject> SelectSprite;
    FIELDS(UIShopDungeonItem, ItemIcon, ItemNameLabel, LimitCntLabel, LimitTextLabel, CostInfo, DualCostInfo,
           SelectSprite)

    void OnInit(const ShopProduct& product, bool isChosen);

    void onWake() override;
};

}  // namespace halvard
