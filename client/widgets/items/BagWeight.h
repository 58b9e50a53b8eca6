#pragma once

// How heavy the inventory is, for screens that list it. It keeps itself up to date.

#include "engine/objects/Component.h"

namespace halvard {

class Label;
class Sprite;

class BagWeight : public Component {
public:
    Ref<Sprite> InvenWeightIcon, InvenWeightSprite;
    Ref<Label> InvenWeightLabel;
    FIELDS(BagWeight, InvenWeightIcon, InvenWeightSprite, InvenWeightLabel)

    void onWake() override;
    void onEnable() override { Refresh(); }

private:
    void Refresh();
};

}  // namespace halvard
