#pragma once

// Shows over the crafting screen how a run goes on.

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"

namespace halvard {

class Label;
class Sprite;
class UIItemIcon;

class MakingGauge : public Component {
public:
    Ref<Sprite> GaugeSprite;
    Ref<SceneObject> GaugeEffect, Gauge_Effect_End, Effect_Card_Square01, GaugeCancelButton;
    Ref<UIItemIcon> ResultIcon;
    Ref<Label> CreateCntLabel;
    FIELDS(MakingGauge, GaugeSprite, GaugeEffect, Gauge_Effect_End, Effect_Card_Square01, GaugeCancelButton,
           ResultIcon, CreateCntLabel)

    Routine Play();  // it shows from now on, until it is hidden
    void onDisable() override;

private:
    void Turn(int step);
};

}  // namespace halvard
