#pragma once

// Asks before a teleport of a quest or an NPC, and shows its price beside what the character has.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

class UIFlorinPopupPanel : public UIBasePanel {
public:
    struct Arguments {
        std::string info;
        uint32_t item = 0;
        uint64_t price = 0;
        Action<> go = {};
    };

    Ref<Label> InfoLabel, PriceLabel, HaveMoneyLabel;
    Ref<Sprite> PriceSprite, HaveMoneySprite;
    Ref<SceneObject> CancelButton, ConfirmButton;
    FIELDS(UIFlorinPopupPanel, InfoLabel, PriceLabel, HaveMoneyLabel, PriceSprite, HaveMoneySprite,
           CancelButton, ConfirmButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void ShowMoney();
    void Confirm();

    uint32_t Item = 0;
    uint64_t Price = 0;
    Action<> CB;
};

}  // namespace halvard
