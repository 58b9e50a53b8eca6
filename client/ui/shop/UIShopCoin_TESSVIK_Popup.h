#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InputField;
class Label;
class Sprite;

// Asks for the password of the wallet. It can be sent once it is one that the wallet could have.
class UIShopCoin_TESSVIK_Popup : public UIBasePanel {
public:
    Ref<InputField> passwordInput;
    Ref<SceneObject> seePasswordBtn, cancelBtn, submitBtn;
    std::vector<Ref<Label>> conditionLabelList;
    std::vector<Ref<Sprite>> checkMarkList;
    FIELDS(UIShopCoin_TESSVIK_Popup, passwordInput, seePasswordBtn, cancelBtn, submitBtn, conditionLabelList,
           checkMarkList)

    void SetCallback(Action<> cancelled, Action<const std::string&> submitted);

    void Init() override;

private:
    void OnInput();
    void Submit();

    bool canSubmit = false;
    Action<> cancelCb;
    Action<const std::string&> submitCb;
};

}  // namespace halvard
