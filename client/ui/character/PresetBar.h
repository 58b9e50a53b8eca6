#pragma once

// The tabs by which the character changes to another preset, with the pause after each change:
//
//     column({..., part("PresetBar")})

#include "engine/core/SceneObject.h"

namespace halvard {

class CoolTimeSweep;
class UIToggleTab;

class PresetBar : public Component {
public:
    Ref<UIToggleTab> ToggleTab;
    std::vector<Ref<CoolTimeSweep>> CoolTimeSprite;
    FIELDS(PresetBar, ToggleTab, CoolTimeSprite)

    void onWake() override;
    void onEnable() override { Refresh(); }

private:
    void Refresh();
    void SendPreset(int32_t index);
};

}  // namespace halvard
