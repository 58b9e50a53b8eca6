/*
 * Sorts things by building a tuple for each and comparing tuples from left to right, the smaller
 * first. rankOf supplies the shared frame of missing row, place and worth, and each order adds its
 * own idea of place.
 */
#include "client/game/rules/items/ItemOrders.h"

#include <algorithm>
#include <tuple>

#include "client/game/rules/items/EquipmentRules.h"

namespace halvard {

// Behind the last for what is not among them.
template <class T>
static ptrdiff_t placeAmong(T value, std::initializer_list<T> order) {
    // Gives the index in the list, or its length if absent: with four kinds listed, any other gets
    // 4.
    return std::ranges::find(order, value) - order.begin();
}

static auto placeOfKind(const LowMainObject& thing) {
    using enum eItemType;
    return placeAmong(thing.CurrentData.CurrentItemType,
                      {eItemType_Equipment, eItemType_Rune, eItemType_Jewel, eItemType_Item});
}

// The lowest first; what has no row comes last.
static auto rankOf(const LowMainObject& thing, auto placeOf) {
    using Worth = std::tuple<int, float, int64_t, int64_t, uint64_t>;  // the higher, the earlier
    using Rank = std::tuple<bool, decltype(placeOf(thing)), Worth>;
    if (!thing.hasRow()) return Rank{true, {}, {}};
    // Negating puts higher values first. The casts come before the minus so that it works on
    // signed numbers, and ~ does the same for the unsigned GSN: 7 comes before 3.
    return Rank{false, placeOf(thing),
                Worth{-thing.ItemGrade(), -thing.ItemWeight(), -int64_t(thing.EnchantGrade()),
                      -int64_t(thing.TID()), ~thing.GSN()}};
}

static auto rankInInventory(const ItemObject& object) {
    return rankOf(LowMainObject(object), [](const LowMainObject& thing) {
        using enum UILogic::EquipmentGroup;
        const auto group = thing.LowEquipInfo() ? UILogic::GetEquipmentType(thing.ItemTypeValue()) : None;
        // Negated because false sorts before true, which puts worn things in front.
        return std::tuple(!thing.EquipCheck(), placeOfKind(thing),
                          placeAmong(group, {Weapon, Armor, Accessory, Relic, HolyRelic}));
    });
}

bool DefaultInvenSort::operator()(const ItemObject& x, const ItemObject& y) const {
    return rankInInventory(x) < rankInInventory(y);
}

void DefaultInvenSort::sort(std::vector<ItemObject>& things) {
    std::vector<std::pair<decltype(rankInInventory(things[0])), size_t>> ranks;
    ranks.reserve(things.size());
    // Ranks each thing once instead of twice per comparison. The index settles ties, so equals
    // keep their order.
    for (const auto& thing : things) ranks.emplace_back(rankInInventory(thing), ranks.size());
    std::ranges::sort(ranks);
    std::vector<ItemObject> sorted;
    sorted.reserve(things.size());
    for (const auto& [rank, place] : ranks) sorted.push_back(std::move(things[place]));
    things = std::move(sorted);
}

bool StorageSort::operator()(const ItemObject& x, const ItemObject& y) const {
    auto rankInStorage = [](const ItemObject& object) {
        return rankOf(LowMainObject(object), [](const LowMainObject& thing) {
            using enum eItemKind;
            // Whatever is not equipment gets the same kind, leaving its worth to decide.
            const auto kind = eItemKind(thing.LowEquipInfo() ? thing.CategoryKind() : 0);
            return std::pair(placeOfKind(thing), placeAmong(kind, {Weapon, Armor, Accessory}));
        });
    };
    return rankInStorage(x) < rankInStorage(y);
}

}  // namespace halvard
