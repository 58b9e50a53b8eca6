#pragma once

// The magic bullet of the current preset, with the progress of its training.

#include "client/ui/hud/field/HudItemSlot.h"

namespace halvard {

class HUDPanel_Spell : public HudItemSlot {
public:
    // The slot changes when the server has agreed.
    void SetPresetSpell(uint32_t tid);
    void ReleasePresetSpell() { equip(0); }

private:
    std::vector<uint32_t> choices() const override;
    uint32_t chosen() const override;
    void choose(uint32_t tid) override;
    void clear() override;
    void decorate(HudSlotItem& item) const override;
    void equip(uint32_t tid);
};

}  // namespace halvard
