#pragma once

#include <map>

#include "client/widgets/popups/SaleQuestion.h"

namespace halvard {

class Grid;
class MoneyItem;

// Asks before a sale that pays in several currencies.
class UITwoMoneyPanel : public SaleQuestion {
public:
    std::vector<Ref<MoneyItem>> BuyItemUIInfoList;
    Ref<Grid> MoneyGrid;
    FIELDS(UITwoMoneyPanel, BuyItemUIInfoList, MoneyGrid)

    // The amounts stand by the ids of their currencies.
    void OnGoldBuyShowPopup(const std::map<uint32_t, uint64_t>& amounts, const std::string& contents,
                            const std::string& confirmText, const std::string& cancelText, Action<> confirm,
                            Action<> cancelled);

    void Init() override { IsNotOpenSleepPanel = true; }
};

}  // namespace halvard
