#pragma once

// Asks before a teleport, and shows its price.

#include "client/game/rules/items/Price.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

enum class eTeleportPopupType { Normal, Portal };  // that of a portal closes when the player walks away

class UITeleportCostPopup : public UIBasePanel {
public:
    struct Arguments {
        std::string title, question;
        uint32_t item = 0;  // to pay with
        uint64_t price = 0;
        Action<> go = {};
        eTeleportPopupType type = eTeleportPopupType::Normal;
    };

    Ref<Label> Titlelabel, InfoLabel, CostLabel;
    Ref<Sprite> IconSprite;
    Ref<SceneObject> CancelButton, ConfirmButton, ConfirmButton_Impossible;
    FIELDS(UITeleportCostPopup, Titlelabel, InfoLabel, CostLabel, IconSprite, CancelButton, ConfirmButton,
           ConfirmButton_Impossible)

    eTeleportPopupType PopupType = eTeleportPopupType::Normal;

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void showWhetherHeld();
    void confirm();
    void tellWhatIsMissing();

    Price price_;
    Action<> CB;
};

}  // namespace halvard
