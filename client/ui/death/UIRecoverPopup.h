#pragma once

// Asks before something is bought back. Arguments: title, text, the item to pay with (uint32_t), the price
// (uint64_t), and an Action<> that does it.

#include "client/game/rules/items/Price.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

class UIRecoverPopup : public UIBasePanel {
public:
    Ref<Label> Titlelabel, InfoLabel, CostLabel;
    Ref<Sprite> IconSprite;
    Ref<SceneObject> CancelButton, ConfirmButton, ConfirmButton_Impossible;
    FIELDS(UIRecoverPopup, Titlelabel, InfoLabel, CostLabel, IconSprite, CancelButton, ConfirmButton,
           ConfirmButton_Impossible)

    void Init() override;
    void LateInit() override;

private:
    Action<> CB;
};

}  // namespace halvard
