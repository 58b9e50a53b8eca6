#pragma once

// Asks for the name of a character, until the player gives one that will do or gives up.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InputField;
class Label;

// Arguments: a Callback for the name, and a text that tells what it is for.
class NicknameInputPanel : public UIBasePanel {
public:
    using Callback = Action<const std::string&>;

    Ref<SceneObject> CancelButton, ConfirmButton;
    Ref<Label> InfoLabel;
    Ref<InputField> NickNameInputField;
    FIELDS(NicknameInputPanel, CancelButton, ConfirmButton, InfoLabel, NickNameInputField)

    void Init() override;
    void LateInit() override;

private:
    void Confirm();

    Callback CB;
};

}  // namespace halvard
