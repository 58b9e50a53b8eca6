/*
 * Shows a message with one button. The button closes the popup before it runs the callback, so
 * whatever the callback opens comes after the close.
 */
#include "client/widgets/popups/ServerPopupPanel.h"

#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(ServerPopupPanel, "ServerPopupPanel")
HINTS(ServerPopupPanel, depth(40), set(&ServerPopupPanel::Popup, true),
      popup(680, {paragraph("InfoLabel").lines(6), answer("ConfirmButton")}))

void ServerPopupPanel::Init() {
    IsNotOpenSleepPanel = NotReused = true;
    onClick(ConfirmButton, eUISoundCommon::Confirm, bind(this, [this] {
                Close();
                confirmed_();
            }));
}

void ServerPopupPanel::Opened(const Arguments& news) {
    InfoLabel->setPivot(news.pivot);
    InfoLabel->setText(news.info);
    // Replaced at each opening; the handler wired in Init reads it at the click.
    confirmed_ = news.confirmed;
}

}  // namespace halvard
