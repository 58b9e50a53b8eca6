#pragma once

#include "client/ui/frame/UIBasePanel.h"

namespace halvard {

class Label;
class UIGoldIMoneyItem;

// Asks before gold is paid. It is opened without arguments and then filled.
class UICommonGoldSellPanel : public UIBasePanel {
public:
    Ref<Label> ContentsLabel;
    Ref<UIGoldIMoneyItem> GoldItem;
    Ref<SceneObject> CancelButton, ConfirmButton, CloseButton;
    FIELDS(UICommonGoldSellPanel, ContentsLabel, GoldItem, CancelButton, ConfirmButton, CloseButton)

    void OnGoldBuyShowPopup(uint64_t cost, const std::string& contents, const std::string& confirmText,
                            const std::string& cancelText, Action<> confirm, Action<> cancelled = {});

    void Init() override { IsNotOpenSleepPanel = true; }
};

}  // namespace halvard
