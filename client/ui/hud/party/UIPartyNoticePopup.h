#pragma once

// An invitation into a party. It closes by itself after a while, which is no answer.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;
enum class eUISoundCommon;

class UIPartyNoticePopup : public UIBasePanel {
public:
    struct Arguments {
        std::string question;
        Action<> accept, refuse;
    };

    Ref<Label> TitleLabel;
    Ref<SceneObject> ConfirmButton, CancelButton;
    FIELDS(UIPartyNoticePopup, TitleLabel, ConfirmButton, CancelButton)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void answer(eUISoundCommon sound, const Action<>& action);

    Action<> ConfirmAction, CancelAction;
    double answerableFrom_ = 0;
};

}  // namespace halvard
