#pragma once

// The number of an offer, beside the button that asks for it. Support knows trades by it.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

class UITradeMarket_NumPopup : public UIBasePanel {
public:
    Ref<SceneObject> Background, CloseButton, Window;
    Ref<Label> NumLabel;
    FIELDS(UITradeMarket_NumPopup, Background, CloseButton, Window, NumLabel)

    static void Show(uint64_t MarketGsn, const Ref<SceneObject>& button);

    void Init() override;
};

}  // namespace halvard
