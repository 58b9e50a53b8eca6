#pragma once

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InputField;
class Label;

// Asks for a text: see UIMgr::ShowInputPopupPanel.
class UIInputPopupPanel : public UIBasePanel {
public:
    struct Arguments {
        std::string title, text;  // the text that stands there first
        int32_t characterLimit = 0;
        Action<const std::string&> accepted;
        Action<> cancelled;
        bool mayBeEmpty = false;
    };

    Ref<Label> TitleLabel;
    Ref<InputField> Input;
    Ref<SceneObject> NoButton, YesButton, CloseButton;
    FIELDS(UIInputPopupPanel, TitleLabel, Input, NoButton, YesButton, CloseButton)

    void Init() override;
    void Opened(const Arguments& asked);
    void Close() override;

private:
    void OnEventYesButton();

    Action<const std::string&> YesFunc;
    Action<> NoFunc;  // runs when the popup closes without an accepted text
    bool IsEmpty = false;
};

}  // namespace halvard
