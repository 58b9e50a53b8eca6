#pragma once

// What the client must know of an item's ItemType. The server knows what using it does.

#include <cstdint>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class ItemTrait {
    DungeonCoin,  // counted in points, shown in coins
    SkillBook,
    ChoiceBox,     // the player chooses what comes out
    SingleChoice,  // and that is one thing
    Package,       // holds products of the shop
    GachaBox,
    ToldInChat,  // what it gives is listed there, not in a popup
    SavedPlaces,
    StopsBefore,   // the character stands still before it is used
    EndsAutoPlay,  // as soon as the reply is handled
    StopsAfter,
    Scroll,
    MultiScroll,  // enchants several pieces at once
    Blessed,
    Cursed,
    AttributeStone,
    Decomposer,
    PetCard,
    PolymorphCard,
    FightTicket,
    StatReset,
    ConfirmedReset,  // the player is told afterwards, as of a StatReset
    AsksFirst
};

bool hasTrait(uint32_t itemType, ItemTrait trait);
bool hasTrait(Row<ItemLowData::ItemInfoInfo> item, ItemTrait trait);  // false for none

namespace UILogic {

template <ItemTrait trait>
bool isOfTrait(uint32_t itemType) {
    return hasTrait(itemType, trait);
}
inline constexpr auto IsGachaInventoryUseItemItemType = isOfTrait<ItemTrait::GachaBox>;
inline constexpr auto IsEquipmentSingleEnchantType = isOfTrait<ItemTrait::Scroll>;
inline constexpr auto isUseItemNotType = isOfTrait<ItemTrait::Scroll>;
inline constexpr auto isToolTipEnchantButtonItemType = isOfTrait<ItemTrait::Scroll>;
inline constexpr auto IsEquipmentMultiEnchantType = isOfTrait<ItemTrait::MultiScroll>;
inline constexpr auto IsBlessType = isOfTrait<ItemTrait::Blessed>;
inline constexpr auto IsCurseType = isOfTrait<ItemTrait::Cursed>;

}  // namespace UILogic
}  // namespace halvard
