#pragma once

// Asks before a teleport of a quest or an NPC, and shows its price beside what the character has.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

// Arguments: text, the item to pay with (uint32_t), its count (uint64_t), and the Action<> that goes.
class UIFlorinPopupPanel : public UIBasePanel {
public:
    Ref<Label> InfoLabel, PriceLabel, HaveMoneyLabel;
    Ref<Sprite> PriceSprite, HaveMoneySprite;
    Ref<SceneObject> CancelButton, ConfirmButton;
    FIELDS(UIFlorinPopupPanel, InfoLabel, PriceLabel, HaveMoneyLabel, PriceSprite, HaveMoneySprite,
           CancelButton, ConfirmButton)

    void Init() override;
    void LateInit() override;

private:
    void Confirm();

    uint64_t Price = 0, TotalCnt = 0;  // the latter as it was at the opening
    Action<> CB;
};

}  // namespace halvard
