#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Button;
class InputField;
class UIAccountLoginPanel;

// Players prove who they are: the login service sends them to their messenger, and is asked for the result
// when they come back.
class UICertifyPanel : public UIBasePanel {
public:
    struct Arguments {
        Ref<UIAccountLoginPanel> login;  // signs in again then
    };

    Ref<SceneObject> CancelButton, ConfirmButton, ClauseButton, ClauseCheck;
    Ref<InputField> NameInput, BirthInput, PhoneInput;
    FIELDS(UICertifyPanel, CancelButton, ConfirmButton, ClauseButton, ClauseCheck, NameInput, BirthInput,
           PhoneInput)

    void Init() override;
    void LateInit() override;
    void Opened(const Arguments& asked) { loginPanel = asked.login; }
    void onFocus(bool hasFocus) override;
    void onPause(bool isPaused) override { onFocus(!isPaused); }

private:
    void SetClause(bool isAgreed);
    void Cancel();
    void KakaoSign();
    void OpenMessenger(const std::string& link);
    void KakaoSignTry();
    void Fail(uint32_t text);

    Ref<UIAccountLoginPanel> loginPanel;
    bool isCheck = false;  // the player is in the messenger
    std::string transaction;
};

// What the player agrees to.
class UICertifyClausePanel : public UIBasePanel {
public:
    Ref<SceneObject> ConfirmButton, objDim;
    FIELDS(UICertifyClausePanel, ConfirmButton, objDim)

    void Init() override;
};

}  // namespace halvard
