#pragma once

// What the character says after a fight, and how it mocks who has lost.

#include <array>
#include <string>

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class InputField;

class PVPRecordMsgSettingPanel : public UIBasePanel {
public:
    Ref<SceneObject> SaveButton, CloseButton, CloseButton2, WinTextCheckBox, LoseTextCheckBox;
    Ref<InputField> WinInput, LoseInput, TeaseInput;
    FIELDS(PVPRecordMsgSettingPanel, SaveButton, CloseButton, CloseButton2, WinTextCheckBox, LoseTextCheckBox,
           WinInput, LoseInput, TeaseInput)

    void Init() override;

private:
    void LoadSetting();
    void SaveSetting();
    std::array<Ref<InputField>, 3> inputs() const { return {WinInput, LoseInput, TeaseInput}; }

    std::array<std::string, 3>
        hidden_;  // texts that cannot be shown here; they stay unless others are written
};

}  // namespace halvard
