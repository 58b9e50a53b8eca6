/*
 * Puts a question with two answers on screen from the positional arguments it was opened with; a
 * press closes the popup and then calls the argument whose index belongs to that button.
 */
#include "client/widgets/popups/UITwoButtonPopup.h"

#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(UITwoButtonPopup, "Popup/Popup/UITwoButtonPopup")
HINTS(UITwoButtonPopup, depth(40), set(&UITwoButtonPopup::Popup, true),
      popup(640,
            {paragraph("InfoLabel").lines(5), footer({button("leftButton", byCode("leftButtonLabel")),
                                                      button("rightButton", byCode("rightButtonLabel"))})}))

void UITwoButtonPopup::Init() {
    NotReused = true;
    onClick(leftButton, bind(this, [this] { Answer(1); }));
    onClick(rightButton, bind(this, [this] { Answer(2); }));
}

void UITwoButtonPopup::LateInit() {
    UIBasePanel::LateInit();
    InfoLabel->setText(at(parameters, 0).get<std::string>());
    leftButtonLabel->setText(at(parameters, 3).get<std::string>());
    rightButtonLabel->setText(at(parameters, 4).get<std::string>());
}

void UITwoButtonPopup::Answer(size_t callback) {
    // Close runs first, so whatever the callback opens comes after it. The callback is looked up
    // only afterwards, so parameters must still hold its entries once the popup has closed.
    Close();
    at(parameters, callback).get<Action<>>()();
}

}  // namespace halvard
