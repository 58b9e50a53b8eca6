/*
 * Declares a popup that is opened with its texts, a price and an action, and that runs the action
 * on confirmation.
 */
#pragma once

// Asks before something is bought back.

#include "client/game/rules/items/Price.h"
#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Sprite;

class UIRecoverPopup : public UIBasePanel {
public:
    struct Arguments {
        std::string title;
        std::string info;
        uint32_t item = 0;
        uint64_t price = 0;
        // Runs after the popup has closed; cancelling never runs it.
        Action<> buy = {};
    };

    Ref<Label> Titlelabel, InfoLabel, CostLabel;
    Ref<Sprite> IconSprite;
    Ref<SceneObject> CancelButton, ConfirmButton, ConfirmButton_Impossible;
    FIELDS(UIRecoverPopup, Titlelabel, InfoLabel, CostLabel, IconSprite, CancelButton, ConfirmButton,
           ConfirmButton_Impossible)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void ShowWhetherHeld();

    // Kept to compare again when items change.
    Price price_;
    Action<> CB;
};

}  // namespace halvard
