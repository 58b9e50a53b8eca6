#pragma once

// What the record of a quick slot stands for.

#include "client/game/rules/items/ItemKey.h"
#include "client/net/protocol/presets.h"

namespace halvard {

struct SlotContent {
    eQuickSlotType type{};
    uint64_t gsn = 0;  // the Tid of a stack or a skill; 0 for nothing

    static SlotContent of(const QuickSlotInfo& slot) { return {eQuickSlotType(*slot.ItemType), slot.Gsn}; }
    static SlotContent in(uint32_t slot);

    bool isItem() const { return type == eQuickSlotType::eQuickSlotType_Item; }
    bool isSkill() const { return type == eQuickSlotType::eQuickSlotType_Skill; }
    bool isQuickPotion() const;
    ItemKey key() const;  // none for a skill

    explicit operator bool() const { return gsn != 0; }
    bool operator==(const SlotContent&) const = default;
};

Rec<QuickSlotInfo> quickSlot(uint32_t slot);  // none if it was never filled

}  // namespace halvard
