#pragma once

// Any item, owned or not, as slots hold it and screens hand it to each other. LowMainObject reads it.

#include <cstdint>
#include <variant>

#include "client/data/tables/Forward.h"
#include "client/net/protocol/items.h"
#include "engine/core/Rec.h"

namespace halvard {

// What to remember of a shown item; LowMainObject::Add shows it again.
struct ViewLowDataInfo {
    uint32_t Tid = 0;
    eItemType CurrentItemType = eItemType::eItemType_None;
    uint64_t Gsn = 0;  // of an owned piece; the Tid of a stack; 0 for a table row
    uint64_t ItemCount = 0;
    bool isViewItemCount = false;
    uint32_t EnchantGrade = 0;
    uint32_t ElementID = 0, ElementGrade = 0;
    uint64_t ProductItemCount = 1;  // units in each product of a shop

    void Clear() { *this = {}; }
};

// One of its forms, or none.
using ItemObject = std::variant<std::monostate, Rec<ItemInfo>, Rec<UniqueItemInfo>, Rec<EquipmentInfo>,
                                Rec<RuneInfo>, Rec<JewelInfo>, Rec<ViewLowDataInfo>,
                                Row<ItemLowData::ItemInfoInfo>, Row<EquipLowData::EquipInfoInfo>,
                                Row<JewelLowData::JewelInfoInfo>, Row<SoulLowData::SoulInfoInfo>>;

// None if it holds anything else.
template <class T>
Rec<T> recordIn(const ItemObject& object) {
    const auto* record = std::get_if<Rec<T>>(&object);
    return record ? *record : nullptr;
}

}  // namespace halvard
