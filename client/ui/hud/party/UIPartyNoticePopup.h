#pragma once

// An invitation into a party. It closes by itself after a while, which is no answer.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// Arguments: the text, and an Action<> each for yes and for no.
class UIPartyNoticePopup : public UIBasePanel {
public:
    Ref<Label> TitleLabel;
    Ref<SceneObject> ConfirmButton, CancelButton;
    FIELDS(UIPartyNoticePopup, TitleLabel, ConfirmButton, CancelButton)

    void Init() override;
    void LateInit() override;

private:
    void answer(const Action<>& action);

    Action<> ConfirmAction, CancelAction;
};

}  // namespace halvard
