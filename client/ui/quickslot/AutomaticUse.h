#pragma once

// Which item and which skill of the quick slots are due. The held slot goes first, then the healing potion
// or a buff, then the lowest number.

#include <cstdint>
#include <optional>

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/presets.h"

namespace halvard {

struct QuickSlotState {
    std::optional<uint32_t> heldSlot = {};    // used whether it is automatic or not
    std::optional<uint32_t> drunkGroup = {};  // the held slot is the server's, and so is this cool time group
    bool itemsLocked = false, skillsLocked = false;
};

struct QuickSlotData {
    uint32_t SlotIndex = 0, Tid = 0;
    bool operator==(const QuickSlotData&) const = default;
};

struct AutomaticUse {
    std::optional<QuickSlotData> item, skill;
};

AutomaticUse chooseAutomaticUse(const Records<QuickSlotInfo>& slots, const QuickSlotState& state);

}  // namespace halvard
