#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// A choice between two answers. Arguments: text, left callback, right callback, left caption, right caption.
class UITwoButtonPopup : public UIBasePanel {
public:
    Ref<Label> InfoLabel;
    Ref<SceneObject> leftButton, rightButton;
    Ref<Label> leftButtonLabel, rightButtonLabel;
    FIELDS(UITwoButtonPopup, InfoLabel, leftButton, rightButton, leftButtonLabel, rightButtonLabel)

    void Init() override;
    void LateInit() override;

private:
    void Answer(size_t callback);
};

}  // namespace halvard
