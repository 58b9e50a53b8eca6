/*
 * Keeps one list of keys for items and one for runes, and tells each thing's place in it.
 * LoadInventoryData reads both lists for the character at login and sets up the listeners, through
 * which later arrivals call SaveData without sorting. GetIndex may also give a newcomer a place,
 * but only SaveData writes to the device.
 */
#include "client/game/rules/inventory/InventoryGlobalData.h"

#include <unordered_map>
#include <unordered_set>

#include "client/base/Logger.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/inventory/InventoryLists.h"
#include "client/game/rules/inventory/InventorySort.h"
#include "client/game/rules/items/ItemSelection.h"
#include "client/game/rules/items/ItemUids.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/local/LocalDataBase.h"

namespace halvard {

// A list of keys that knows the first place of each. Time-limited items stand in it as the empty key.
struct InventoryGlobalData::Order {
    std::vector<ItemKey> keys;
    std::unordered_map<ItemKey, size_t> places;

    void assign(const std::vector<ItemKey>& fresh) {
        // Empties the list before it reads the argument, so the argument must not be this order's
        // own keys. Callers pass a copy.
        keys.clear();
        places.clear();
        for (const ItemKey& key : fresh) append(key);
    }
    size_t placeOf(const ItemKey& key) {
        const auto found = places.find(key.isTimeLimited ? ItemKey() : key);
        return found != places.end() ? found->second : append(key);
    }
    size_t append(const ItemKey& key) {
        keys.push_back(key.isTimeLimited ? ItemKey() : key);
        // try_emplace leaves an existing entry alone, so a repeated key keeps its first place. For
        // A, empty, B, empty the places are 0, 1 and 2, and the second empty key also answers 1.
        return places.try_emplace(keys.back(), keys.size() - 1).first->second;
    }
};

static std::string orderSaveKey() {
    return "InvenSortData_" + std::to_string(mainCharacter());
}

template <InventoryTab tab>
static void takeInNewcomers() {
    GlobalData::instance().InventoryData.SaveData(tab, false);
}

static void forgetPlace(uint32_t itemTid) {
    GlobalData::instance().InventoryData.RemoveItemUid(itemTid);
}

InventoryGlobalData::Order& InventoryGlobalData::orderOf(InventoryTab tab) {
    auto& order = tab == InventoryTab::Rune ? runes_ : items_;
    // Made at first use, so the lists work even before LoadInventoryData has run.
    if (!order) order = std::make_shared<Order>();
    return *order;
}

void InventoryGlobalData::LoadInventoryData() {
    using enum InventoryTab;
    const auto saved = loadRecord<InventorySaveData>(orderSaveKey());
    orderOf(Normal).assign(keysOfUids(saved.NormalItemList));
    orderOf(Rune).assign(keysOfUids(saved.RuneItemList));

    // Without this each further login would add the listeners once more, and every arrival would
    // be saved several times.
    listeners_.RemoveAll();  // of the character before
    for (const auto* event :
         {&EquipmentDataDeleteEvent, &EquipmentDataAddEvent, &JewelDataAddEvent, &ItemDataAddEvent})
        listeners_.Add(*event, &takeInNewcomers<Normal>);
    listeners_.Add(RuneDataAddEvent, &takeInNewcomers<Rune>);
    listeners_.Add(ItemDataDeleteEvent, &forgetPlace);
}

void InventoryGlobalData::SaveData(InventoryTab tab, bool sort) {
    using enum InventoryTab;
    if (tab != Normal && tab != Rune) return Logger::ErrorFormat("invalid type : {0}", int(tab));
    Order& order = orderOf(tab);
    if (sort) {
        order.assign(tab == Rune ? sortedRunes() : sortedItems());
    } else {
        const auto things = carriedThings({.tab = tab});
        std::unordered_set<ItemKey> carried;
        for (const auto& thing : things) carried.insert(ItemKey::of(thing));
        std::vector<ItemKey> kept = order.keys;
        // The empty key of the time-limited items always stays, as it matches no single thing.
        // With A, B, C in the list and A, C, D carried, B goes and D then joins at the end: A, C,
        // D.
        std::erase_if(kept, [&](const ItemKey& key) { return key && !carried.contains(key); });
        order.assign(kept);
        for (const auto& thing : things) order.placeOf(ItemKey::of(thing));
    }
    // Without a character there is no name to save under; the order in memory has changed all the
    // same.
    if (!mainCharacter()) return;
    preferences().setText(
        orderSaveKey(), toJson(InventorySaveData{uidsOf(orderOf(Normal).keys), uidsOf(orderOf(Rune).keys)}));
}

size_t InventoryGlobalData::GetIndex(InventoryTab tab, const ItemKey& thing) {
    return tab == InventoryTab::None ? 0 : orderOf(tab).placeOf(thing);
}

void InventoryGlobalData::RemoveItemUid(uint32_t itemTid) {
    Order& order = orderOf(InventoryTab::Normal);
    std::vector<ItemKey> kept = order.keys;
    // Everything behind the erased key moves up by one, so the places are built anew. If nothing
    // was erased they still hold.
    if (std::erase(kept, ItemKey::ofStack(itemTid))) order.assign(kept);
}

}  // namespace halvard
