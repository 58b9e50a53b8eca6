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
                at(parameters, 2).get<Action<>>()();
            }));
}

void ServerPopupPanel::LateInit() {
    UIBasePanel::LateInit();
    if (parameters.empty()) return;
    InfoLabel->setPivot(at(parameters, 1).get(Pivot::Center));
    InfoLabel->setText(at(parameters, 0).get<std::string>());
}

}  // namespace halvard
