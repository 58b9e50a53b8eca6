/*
 * Keeps the chosen things in a short list searched by ItemKey, so a record and a view of it meet
 * in the same entry.
 */
#include "client/game/rules/items/ItemChoice.h"

#include <algorithm>

#include "client/base/Saturating.h"

namespace halvard {

bool ItemChoice::add(const ItemObject& object, uint64_t count) {
    const LowMainObject thing(object);
    const ItemKey key = ItemKey::of(thing);
    // True, because false is reserved for a full list.
    if (!key) return true;
    const auto chosen = std::ranges::find(entries_, key, &Entry::key);
    const bool isNew = chosen == entries_.end();
    if (isNew && full()) return false;
    // Must not wrap: 5 chosen plus kAll would otherwise come out as 4.
    const uint64_t wanted = isNew ? count : saturatingAdd(chosen->ItemCnt(), count);
    const Entry entry{{key.kind, key.number, wanted, makeRec<ViewLowDataInfo>(thing.CurrentData)}, key};
    // Replacing in place keeps the order of choosing, and works even when the list is full.
    isNew ? entries_.push_back(entry) : void(*chosen = entry);
    return true;
}

void ItemChoice::remove(const ItemKey& key) {
    std::erase_if(entries_, [key](const Entry& entry) { return entry.key == key; });
}

const ItemChoice::Entry* ItemChoice::find(const ItemKey& key) const {
    const auto found = std::ranges::find(entries_, key, &Entry::key);
    return found == entries_.end() ? nullptr : &*found;
}

std::vector<ItemObject> ItemChoice::things() const {
    std::vector<ItemObject> things;
    for (const Entry& entry : entries_) things.push_back(entry.MainObject);
    return things;
}

}  // namespace halvard
