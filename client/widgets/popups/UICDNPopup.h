/*
 * Declares the picture popup. Its argument is a reference to a texture, not an address, so getting
 * the picture is up to the caller.
 */
#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Picture;
class Texture;

// A picture from the content host.
class UICDNPopup : public UIBasePanel {
public:
    struct Arguments {
        Ref<Texture> picture;
    };

    Ref<Picture> MainTexture;
    Ref<SceneObject> CloseButton;
    FIELDS(UICDNPopup, MainTexture, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);
};

}  // namespace halvard
