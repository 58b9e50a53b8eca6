#pragma once

// Asks before a teleport, and shows its price.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

enum class eTeleportPopupType { Normal, Portal };  // that of a portal closes when the player walks away

// Arguments: title, text, the item to pay with (uint32_t), its count (uint64_t), and the Action<> that goes.
class UITeleportCostPopup : public UIBasePanel {
public:
    Ref<Label> Titlelabel, InfoLabel, CostLabel;
    Ref<Sprite> IconSprite;
    Ref<SceneObject> CancelButton, ConfirmButton, ConfirmButton_Impossible;
    FIELDS(UITeleportCostPopup, Titlelabel, InfoLabel, CostLabel, IconSprite, CancelButton, ConfirmButton,
           ConfirmButton_Impossible)

    eTeleportPopupType PopupType = eTeleportPopupType::Normal;

    static Ref<UITeleportCostPopup> ask(const std::string& title, const std::string& text, uint32_t item,
                                        uint64_t price, Action<> onConfirm);

    void Init() override;
    void LateInit() override;

private:
    void confirm();
    void tellWhatIsMissing();

    uint32_t BuyItemId = 0;
    Action<> CB;
};

}  // namespace halvard
