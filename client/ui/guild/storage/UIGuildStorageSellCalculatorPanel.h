#pragma once

// For how many and for how much a good of the storage is offered to the members. It stays open until its
// caller closes it.

#include <array>

#include "client/widgets/frame/UIBasePanel.h"
#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

class Label;
class UICommonCalculatorPanel;
class UIMoneyIcon;
class UIToggleTab;

class UIGuildStorageSellCalculatorPanel : public UIBasePanel {
public:
    struct Arguments {
        UIItemIcon::Data good = {};
        int64_t owned = 0;
        int64_t highestPrice = 0;
        Action<int64_t, int64_t> offer = {};
    };

    enum eState { SellCount, SellCost };

    Ref<UIItemIcon> ItemIcon;
    Ref<Label> ItemNameLabel, SellCountLabel;
    Ref<UIToggleTab> ToggleTab;  // by eState
    Ref<UICommonCalculatorPanel> Calculator;
    Ref<UIMoneyIcon> PerMoneyIcon, CostMoneyIcon;
    FIELDS(UIGuildStorageSellCalculatorPanel, ItemIcon, ItemNameLabel, SellCountLabel, ToggleTab, Calculator,
           PerMoneyIcon, CostMoneyIcon)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    struct Entry {
        int64_t value = 1, most = 1;
    };

    void Edit(int32_t state);
    void Update();
    void OnEventConfirmButton();

    std::array<Entry, 2> entries_;  // by eState
    int32_t CurrentState = SellCost;
    Action<int64_t, int64_t> ConfirmAction;
};

}  // namespace halvard
