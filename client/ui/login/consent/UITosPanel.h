#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Label;

// The terms of service, the privacy policy, and the consent to notices: see
// UILogic::OnCheckAndShowUITosPanel.
class UITosPanel : public UIBasePanel {
public:
    struct Arguments {
        Action<bool> closed;  // whether the terms are accepted
    };

    Ref<SceneObject> CheckBox1, CheckBox2;  // required: terms and privacy
    Ref<SceneObject> CheckBox3, CheckBox4;  // notices by day and by night
    Ref<SceneObject> DetailButton1, DetailButton2, AllConfirmButton, ConfirmButton;
    FIELDS(UITosPanel, CheckBox1, CheckBox2, CheckBox3, CheckBox4, DetailButton1, DetailButton2,
           AllConfirmButton, ConfirmButton)

    void Init() override;
    void Opened(const Arguments& asked) { CloseCallBack = asked.closed; }
    void Close() override;

private:
    void AcceptAll();
    void Accept();
    void ShowMessage() const;

    bool isClosingTime = false;  // all is accepted, and shows so for a moment
    Action<bool> CloseCallBack;
};

class UITosDetailPanel : public UIBasePanel {
public:
    Ref<Label> TitleLabel, ContentsLabel;
    Ref<SceneObject> CloseButton1, CloseButton2;
    FIELDS(UITosDetailPanel, TitleLabel, ContentsLabel, CloseButton1, CloseButton2)

    void OnSettingTerms() { ShowTexts(10001017, 10001018); }
    void OnSettingPrivacy() { ShowTexts(10001019, 10001020); }

    void Init() override;

private:
    void ShowTexts(uint32_t title, uint32_t contents);
};

}  // namespace halvard
