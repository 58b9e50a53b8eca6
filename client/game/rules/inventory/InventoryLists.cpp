/*
 * Gathers the things of an inventory tab from the store and puts them in the player's order.
 * carriedThings does the filtering and is the base of the rest: GetInvenItemList sorts its result
 * by the places that InventoryGlobalData gives, and keepCarried checks a choice against it.
 * InventoryGlobalData in turn calls carriedThings to learn what has come and gone, so
 * carriedThings must not ask it for places.
 */
#include "client/game/rules/inventory/InventoryLists.h"

#include <algorithm>

#include "client/data/tables/SoulLowData.h"
#include "client/game/rules/inventory/InventoryRoom.h"
#include "client/game/rules/items/ItemChoice.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/RecordRules.h"

namespace halvard {

std::vector<ItemObject> carriedThings(const InventoryFilter& filter) {
    using enum InventoryFilter::SubTab;
    using enum eNetItemPossibleCheckInvenType;
    const auto owned = InventoryStore::instance();
    std::vector<ItemObject> things;
    // The row is checked before isListed runs, which is why the rune filter below can read
    // LowSoulInfo without a check. The caller's own filter comes last and sees only what the tab
    // would show.
    auto add = [&](const auto& records, auto isListed) {
        for (const auto& record : records)
            if (const LowMainObject thing(record); thing.hasRow() && isListed(*record, thing))
                if (!filter.lists || filter.lists(thing)) things.emplace_back(record);
    };
    auto shows = [&](int32_t subTab) { return filter.subTab == All || filter.subTab == subTab; };
    auto stacksOf = [](eNetItemPossibleCheckInvenType tab) {
        return [tab](auto& stack, auto&) { return UILogic::isUsePossibleNetDataItemInfo(stack, tab); };
    };

    if (filter.tab == InventoryTab::Rune)
        add(owned->RuneInfos, [&](const RuneInfo& rune, const LowMainObject& thing) {
            const auto row = thing.LowSoulInfo();
            return isInInventory(rune) && shows(row->SoulEquipSlot) &&
                   (filter.runeSet == 0 || filter.runeSet == row->SetSortNum);
        });
    // Runes are complete at this point, and the tab None ends here with an empty list.
    if (filter.tab != InventoryTab::Normal) return things;

    if (shows(Equipment)) add(owned->EquipmentInfos, [](auto& piece, auto&) { return isInInventory(piece); });
    if (shows(Consumables)) {
        // The same stacks are gone through again for Materials. Inventory_All lets only the
        // category Consumable pass and Inventory_ETC only Goods and Etc, so no stack is listed
        // twice under All.
        add(owned->ItemInfos, stacksOf(Inventory_All));
        add(owned->UniqueItemInfos, [now = UILogic::serverTime()](auto& item, auto& thing) {
            return item.state_type == 0 && thing.GetExpireTime() >= now;
        });
    }
    if (shows(Materials)) add(owned->ItemInfos, stacksOf(Inventory_ETC));
    if (shows(Jewels))
        add(owned->JewelInfos,
            [](auto& jewel, auto&) { return isInInventory(jewel) && jewel.EquipmentGsn == 0; });
    return things;
}

std::vector<ItemObject> GetInvenItemList(const InventoryFilter& filter) {
    InventoryGlobalData& order = GlobalData::instance().InventoryData;
    std::vector<ItemObject> things = carriedThings(filter), ordered;
    std::vector<std::pair<size_t, size_t>> places;  // in the order, and among the things
    for (const auto& thing : things)
        places.emplace_back(order.GetIndex(filter.tab, ItemKey::of(thing)), places.size());
    // Equal places fall back to the index, so time-limited items, which share one place, keep the
    // order of carriedThings. Places 4, 0, 4 become the pairs (4,0), (0,1), (4,2) and put the
    // second thing first, then the first and the third.
    std::ranges::sort(places);
    ordered.reserve(things.size());
    for (auto [place, index] : places) ordered.push_back(std::move(things[index]));
    return ordered;
}

void keepCarried(ItemChoice& choice, bool (*isAllowed)(const LowMainObject&)) {
    if (choice.empty()) return;
    std::vector<ItemObject> carried;
    for (const auto tab : {InventoryTab::Normal, InventoryTab::Rune})
        std::ranges::copy(carriedThings({.tab = tab, .lists = isAllowed}), std::back_inserter(carried));
    // Goes through a copy of the entries, since remove and add change the choice meanwhile.
    for (const auto& entry : std::vector(choice.entries())) {
        const ItemObject thing = entry.key.find();
        choice.remove(entry.key);
        // What is no longer carried or allowed is not put back. No counts are compared here, so
        // limiting them is left to add.
        if (std::ranges::count(carried, thing)) choice.add(thing, entry.ItemCnt());
    }
}

// The storage's messages have no name for a time-limited item.
bool isStorable(const LowMainObject& thing) {
    return !thing.isLimitUseType(eLimitedUse::Store) && !thing.NetUniqueItemInfo;
}

bool isSellable(const LowMainObject& thing) {
    return thing.LockType() != eLockType::Lock && thing.LockType() != eLockType::Not &&
           !thing.isLimitUseType(eLimitedUse::Sell) && !thing.isLimitUseType(eLimitedUse::SellToo);
}

}  // namespace halvard
