/*
 * Shows the payment steps of an event's group in the common step list, and claims each through the
 * request for total payment rewards. The list and the run through the ready steps come from the
 * base page.
 */
#include "client/ui/events/pages/PaymentPage.h"

#include "client/data/tables/EventLowData.h"
#include "client/game/requests/EventRequests.h"
#include "client/widgets/layout/Hints.h"
#include "client/widgets/lists/UISimpleList.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Scroll.h"

namespace halvard {

SCREEN(EventPopupObject5, "Popup/Event/EventPopupObject5")
HINTS(EventPopupObject5, eventPage(aboutEvent({shopButton()}), stepList()))

void EventPopupObject5::UpdateInfo() {
    ShowSteps(paymentSteps(_EventInfo->EventGroup));
}

// Only the value 1 leads to the shop; other values, even nonzero ones, do not.
bool EventPopupObject5::leadsToShop() const {
    return _EventInfo->PaymentButtonOn == 1;
}

void EventPopupObject5::Claim(uint32_t step, Action<bool> done) {
    MClient::EventTotalPaymentReward(step, done);
}

}  // namespace halvard
