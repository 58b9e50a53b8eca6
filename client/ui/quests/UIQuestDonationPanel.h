#pragma once

// The player gives items to a quest of the guild.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class UICommonCalculatorPanel;
class UIItemIcon;

// Arguments: the quest, its objective (both uint32_t), and how far the guild has come with it (uint64_t).
class UIQuestDonationPanel : public UIBasePanel {
public:
    Ref<UIItemIcon> Item;
    Ref<UICommonCalculatorPanel> CalculatorPanel;
    FIELDS(UIQuestDonationPanel, Item, CalculatorPanel)

    void Init() override;
    void LateInit() override;

private:
    void ShowItem(uint32_t tid);
    void OnEventClickButton();
    void OnEventConfirmButton();

    uint32_t QuestTid = 0;
    uint32_t SelectItemTid = 0;  // 0 until the player has picked it
    uint64_t QuestMaxValue = 0;  // what the objective still needs
};

}  // namespace halvard
