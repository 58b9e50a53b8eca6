#pragma once

// The tabs by which the character changes to another preset, with the pause after each change:
//
//     column({..., part("PresetBar")})

#include "engine/objects/SceneObject.h"

namespace halvard {

class Sprite;
class UIToggleTab;

class PresetBar : public Component {
public:
    Ref<UIToggleTab> ToggleTab;
    Ref<Sprite> CoolTimeSprite;  // what is left of the pause
    FIELDS(PresetBar, ToggleTab, CoolTimeSprite)

    void onWake() override;
    void onEnable() override { Refresh(); }
    void onFrame() override;

private:
    void Refresh();
    void SendPreset(int32_t index);
};

}  // namespace halvard
