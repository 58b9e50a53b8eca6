#pragma once

// Asks how many slots to buy.

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/items/UIMoneyIcon.h"
#include "client/widgets/parts/QuantityEntry.h"

namespace halvard {

class Label;

class AddSlotPanel : public UIBasePanel {
public:
    struct Arguments {
        std::string info;
        uint32_t item = 0, price = 0;  // to pay with, and for one slot
        uint32_t onSale = 0;           // slots that are left to buy
        Action<uint32_t> buy = {};
        uint64_t purse = kHeldAmount;
    };

    Ref<SceneObject> AddButton, MinusButton, Add10Button, Add100Button, MinButton, MaxButton;
    Ref<SceneObject> CloseButton, CloseButton2, BuyButton;
    Ref<Label> InfoLabel, CurrentValueLabel;
    Ref<UIMoneyIcon> MoneyIcon;
    FIELDS(AddSlotPanel, AddButton, MinusButton, Add10Button, Add100Button, MinButton, MaxButton, CloseButton,
           CloseButton2, BuyButton, InfoLabel, CurrentValueLabel, MoneyIcon)

    void Init() override;
    void Opened(const Arguments& asked);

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
