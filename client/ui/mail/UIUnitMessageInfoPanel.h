#pragma once

// A letter to be read. Argument: its serial.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

class UIUnitMessageInfoPanel : public UIBasePanel {
public:
    Ref<Label> SenderLabel, TitleLabel, DescLabel;
    Ref<SceneObject> ReSendButton, CloseButton;
    FIELDS(UIUnitMessageInfoPanel, SenderLabel, TitleLabel, DescLabel, ReSendButton, CloseButton)

    void Init() override;
    void LateInit() override;

private:
    void SetUI(uint64_t gsn);
    void OnEventReSendMessage();

    uint64_t Gsn = 0;  // 0 while it shows none
};

}  // namespace halvard
