/*
 * Shows a popup with sign-in buttons and, over it, a second layer that starts hidden.
 */
#include "client/spare/ui/login/UIPopupLoginAccountPanel.h"

#include "client/base/Logger.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UIPopupLoginAccountPanel, "Popup/Login/LoginAccountPanel")
HINTS(UIPopupLoginAccountPanel,
      popup(520, {header(title(91180031), "CloseButton"), button("GoogleLoginButton", 91180003).width(0),
                  button("GuestLoginButton", 91180002).width(0)}),
      stack("InputObject",
            {popup(600, {header(title(91180006), "IDInputCloseButton"), paragraph("Warning", 91180008)})})
          .layer()
          .hidden())

void UIPopupLoginAccountPanel::Init() {
    onClick(GoogleLoginButton, [] { Logger::Error("[CustomMsg]  ::: 구글 로그인 :::: 추후 세팅 필요"); });
    // The layer is only switched on and off: its own close button hides it and leaves the popup
    // beneath open, while CloseButton closes the whole panel.
    onClick(GuestLoginButton, bind(this, [this] { InputObject->setActive(true); }));
    onClick(IDInputCloseButton, bind(this, [this] { InputObject->setActive(false); }));
    onClick(CloseButton, bind<&UIPopupLoginAccountPanel::Close>(this));
}

}  // namespace halvard
