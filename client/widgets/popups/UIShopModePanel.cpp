/*
 * Shows a waiting message for shops, with a close button if the caller wants one. Without that
 * button, closing is up to the caller.
 */
#include "client/widgets/popups/UIShopModePanel.h"

#include "client/data/Locale.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UIShopModePanel, "Popup/Shop/UIShopModePanel")
HINTS(UIShopModePanel, depth(30), set(&UIShopModePanel::Popup, true),
      popup(640, {paragraph("stateLabel").lines(4), footer({button("CloseButton", texts::cancel)})}))

void UIShopModePanel::Init() {
    onClick(CloseButton, bind(this, [this] {
                // The callback runs while the panel is still open; a Close from elsewhere skips
                // it.
                closeCB();
                Close();
            }));
}

void UIShopModePanel::Opened(const Arguments& asked) {
    CloseButton->setActive(asked.showCloseBtn);
    // An empty text falls back to the standard message.
    stateLabel->setText(asked.localeText.empty() ? GetLocale(10004446) : asked.localeText);
    closeCB = asked.onCloseButton;
}

}  // namespace halvard
