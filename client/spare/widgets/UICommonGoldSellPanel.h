#pragma once

#include "client/widgets/popups/SaleQuestion.h"

namespace halvard {

class UIGoldIMoneyItem;

// Asks before gold is paid. It is opened without arguments and then filled.
class UICommonGoldSellPanel : public SaleQuestion {
public:
    Ref<UIGoldIMoneyItem> GoldItem;
    FIELDS(UICommonGoldSellPanel, GoldItem)

    void OnGoldBuyShowPopup(uint64_t cost, const std::string& contents, const std::string& confirmText,
                            const std::string& cancelText, Action<> confirm, Action<> cancelled = {});

    void Init() override { IsNotOpenSleepPanel = true; }
};

}  // namespace halvard
