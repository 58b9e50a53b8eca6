#pragma once

// Asks how many slots to buy. Arguments: a text, the currency, the price of one, how many are left to buy,
// the Action<uint32_t> that buys, and the sum that can be spent (without one, what the player holds).

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/parts/QuantityEntry.h"

namespace halvard {

class Label;
class UIMoneyIcon;

class AddSlotPanel : public UIBasePanel {
public:
    Ref<SceneObject> AddButton, MinusButton, Add10Button, Add100Button, MinButton, MaxButton;
    Ref<SceneObject> CloseButton, CloseButton2, BuyButton;
    Ref<Label> InfoLabel, CurrentValueLabel;
    Ref<UIMoneyIcon> MoneyIcon;
    FIELDS(AddSlotPanel, AddButton, MinusButton, Add10Button, Add100Button, MinButton, MaxButton, CloseButton,
           CloseButton2, BuyButton, InfoLabel, CurrentValueLabel, MoneyIcon)

    void Init() override;
    void LateInit() override;

private:
    void Step(int64_t by);  // tells the player of a limit that it would pass
    void StepWhileHeld(const Ref<SceneObject>& button, int64_t by);
    Routine Repeat(int64_t by);
    void CntUpdate();
    void Buy();
    uint64_t Cost() const { return uint64_t(CostCnt) * uint64_t(entry_.Value); }

    QuantityEntry entry_{.Value = 1, .MinCount = 1, .MaxCount = 1};
    uint32_t CostItemId = 0, CostCnt = 0;
    uint64_t MaxItemCnt = UINT64_MAX;
    Action<uint32_t> CB;
};

}  // namespace halvard
