/*
 * Shows a help text under a title until the player touches the button or the area behind it. The
 * opening arguments are locale ids, not finished texts, and LateInit looks them up.
 */
#include "client/ui/popups/UIHelpPopup.h"

#include "client/data/Locale.h"
#include "client/ui/UILocale.h"
#include "client/ui/popups/Lettering.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UIHelpPopup, "Popup/Common/UIHelpPopup")
HINTS(UIHelpPopup, popup(), cover("BlockObject"), put("TitleLabel", 0, 200), put("DescLabel", 0, 40),
      put("CloseButton", 0, -180), caption("CloseButton", 99990102), heading("TitleLabel"),
      prose("DescLabel"))

void UIHelpPopup::Init() {
    onClick(CloseButton, bind<&UIHelpPopup::Close>(this));
    onClick(BlockObject, bind<&UIHelpPopup::Close>(this));
}

void UIHelpPopup::LateInit() {
    UIBasePanel::LateInit();
    // Without arguments the labels keep the text they have. Otherwise both ids are read, so an
    // opener passes the title and the description together.
    if (parameters.empty()) return;
    TitleLabel->setText(LowDataMgr::GetLocale(at(parameters, 0).get<uint32_t>()));
    DescLabel->setText(LowDataMgr::GetLocale(at(parameters, 1).get<uint32_t>()));
}

}  // namespace halvard
