/*
 * Declares a panel that is opened with a currency and a list of member numbers, and that keeps a
 * target list, an item id and an amount of money as its own state between calls.
 */
#pragma once

// How much of the storage's money each of the chosen members gets.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UICommonCalculatorPanel;
class UIMoneyIcon;

class UIGuildStorageDivisonCalculatorPanel : public UIBasePanel {
public:
    // Both fields have defaults, so a caller may leave either out: currency is then 0 and the
    // member list is empty.
    struct Arguments {
        uint32_t currency = 0;
        std::vector<uint64_t> members = {};
    };

    Ref<Label> TitleLabel, NoticeTexLabel;
    Ref<UIMoneyIcon> StorageMoney, IndividualCost, TotalDivideCost, DivideTex, TotalCost;
    Ref<UICommonCalculatorPanel> Calculator;
    FIELDS(UIGuildStorageDivisonCalculatorPanel, TitleLabel, NoticeTexLabel, StorageMoney, IndividualCost,
           TotalDivideCost, DivideTex, TotalCost, Calculator)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void DataUpdate();
    void OnEventConfirmButton();

    std::vector<uint64_t> TargetList;
    uint32_t ItemId = 0;
    uint64_t HaveMoney = 0;
};

}  // namespace halvard
