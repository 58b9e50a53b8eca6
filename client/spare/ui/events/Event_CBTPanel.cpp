/*
 * Shows a popup that invites to a test and opens a web page on confirmation. The address is read
 * from the config texts at each tap, and without one the player gets a message instead.
 */
#include "client/spare/ui/events/Event_CBTPanel.h"

#include "client/game/web/OutsidePages.h"
#include "client/services/Toasts.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Touch.h"

namespace halvard {

constexpr uint32_t testTitle = 91480021, aboutTest = 91480022, toTestPage = 91480023;

SCREEN(Event_CBTPanel, "Popup/Z_CBT/Event_CBT")
HINTS(Event_CBTPanel, popup(640, {header(title(testTitle), "CloseButton"), paragraph("Text", aboutTest),
                                  footer({mainButton("ConfirmButton", toTestPage)})}))

void Event_CBTPanel::Init() {
    onClick(CloseButton, bind<&Event_CBTPanel::Close>(this));
    onClick(ConfirmButton, [] {
        constexpr uint32_t addressRow = 50000005, noPage = 19000515;
        const std::string address = UILogic::GetConfigLocale(addressRow);
        // The cast to void gives both branches the same type, as refuseWith returns nothing.
        address.empty() ? refuseWith(noPage) : void(UILogic::ShowOpenURL(address));
    });
}

}  // namespace halvard
