/*
 * Asks a question with two captioned buttons. Init wires the buttons, and Opened then exchanges
 * just the texts and the actions that those handlers will run.
 */
#include "client/spare/widgets/UITwoButtonPopup.h"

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
    // The handlers keep the addresses of left_ and right_, not copies, so the wiring done here
    // serves whatever Opened stores later.
    for (auto [button, answer] : {std::pair(leftButton, &left_), {rightButton, &right_}})
        onClick(button, bind(this, [this, answer] {
                    Close();
                    (*answer)();
                }));
}

void UITwoButtonPopup::Opened(const Arguments& asked) {
    InfoLabel->setText(asked.question);
    leftButtonLabel->setText(asked.leftCaption);
    rightButtonLabel->setText(asked.rightCaption);
    left_ = asked.left;
    right_ = asked.right;
}

}  // namespace halvard
