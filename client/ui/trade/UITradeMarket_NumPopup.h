#pragma once

// The number of an offer, beside the button that asks for it. Support knows trades by it.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

class UITradeMarket_NumPopup : public UIBasePanel {
public:
    struct Arguments {
        uint64_t MarketGsn = 0;
        Vec3 place{0};  // of the button, in the world
    };

    Ref<SceneObject> Background, CloseButton, Window;
    Ref<Label> NumLabel;
    FIELDS(UITradeMarket_NumPopup, Background, CloseButton, Window, NumLabel)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
