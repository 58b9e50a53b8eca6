#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Picture;

// A picture from the content host. Argument: its texture.
class UICDNPopup : public UIBasePanel {
public:
    Ref<Picture> MainTexture;
    Ref<SceneObject> CloseButton;
    FIELDS(UICDNPopup, MainTexture, CloseButton)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
