#pragma once

// What the player is about to put into a quick slot. The bar learns of changes by "ShowingPanelUpdateEvent".

#include <cstdint>

#include "client/base/Event.h"
#include "client/net/protocol/presets.h"

namespace halvard {

EVENT(ShowingPanelUpdateEvent)

struct SelectQuickSlotItemData {
    bool IsValid = false;
    uint64_t Gsn = 0;  // of an owned piece; the Tid of a stack or a skill
    eQuickSlotType SlotType{};

    void Clear();
};

// The screen from which slots are filled.
enum class eShowingPanel { None, Inventory, Skill };

class QuickSlotGlobalData {
public:
    eShowingPanel GetShowingPanel() const { return ShowingPanel; }
    void SetShowingPanel(eShowingPanel panel);

private:
    eShowingPanel ShowingPanel = eShowingPanel::None;
};

}  // namespace halvard
