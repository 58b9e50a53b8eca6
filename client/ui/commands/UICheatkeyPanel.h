#pragma once

// The commands of operators and testers (OperatorCommands.h). The HUD's menu leads here if the server allows
// them.

#include "client/widgets/frame/UIPage.h"

namespace halvard {

class InputField;
class Label;
class UISimpleList;
struct OperatorCommand;

class UICheatkeyItem : public Component {
public:
    Ref<Label> CaptionLabel;
    Ref<InputField> Input;
    Ref<SceneObject> SendButton, SwitchBox;
    FIELDS(UICheatkeyItem, CaptionLabel, Input, SendButton, SwitchBox)

    void SetData(const OperatorCommand& command);
    void onWake() override;

private:
    void run();
    void showSwitch();

    const OperatorCommand* command_ = nullptr;
};

class UICheatkeyPanel : public UIPage {
public:
    Ref<UISimpleList> Commands;
    Ref<SceneObject> CloseButton;
    FIELDS(UICheatkeyPanel, Commands, CloseButton)

    void Init() override;
    void LateInit() override;
};

}  // namespace halvard
