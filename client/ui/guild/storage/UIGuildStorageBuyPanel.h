#pragma once

// A member buys an offer of the guild's storage, or the master withdraws it. Arguments: the good as
// UIItemIcon::Data, the offer's serial, and its Price.

#include "client/game/rules/items/Price.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UIItemIcon;
class UIMoneyIcon;

class UIGuildStorageBuyPanel : public UIBasePanel {
public:
    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemNameLabel;
    Ref<UIMoneyIcon> PriceIcon;
    Ref<SceneObject> CancelButton, CancelSellButton, BuyButton;
    FIELDS(UIGuildStorageBuyPanel, ItemIcon, ItemNameLabel, PriceIcon, CancelButton, CancelSellButton,
           BuyButton)

    void Init() override;
    void LateInit() override;

private:
    void OnEventBuyButton();
    void OnEventCancelSellButton();

    uint64_t Gsn = 0;
    Price price_;
};

}  // namespace halvard
