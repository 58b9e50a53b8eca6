#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
class Picture;

// A picture from the downloaded content that fits a stage, with its tip.
class UIPopupLoading : public UIBasePanel {
public:
    struct Arguments {
        uint32_t stage = 0;
    };

    Ref<Picture> LoadingTexture;
    Ref<halvard::Label> Label;
    FIELDS(UIPopupLoading, LoadingTexture, Label)

    void Opened(const Arguments& asked);
};

}  // namespace halvard
