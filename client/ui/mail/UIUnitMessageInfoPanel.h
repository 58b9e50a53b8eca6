/*
 * Declares the reading panel, which takes the serial of a letter on opening and keeps it, so that
 * an answer can refer to the same letter.
 */
#pragma once

// A letter to be read.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

class UIUnitMessageInfoPanel : public UIBasePanel {
public:
    struct Arguments {
        uint64_t letter = 0;
    };

    Ref<Label> SenderLabel, TitleLabel, DescLabel;
    Ref<SceneObject> ReSendButton, CloseButton;
    FIELDS(UIUnitMessageInfoPanel, SenderLabel, TitleLabel, DescLabel, ReSendButton, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void SetUI(uint64_t gsn);
    void OnEventReSendMessage();

    uint64_t Gsn = 0;  // 0 while it shows none
};

}  // namespace halvard
