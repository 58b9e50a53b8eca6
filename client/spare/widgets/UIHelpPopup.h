#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// A short explanation. Arguments: the texts' ids, of the title and of the description.
class UIHelpPopup : public UIBasePanel {
public:
    Ref<SceneObject> BlockObject;  // behind the popup; touching it closes
    Ref<Label> TitleLabel, DescLabel;
    Ref<SceneObject> CloseButton;
    FIELDS(UIHelpPopup, BlockObject, TitleLabel, DescLabel, CloseButton)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
