/*
 * Shows a title and a description by their text ids, and closes from the button as well as from
 * the area behind.
 */
#include "client/spare/widgets/UIHelpPopup.h"

#include "client/data/Locale.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UIHelpPopup, "Popup/Common/UIHelpPopup")
HINTS(UIHelpPopup,
      popup(720, {header(title("TitleLabel")), paragraph("DescLabel").lines(8), answer("CloseButton")},
            "BlockObject"))

void UIHelpPopup::Init() {
    onClick(CloseButton, bind<&UIHelpPopup::Close>(this));
    onClick(BlockObject, bind<&UIHelpPopup::Close>(this));
}

void UIHelpPopup::LateInit() {
    UIBasePanel::LateInit();
    // Opened without arguments, it leaves both labels with the texts they already have.
    if (parameters.empty()) return;
    TitleLabel->setText(GetLocale(at(parameters, 0).get<uint32_t>()));
    DescLabel->setText(GetLocale(at(parameters, 1).get<uint32_t>()));
}

}  // namespace halvard
