#pragma once

// The question that the whole client asks. Callers use UIMgr::ShowPopupPanel.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

class UIPopupQuestion : public UIBasePanel {
public:
    // See SetInfo.
    struct Arguments {
        std::string title, info;
        Action<> confirm, cancel;
        bool isLink = false;
        float LiveTime = 0;
        bool showCancelBtn = true;
    };

    Ref<Label> TitleLabel, InfoLabel;
    Ref<SceneObject> CancelButton, ConfirmButton, LinkButton;
    Ref<Label> CancelLabel, ConfirmLabel, LinkLabel;
    FIELDS(UIPopupQuestion, TitleLabel, InfoLabel, CancelButton, ConfirmButton, LinkButton, CancelLabel,
           ConfirmLabel, LinkLabel)

    // Without a cancel callback there is no cancel button. A link button takes the place of the confirm
    // button. A live time above 0 cancels after that many seconds. Exactly one callback runs, once the popup
    // has closed.
    void SetInfo(const std::string& title, const std::string& info, Action<> confirm, Action<> cancel,
                 bool isLink = false, float LiveTime = 0, bool showCancelBtn = true);
    // Empty texts leave the captions as they are.
    void SetButtonLabel(const std::string& inCancel, const std::string& inConfirm, const std::string& inLink);
    void SetDelay(float inTime) { DelayTime = inTime; }  // seconds between the confirmation and the close
    void OnConfirmButtonTradeSoundSetting() { isConfirmTradeSound = true; }

    void Init() override;
    void Opened(const Arguments& asked);
    void Close() override;

private:
    void Confirm();
    void Cancel();

    Vec3 infoPlace_{0};  // below a title
    Action<> ConfirmEvent;
    Action<> CloseEvent;  // that of the answer; without one the popup closes as cancelled
    float DelayTime = 0;
    bool isConfirmTradeSound = false;
    double answerableFrom_ = 0;
    bool IsClick = false;  // answered: other buttons no longer count
};

}  // namespace halvard
