/*
 * Declares a popup whose caller hands over the question, the captions and the two actions in one
 * Arguments.
 */
#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// A choice between two answers.
class UITwoButtonPopup : public UIBasePanel {
public:
    struct Arguments {
        std::string question;
        Action<> left = {}, right = {};
        std::string leftCaption = {}, rightCaption = {};
    };

    Ref<Label> InfoLabel;
    Ref<SceneObject> leftButton, rightButton;
    Ref<Label> leftButtonLabel, rightButtonLabel;
    FIELDS(UITwoButtonPopup, InfoLabel, leftButton, rightButton, leftButtonLabel, rightButtonLabel)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    // The button handlers point at these members, so they must stay in place while the buttons can
    // be pressed.
    Action<> left_, right_;
};

}  // namespace halvard
