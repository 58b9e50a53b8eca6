#pragma once

// The lower left of the HUD.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

// Level and tendency, and the buttons of the chat and of power saving.
class HudLevel : public Component {
public:
    Ref<Label> LevelLabel, ExpLabel, TendencyLabel;
    Ref<Sprite> TendencySprite;
    Ref<SceneObject> TendencyButton, ChattingInfoButton, PowerSavingModeButton, WifiSprite;
    FIELDS(HudLevel, LevelLabel, ExpLabel, TendencyLabel, TendencySprite, TendencyButton, ChattingInfoButton,
           PowerSavingModeButton, WifiSprite)

    void onWake() override;
    void onEnable() override;

private:
    void Refresh();
};

// The bar along the edge.
class HudExperience : public Component {
public:
    Ref<Sprite> ExpSlider;
    FIELDS(HudExperience, ExpSlider)

    void onWake() override;
    void onEnable() override { Refresh(); }

private:
    void Refresh();
};

}  // namespace halvard
