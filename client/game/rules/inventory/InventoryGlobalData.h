#pragma once

// The player's own order of the inventory: that of arrival, or what the sort button made of it. The device
// keeps it for each character. Newcomers join it at the end by themselves.

#include <memory>
#include <string>

#include "client/base/EventListner.h"

namespace halvard {

struct ItemKey;

enum class InventoryTab { Normal, Rune, None };

class InventoryGlobalData {
public:
    void LoadInventoryData();  // of the character that has logged in

    // Sorts a tab anew, or else drops what is gone and takes in what has come; then saves both tabs.
    void SaveData(InventoryTab tab, bool sort);
    // These two are saved with the next SaveData. What has no place yet gets the last; time-limited items
    // share one.
    size_t GetIndex(InventoryTab tab, const ItemKey& thing);
    void RemoveItemUid(uint32_t itemTid);  // its stack is used up

private:
    struct Order;
    Order& orderOf(InventoryTab tab);

    std::shared_ptr<Order> items_, runes_;
    EventListnerContainer listeners_;
};

}  // namespace halvard
