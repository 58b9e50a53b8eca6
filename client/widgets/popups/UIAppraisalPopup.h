#pragma once

// Asks for a review in the store.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

class UIAppraisalPopup : public UIBasePanel {
public:
    Ref<Label> TitleLabel;
    Ref<SceneObject> ConfirmButton, CloseButton;
    FIELDS(UIAppraisalPopup, TitleLabel, ConfirmButton, CloseButton)

    void Init() override;
};

}  // namespace halvard
