#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Picture;

// A picture from the downloaded content that fits a stage, with its tip. Argument: the stage's id.
class UIPopupLoading : public UIBasePanel {
public:
    Ref<Picture> LoadingTexture;
    Ref<halvard::Label> Label;
    FIELDS(UIPopupLoading, LoadingTexture, Label)

    void LateInit() override;
};

}  // namespace halvard
