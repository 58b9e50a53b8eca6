#pragma once

// A line of the market's lists: a thing with its offers, one of its enchant levels, or an offer.

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Label;
class UIItemIcon;
class UIMoneyIcon;
struct MarketGoods;
struct exchangeDBItem;

class UITradeMarkGroup_BuyItem : public Component {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> NameLabel, CountLabel, DateLabel;
    Ref<UIMoneyIcon> PriceMoney, TotalMoney;
    Ref<SceneObject> MarkButton, MarkSprite, NumButton, DisableSprite;
    FIELDS(UITradeMarkGroup_BuyItem, ItemIcon, NameLabel, CountLabel, DateLabel, PriceMoney, TotalMoney,
           MarkButton, MarkSprite, NumButton, DisableSprite)

    void SetData(const MarketGoods& goods, Action<> tapped);
    void SetData(const exchangeDBItem& offer, Action<> tapped);

private:
    void Show(bool isOffer, bool isEnabled, Action<> tapped);
};

// The mark of a thing that the player wants to find again, on a button that sets and removes it.
void bindBookMark(const Ref<SceneObject>& button, const Ref<SceneObject>& mark, uint32_t tid);

}  // namespace halvard
