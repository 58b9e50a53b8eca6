#pragma once

// Colours the edges of the view while the character is stunned or the like, or else while it is near death.

#include "engine/objects/Component.h"

namespace halvard {

class Sprite;

class HudConditions : public Component {
public:
    Ref<Sprite> Edges;
    FIELDS(HudConditions, Edges)

    uint32_t abnormalConditionType() const;  // the one that shows; 0 for none

    void onWake() override;
    void onEnable() override;
    void onDisable() override { StopHPDyingEffect(); }

private:
    struct Condition;

    void UpdateBuffAbnormal();
    void UpdateHPDyingEffect();
    void StopHPDyingEffect() { setDying(false); }
    void setDying(bool isDying);
    void paint();

    const Condition* condition_ = nullptr;
    bool isDying_ = false;
};

}  // namespace halvard
