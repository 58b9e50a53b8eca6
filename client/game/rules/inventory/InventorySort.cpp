/*
 * Sorts what the store holds into plain lists of keys. Both public sorts hand their lists to
 * sortedBy, which wraps each record in a LowMainObject, has the given function make a Rank of it,
 * sorts, and returns the keys alone. Ranks compare number by number from the left, so the group in
 * front decides first, and a later number counts only between equals.
 */
#include "client/game/rules/inventory/InventorySort.h"

#include <algorithm>
#include <array>

#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/SoulLowData.h"
#include "client/game/store/InventoryStore.h"

namespace halvard {
namespace {

using Rank = std::array<int64_t, 7>;  // the lowest first; what is negated descends

// Needs a thing with a row, which sortedBy checks first: what is neither equipment nor item is
// taken for a jewel, and that row is read unchecked.
Rank rankOfItem(const LowMainObject& thing) {
    enum Group { Everyday, Worn, Unworn, Other, Unordered };
    constexpr int64_t firstEveryday = 10, lastEveryday = 1001;
    const auto piece = thing.LowEquipInfo();
    const auto item = thing.LowItemInfo();
    const int64_t order = piece ? piece->SortOrder : item ? item->SortOrder : thing.LowJewelInfo()->SortOrder;
    const int64_t grade = thing.ItemGrade(), tid = thing.TID();
    // With order 20 the tids 5 and 7 become -5 and -7, so 7 comes first; with order 21 it is 5.
    const int64_t byTid = order % 10 == 0 ? -tid : tid;
    if (order == 0) return {Unordered, tid};
    if (piece && thing.EquipCheck()) return {Worn, order, byTid};
    if (piece) return {Unworn, -grade, order, byTid, thing.EnchantGrade()};
    if (thing.NetItemInfo && firstEveryday <= order && order <= lastEveryday) return {Everyday, order, byTid};
    return {Other, order, -grade, tid};
}

Rank rankOfRune(const LowMainObject& thing) {
    const auto row = thing.LowSoulInfo();
    const RuneInfo& rune = *thing.NetRuneInfo;
    const int64_t group = thing.EquipCheck() ? 0 : rune.AppraiseType != 0 ? 1 : 2;
    // Signed before the minus is applied: a negated uint32_t would wrap, and a rune with 0 sub
    // options would come before one with 4.
    const int64_t rarity = GetRuneRarity(rune), enchant = thing.EnchantGrade(), tid = thing.TID();
    return {group, row->SoulEquipSlot, -row->ItemGrade, row->SetSortNum, -rarity, -enchant, -tid};
}

std::vector<ItemKey> sortedBy(Rank (*rankOf)(const LowMainObject&), const auto&... lists) {
    std::vector<std::pair<Rank, ItemKey>> ranked;
    auto add = [&](const auto& records) {
        for (const auto& record : records)
            if (const LowMainObject thing(record); thing.hasRow() && thing.ItemCount() > 0)
                ranked.emplace_back(rankOf(thing), ItemKey::of(thing));
    };
    (add(lists), ...);
    // Equal ranks are settled by the ItemKey, the second half of the pair.
    std::ranges::sort(ranked);
    std::vector<ItemKey> keys;
    for (const auto& [rank, key] : ranked) keys.push_back(key);
    return keys;
}

}  // namespace

std::vector<ItemKey> sortedItems() {
    const auto owned = InventoryStore::instance();
    return sortedBy(rankOfItem, owned->ItemInfos, owned->EquipmentInfos, owned->UniqueItemInfos,
                    owned->JewelInfos);
}

std::vector<ItemKey> sortedRunes() {
    return sortedBy(rankOfRune, InventoryStore::instance()->RuneInfos);
}

uint32_t GetRuneRarity(const RuneInfo& rune) {
    return (rune.SubOptionId_1 != 0) + (rune.SubOptionId_2 != 0) + (rune.SubOptionId_3 != 0) +
           (rune.SubOptionId_4 != 0);
}

}  // namespace halvard
