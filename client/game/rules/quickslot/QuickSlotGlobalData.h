#pragma once

// What the player is about to put into a quick slot. The bar learns of changes by "ShowingPanelUpdateEvent".

#include <cstdint>
#include <optional>

#include "client/base/Event.h"
#include "client/net/protocol/presets.h"

namespace halvard {

EVENT(ShowingPanelUpdateEvent)
EVENT(QuickSlotUpdateEvent, int32_t /*1: a slot has taken what was chosen*/)
EVENT(ForcePressSlotStop)  // a screen has opened: no slot is held any more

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
    SelectQuickSlotItemData QuickSlotItemData, FirstQuickSlotData, SecondQuickSlotData;
    std::optional<uint32_t> DeleteSlotIndex;  // the slot whose delete button shows

    eShowingPanel GetShowingPanel() const { return ShowingPanel; }
    void SetShowingPanel(eShowingPanel panel);  // forgets both

private:
    eShowingPanel ShowingPanel = eShowingPanel::None;
};

}  // namespace halvard
