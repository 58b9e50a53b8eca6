/*
 * Asks for a store review and opens the store page when the user agrees. The address is looked up
 * at each click, so the popup keeps no copy of it. Confirming does not close the popup here;
 * CloseButton does.
 */
#include "client/widgets/popups/UIAppraisalPopup.h"

#include "client/game/web/OutsidePages.h"
#include "client/services/Toasts.h"
#include "client/widgets/frame/Buttons.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"

namespace halvard {

constexpr uint32_t kReviewPleaText = 19000449, kReviewText = 91210615, kNotNowText = 91210616;

SCREEN(UIAppraisalPopup, "Popup/UIAppraisalPopup")
HINTS(UIAppraisalPopup,
      popup(600, {footer(times(5, icon("Star_{0}", "icon_review_star", 56))),
                  paragraph("TitleLabel", kReviewPleaText).lines(2),
                  footer({button("CloseButton", kNotNowText), mainButton("ConfirmButton", kReviewText)})}))

static void openStorePage() {
    constexpr uint32_t addressRow = 50000004, noAddressText = 19000515;
    const std::string address = UILogic::GetConfigLocale(addressRow);
    // Without an address in the configuration the user gets a message, and no page is opened.
    if (address.empty())
        refuseWith(noAddressText);
    else
        UILogic::ShowOpenURL(address);
}

void UIAppraisalPopup::Init() {
    onClick(ConfirmButton, eUISoundCommon::Confirm, openStorePage);
    onClick(CloseButton, eUISoundCommon::Close, bind<&UIAppraisalPopup::Close>(this));
}

}  // namespace halvard
