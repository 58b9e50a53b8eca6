#pragma once

// The potion that is drunk at low health. The quick slots' manager keeps the choice, and drinks.

#include "client/ui/hud/field/HudItemSlot.h"

namespace halvard {

class HUDPanel_Potion : public HudItemSlot {
public:
    Ref<Sprite> CoolTimeSprite;
    FIELDS(HUDPanel_Potion, CoolTimeSprite)

    void onLateFrame() override;

private:
    std::vector<uint32_t> choices() const override { return itemsOf("PotionSlotSetting"); }
    uint32_t chosen() const override;
    void choose(uint32_t tid) override;
    void clear() override;
};

}  // namespace halvard
