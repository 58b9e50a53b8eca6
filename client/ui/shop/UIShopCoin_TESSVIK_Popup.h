#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InputField;
class Label;
class Sprite;

// Asks for the password of the wallet. It can be sent once it is one that the wallet could have.
class UIShopCoin_TESSVIK_Popup : public UIBasePanel {
public:
    struct Arguments {
        Action<> cancelled = {};
        Action<const std::string&> submitted = {};
    };

    Ref<InputField> passwordInput;
    Ref<SceneObject> seePasswordBtn, cancelBtn, submitBtn;
    std::vector<Ref<Label>> conditionLabelList;
    std::vector<Ref<Sprite>> checkMarkList;
    FIELDS(UIShopCoin_TESSVIK_Popup, passwordInput, seePasswordBtn, cancelBtn, submitBtn, conditionLabelList,
           checkMarkList)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void OnInput();
    void Submit();

    bool canSubmit = false;
    Action<> cancelCb;
    Action<const std::string&> submitCb;
};

}  // namespace halvard
