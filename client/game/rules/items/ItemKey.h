#pragma once

// The name of one owned thing. Choices, marks and saved orders keep keys, never widgets, places or bare
// numbers: slots are reused, lists are rebuilt, and rune 7 is not equipment 7.
//
//     chosen_ = ItemKey::of(slot.MainObject);
//     ...
//     UILogic::UseItem(eActionType::Use, chosen_.find());

#include <compare>

#include "client/game/rules/items/LowMainObject.h"

namespace halvard {

struct ItemKey {
    eItemType kind = eItemType::eItemType_None;
    uint64_t number = 0;  // the Tid of a stack, else the Gsn
    bool isTimeLimited = false;

    // Of a record, or of a view of one. A table row has none.
    static ItemKey of(const ItemObject& object);
    static ItemKey of(const LowMainObject& item);
    static ItemKey ofStack(uint64_t tid) { return {eItemType::eItemType_Item, tid}; }

    bool isStack() const { return kind == eItemType::eItemType_Item && !isTimeLimited; }
    // The store's record as it is now, also one that is used up or stored away; none if it has none.
    ItemObject find() const;

    explicit operator bool() const { return kind != eItemType::eItemType_None; }
    auto operator<=>(const ItemKey&) const = default;
};

inline bool isNothing(const ItemObject& object) {
    return std::holds_alternative<std::monostate>(object);
}

}  // namespace halvard

template <>
struct std::hash<halvard::ItemKey> {
    size_t operator()(const halvard::ItemKey& key) const {
        return size_t(key.number << 4 | uint64_t(key.kind) << 1 | key.isTimeLimited);
    }
};
