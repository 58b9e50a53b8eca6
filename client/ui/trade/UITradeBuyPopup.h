/*
 * Declares the popup that shows a market offer and leaves the purchase to its caller's action.
 */
#pragma once

// Whether to buy an offer.

#include "client/game/web/UITradeMarketMgr.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UIItemIcon;
class UIMoneyIcon;

class UITradeBuyPopup : public UIBasePanel {
public:
    // The offer fills the texts; buy runs only when the player accepts, and closing the popup
    // skips it.
    struct Arguments {
        exchangeDBItem offer = {};
        Action<> buy = {};
    };

    Ref<UIItemIcon> ItemIcon;
    Ref<Label> InfoLabel, CountLabel;
    Ref<UIMoneyIcon> TotalMoney, PieceMoney;
    Ref<SceneObject> CloseButton, BuyButton;
    FIELDS(UITradeBuyPopup, ItemIcon, InfoLabel, CountLabel, TotalMoney, PieceMoney, CloseButton, BuyButton)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
