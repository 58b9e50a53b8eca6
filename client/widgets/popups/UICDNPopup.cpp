/*
 * Shows one picture that the caller supplies. Opened only puts it into the 640 by 360 frame, and
 * the button closes the popup.
 */
#include "client/widgets/popups/UICDNPopup.h"

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UICDNPopup, "Popup/Common/UICDNPopup")
HINTS(UICDNPopup, popup(688, {texture("MainTexture").size(640, 360), answer("CloseButton")}))

void UICDNPopup::Init() {
    onClick(CloseButton, bind<&UICDNPopup::Close>(this));
}

void UICDNPopup::Opened(const Arguments& asked) {
    MainTexture->texture = asked.picture;
}

}  // namespace halvard
