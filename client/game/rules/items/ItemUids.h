#pragma once

// Keys as the device saves them in the orders of the inventory and the storage: "Eq7", "It901000001".

#include <string>
#include <vector>

#include "client/game/rules/items/ItemKey.h"

namespace halvard {

// The empty key and that of a time-limited item are the empty text.
std::vector<std::string> uidsOf(const std::vector<ItemKey>& keys);
// A text of no known kind gives the empty key; one with a damaged number is skipped.
std::vector<ItemKey> keysOfUids(const std::vector<std::string>& uids);

}  // namespace halvard
