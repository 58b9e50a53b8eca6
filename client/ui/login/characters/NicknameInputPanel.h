#pragma once

// Asks for the name of a character, until the player gives one that will do or gives up.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InputField;
class Label;

class NicknameInputPanel : public UIBasePanel {
public:
    using Callback = Action<const std::string&>;
    struct Arguments {
        Callback named = {};
        std::string info = {};  // what the name is for
    };

    Ref<SceneObject> CancelButton, ConfirmButton;
    Ref<Label> InfoLabel;
    Ref<InputField> NickNameInputField;
    FIELDS(NicknameInputPanel, CancelButton, ConfirmButton, InfoLabel, NickNameInputField)

    void Init() override;
    void Opened(const Arguments& asked);

private:
    void Confirm();

    Callback CB;
};

}  // namespace halvard
