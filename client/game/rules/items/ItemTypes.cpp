/*
 * Sorts ItemType numbers into traits by one fixed table, so that callers ask for a trait and not
 * for numbers. A type may have several traits: 38000 is a ChoiceBox, a SingleChoice and
 * ToldInChat. The overload for a row only adds the test for an empty one.
 */
#include "client/game/rules/items/ItemTypes.h"

#include <algorithm>
#include <map>
#include <vector>

#include "client/data/tables/ItemLowData.h"

namespace halvard {

bool hasTrait(uint32_t itemType, ItemTrait trait) {
    using enum ItemTrait;
    // Every ItemTrait needs an entry, since at() below throws for one that is absent. Keep related
    // lists in step: MultiScroll holds just those Scroll types that are not Cursed, while Blessed
    // also has types that are no scrolls, such as 30310.
    static const std::map<ItemTrait, std::vector<uint32_t>> types = {
        {DungeonCoin, {10207}},
        {SkillBook, {20101, 20102, 20103, 20104, 20105}},
        {ChoiceBox, {20401, 20402, 20403, 38000}},
        {SingleChoice, {38000}},
        {Package, {37000}},
        {GachaBox, {30901, 30902, 30903, 36101, 36201, 36301}},
        {ToldInChat,
         {30201, 30601, 30801, 30992, 35100, 35101, 35200, 35300, 35400, 35500, 36100, 36200, 37000, 38000}},
        {SavedPlaces, {30311}},
        {StopsBefore, {30312, 30316}},
        {EndsAutoPlay, {30312}},
        {StopsAfter, {30312, 30316, 30317, 30318, 30319}},
        {Scroll,
         {30331, 30332, 30333, 30334, 30335, 30336, 30337, 30338, 30339, 30340, 30341, 30342, 30343, 30344,
          30345, 30346, 30347, 30348}},
        {MultiScroll,
         {30331, 30332, 30333, 30334, 30335, 30336, 30337, 30338, 30339, 30340, 30343, 30344, 30347}},
        {Blessed, {30310, 30311, 30314, 30316, 30335, 30336, 30343, 30344, 30347}},
        {Cursed, {30341, 30342, 30345, 30346, 30348}},
        {AttributeStone, {30401, 30402}},
        {Decomposer, {30501}},
        {PetCard, {30601}},
        {PolymorphCard, {30801}},
        {FightTicket, {30991, 30992}},
        {StatReset, {30997}},
        {ConfirmedReset, {30998}},
        {AsksFirst, {34001}}};
    return std::ranges::count(types.at(trait), itemType) != 0;
}

bool hasTrait(Row<ItemLowData::ItemInfoInfo> item, ItemTrait trait) {
    return item && hasTrait(item->ItemType, trait);
}

}  // namespace halvard
