/*
 * Shows a message taken from the opening parameters: 0 is the text, 1 an optional pivot and 2 the
 * action to run on confirmation.
 */
#include "client/ui/popups/ServerPopupPanel.h"

#include "client/ui/frame/Buttons.h"
#include "client/ui/layout/UILocale.h"
#include "engine/ui/Label.h"

namespace halvard {

SCREEN(ServerPopupPanel, "ServerPopupPanel")
HINTS(ServerPopupPanel, popup(), depth(40), set(&ServerPopupPanel::Popup, true), put("InfoLabel", 0, 30),
      put("ConfirmButton", 0, -180), caption("ConfirmButton", 99990102))

void ServerPopupPanel::Init() {
    IsNotOpenSleepPanel = NotReused = true;
    onClick(ConfirmButton, eUISoundCommon::Confirm, bind(this, [this] {
                // Close comes before the action, so the action runs with this popup already told
                // to go.
                Close();
                at(parameters, 2).get<Action<>>()();
            }));
}

void ServerPopupPanel::LateInit() {
    UIBasePanel::LateInit();
    if (parameters.empty()) return;
    // Without a pivot in the parameters the text is centred.
    InfoLabel->setPivot(at(parameters, 1).get(Pivot::Center));
    InfoLabel->object()->setLocalPosition({0, 30, 0});
    InfoLabel->setText(at(parameters, 0).get<std::string>());
}

}  // namespace halvard
