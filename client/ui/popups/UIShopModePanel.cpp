/*
 * Shows a state message with a close button that can be hidden. Init wires the button once, and
 * SetPanelData supplies the text and the callback afterwards.
 */
#include "client/ui/popups/UIShopModePanel.h"

#include "client/data/Locale.h"
#include "client/ui/layout/UILocale.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UIShopModePanel, "Popup/Shop/UIShopModePanel")
HINTS(UIShopModePanel, popup(), depth(30), set(&UIShopModePanel::Popup, true), put("stateLabel", 0, 40),
      put("CloseButton", 0, -180), caption("CloseButton", 99990100))

void UIShopModePanel::Init() {
    // The handler reads closeCB at the click, so a later SetPanelData replaces the callback
    // without new wiring. The callback runs before the panel closes.
    onClick(CloseButton, bind(this, [this] {
                closeCB();
                Close();
            }));
}

void UIShopModePanel::SetPanelData(bool showCloseBtn, Action<> onCloseButton, const std::string& localeText) {
    CloseButton->setActive(showCloseBtn);
    // An empty text selects the default message.
    stateLabel->setText(localeText.empty() ? LowDataMgr::GetLocale(10004446) : localeText);
    closeCB = std::move(onCloseButton);
}

}  // namespace halvard
