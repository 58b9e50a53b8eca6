#pragma once

// What the player has put aside to store, take out or sell, in the order of choosing.

#include "client/game/rules/items/ItemKey.h"
#include "client/game/rules/items/ItemSelection.h"

namespace halvard {

class ItemChoice {
public:
    static constexpr size_t kMostEntries = 20;
    static constexpr uint64_t kAll = UINT64_MAX;
    static constexpr uint64_t kAdditions[] = {10, 100, kAll};  // what the buttons of screens add

    explicit ItemChoice(size_t mostEntries = kMostEntries) : mostEntries_(mostEntries) {}

    struct Entry : SelectItemData {  // its object is a view with the chosen count
        ItemKey key;
    };

    // So many more of a record or of its view, up to all that it holds. False if it would be one entry too
    // many.
    bool add(const ItemObject& object, uint64_t count = 1);
    void remove(const ItemKey& key);
    void clear() { entries_.clear(); }

    const Entry* find(const ItemKey& key) const;  // none if it is not chosen
    const std::vector<Entry>& entries() const { return entries_; }
    std::vector<ItemObject> things() const;  // views with the chosen counts
    bool empty() const { return entries_.empty(); }
    bool full() const { return entries_.size() >= mostEntries_; }

private:
    size_t mostEntries_;
    std::vector<Entry> entries_;
};

}  // namespace halvard
