/*
 * Declares the popup for a single storage offer. The caller passes the item, the offer's number
 * and its price in Arguments; both server actions report back through Finish.
 */
#pragma once

// A member buys an offer of the guild's storage, or the master withdraws it.

#include "client/game/rules/items/Price.h"
#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

class Label;
class UIMoneyIcon;

class UIGuildStorageBuyPanel : public UIBasePanel {
public:
    struct Arguments {
        UIItemIcon::Data good = {};
        uint64_t offer = 0;
        Price price = {};
    };

    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemNameLabel;
    Ref<UIMoneyIcon> PriceIcon;
    Ref<SceneObject> CancelButton, CancelSellButton, BuyButton;
    FIELDS(UIGuildStorageBuyPanel, ItemIcon, ItemNameLabel, PriceIcon, CancelButton, CancelSellButton,
           BuyButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void OnEventBuyButton();
    void OnEventCancelSellButton();
    void Finish(bool isDone);

    // The offer's number, sent with both server calls; 0 means that no offer is set, and buying
    // then does nothing.
    uint64_t Gsn = 0;
    Price price_;
};

}  // namespace halvard
