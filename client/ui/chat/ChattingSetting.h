#pragma once

// Which groups of the chat the player wants to read. Only the close button saves the choice.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Toggle;

class ChattingSetting : public UIBasePanel {
public:
    Ref<SceneObject> CloseButton;
    std::vector<Ref<Toggle>> Datas;
    FIELDS(ChattingSetting, CloseButton, Datas)

    void Init() override;
    void LateInit() override;

private:
    void OnEventSaveButton();
};

}  // namespace halvard
