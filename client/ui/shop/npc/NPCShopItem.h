#pragma once

// A ware of a merchant, with its price and what is left of it; or how many of it the player wants to keep.

#include "client/game/rules/shop/ProductBasket.h"
#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Bar;
class InvenObject;
class Label;
class UIMoneyIcon;

class NPCShopItem : public Component {
public:
    Ref<InvenObject> InvenObj;
    Ref<SceneObject> ItemInfoPage, ItemCountControlPage, ItemNotBuyPage, SelectSprite;
    Ref<Label> ItemNameLabel, RemainCountLabel, RemainTimeLabel, ItemNotBuyLabel, AutoSettingCountLabel;
    Ref<UIMoneyIcon> Cost;
    Ref<Bar> AutoBuySettingSlider;
    Ref<SceneObject> CountLabelButton, MaxButton, MaxDisableButton;
    FIELDS(NPCShopItem, InvenObj, ItemInfoPage, ItemCountControlPage, ItemNotBuyPage, SelectSprite,
           ItemNameLabel, RemainCountLabel, RemainTimeLabel, ItemNotBuyLabel, AutoSettingCountLabel, Cost,
           AutoBuySettingSlider, CountLabelButton, MaxButton, MaxDisableButton)

    void Show(const ShopProduct& product, bool isChosen);
    // In place of its price. The callback gets each new count.
    void ShowKeepCount(int32_t count, int32_t most, Action<int32_t> changed);

    void onWake() override;

private:
    void ShowConditions(const ShopProduct& product);
    void SetKeepCount(int64_t count);

    int32_t keepCount_ = 0, most_ = 1;
    Action<int32_t> changed_;
};

}  // namespace halvard
