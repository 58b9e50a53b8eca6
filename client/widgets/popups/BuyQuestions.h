#pragma once

// Questions before a payment. They send nothing: whoever asks is called back if the character can pay, and
// otherwise the player is told.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;
class UIMoneyIcon;

// Arguments: text, the item to pay with (uint32_t), its count (uint64_t), and an Action<bool> that hears
// whether the character could pay; none after a cancel.
class BuyPopupPanel2 : public UIBasePanel {
public:
    Ref<SceneObject> CancelButton, ConfirmButton, CloseButton;
    Ref<Label> InfoLabel;
    Ref<UIMoneyIcon> MoneyIcon;
    FIELDS(BuyPopupPanel2, CancelButton, ConfirmButton, CloseButton, InfoLabel, MoneyIcon)

    void Init() override;
    void LateInit() override;

private:
    void Confirm();

    uint32_t BuyItemId = 0;
    uint64_t Price = 0;
    Action<bool> CB;
};

// Arguments: text, the item to pay with, its count, and an Action<> that buys, which may also follow by
// SetConfirmAction.
class UIBuyYesNoPopup : public UIBasePanel {
public:
    Ref<SceneObject> CancelButton, ConfirmButton;
    Ref<Label> InfoLabel, CostLabel;
    Ref<Sprite> CostIconSprite;
    FIELDS(UIBuyYesNoPopup, CancelButton, ConfirmButton, InfoLabel, CostLabel, CostIconSprite)

    void SetConfirmAction(Action<> callback) { CB = std::move(callback); }

    void Init() override;
    void LateInit() override;

private:
    void Confirm();

    uint32_t BuyItemId = 0, Price = 0;
    Action<> CB;
};

}  // namespace halvard
