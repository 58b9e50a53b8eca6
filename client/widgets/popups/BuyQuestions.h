#pragma once

// Questions before a payment. They send nothing: whoever asks is called back if the character can pay, and
// otherwise the player is told.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;
class UIMoneyIcon;

class BuyPopupPanel2 : public UIBasePanel {
public:
    struct Arguments {
        std::string question;
        uint32_t item = 0;  // to pay with
        uint64_t price = 0;
        Action<bool> answered = {};  // whether the character could pay; not called after a cancel
    };

    Ref<SceneObject> CancelButton, ConfirmButton, CloseButton;
    Ref<Label> InfoLabel;
    Ref<UIMoneyIcon> MoneyIcon;
    FIELDS(BuyPopupPanel2, CancelButton, ConfirmButton, CloseButton, InfoLabel, MoneyIcon)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void Confirm();

    uint32_t BuyItemId = 0;
    uint64_t Price = 0;
    Action<bool> CB;
};

class UIBuyYesNoPopup : public UIBasePanel {
public:
    struct Arguments {
        std::string question;
        uint32_t item = 0;  // to pay with
        uint32_t price = 0;
        Action<> buy = {};  // may also follow by SetConfirmAction
    };

    Ref<SceneObject> CancelButton, ConfirmButton;
    Ref<Label> InfoLabel, CostLabel;
    Ref<Sprite> CostIconSprite;
    FIELDS(UIBuyYesNoPopup, CancelButton, ConfirmButton, InfoLabel, CostLabel, CostIconSprite)

    void SetConfirmAction(Action<> callback) { CB = std::move(callback); }

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void Confirm();

    uint32_t BuyItemId = 0, Price = 0;
    Action<> CB;
};

}  // namespace halvard
