#pragma once

#include "engine/objects/SceneObject.h"

namespace halvard {

class Bar;
class Label;

// Progress as a text, a bar and a percentage.
class GaugePanelMini : public Component {
public:
    Ref<Label> InfoLabel;
    Ref<Bar> GaugeSlider;
    Ref<SceneObject> GaugeEffect;  // a glow that moves along the bar
    Ref<Label> GaugeLabel;
    FIELDS(GaugePanelMini, InfoLabel, GaugeSlider, GaugeEffect, GaugeLabel)

    void ShowInfo(const std::string& info, float curPer);
};

}  // namespace halvard
