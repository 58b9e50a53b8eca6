#pragma once

// The controls of the previewer that is in the scene.

#include "client/widgets/frame/UIBasePanel.h"

namespace halvard {

class Bar;
class CharacterPreviewer;
class Label;
class UISimpleList;

// A button of its lists.
class PreviewerButton : public Component {
public:
    Ref<SceneObject> Button;
    Ref<Label> Caption;
    FIELDS(PreviewerButton, Button, Caption)
};

class CharacterPreviewerPanel : public UIBasePanel {
public:
    Ref<SceneObject> SpeedButton, PlayButton, ResetButton, LockButton, CameraButton;
    Ref<Bar> SpeedSlider;
    Ref<Label> SpeedLabel, LockLabel;
    Ref<UISimpleList> MainList, SlotList;
    FIELDS(CharacterPreviewerPanel, SpeedButton, PlayButton, ResetButton, LockButton, CameraButton,
           SpeedSlider, SpeedLabel, LockLabel, MainList, SlotList)

    void Init() override;
    void LateInit() override;

    // Lists bundles in place of the motions, and then the characters in one of them.
    void DrawCharacterLoadLayout();

private:
    void refresh();
    void setSpeed(float speed);
    void listCharacters(const std::string& bundle);
    void fill(UISimpleList& list, std::vector<std::string> captions, std::function<void(size_t)> choose);

    Ref<CharacterPreviewer> previewer_;
};

}  // namespace halvard
