#pragma once

// The player gives items to a quest of the guild.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UICommonCalculatorPanel;
class UIItemIcon;

class UIQuestDonationPanel : public UIBasePanel {
public:
    struct Arguments {
        uint32_t quest = 0;
        uint32_t objective = 0;
        uint64_t progress = 0;
    };

    Ref<UIItemIcon> Item;
    Ref<UICommonCalculatorPanel> CalculatorPanel;
    FIELDS(UIQuestDonationPanel, Item, CalculatorPanel)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void ShowItem(uint32_t tid);
    void OnEventClickButton();
    void OnEventConfirmButton();

    uint32_t QuestTid = 0;
    uint32_t SelectItemTid = 0;  // 0 until the player has picked it
    uint64_t QuestMaxValue = 0;  // what the objective still needs
};

}  // namespace halvard
