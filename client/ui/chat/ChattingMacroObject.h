#pragma once

// One of the texts that a player has saved, and the field in which he changes it.

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

class Bar;
class InputField;
class Label;

class ChattingMacroObject : public Component {
public:
    Ref<Label> MsgLabel;
    Ref<SceneObject> EditButton, SelectPanel;
    Ref<InputField> EditPanel;
    Ref<Bar> CoolTimeSprite;  // until the next macro may be sent
    FIELDS(ChattingMacroObject, MsgLabel, EditButton, SelectPanel, EditPanel, CoolTimeSprite)

    Action<> EditButtonAction;  // it goes into edit mode

    void Init(uint32_t slot);  // shows what is saved there
    void SetEditing(bool isEditing);
    bool isEditing() const;

    void onWake() override;
    void onFrame() override;

private:
    void OnClickEditButton();
    void Save(const std::string& typed);

    uint32_t Slot = 0;
};

}  // namespace halvard
