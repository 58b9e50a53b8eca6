/*
 * Shows a single picture over a close button; the caller passes the texture as parameter 0, and
 * LateInit puts it in place once the base class has done its part.
 */
#include "client/ui/popups/UICDNPopup.h"

#include "client/ui/layout/UILocale.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UICDNPopup, "Popup/Common/UICDNPopup")
HINTS(UICDNPopup, popup(), put("MainTexture", 0, 40, 640, 360), put("CloseButton", 0, -190),
      caption("CloseButton", 99990102))

void UICDNPopup::Init() {
    onClick(CloseButton, bind<&UICDNPopup::Close>(this));
}

void UICDNPopup::LateInit() {
    UIBasePanel::LateInit();
    MainTexture->texture = at(parameters, 0).get<Ref<Texture>>();
}

}  // namespace halvard
