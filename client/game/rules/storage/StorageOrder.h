#pragma once

// What the account has stored, in the order that the device keeps for the character.

#include <vector>

#include "client/game/rules/items/LowMainObject.h"

namespace halvard {

// Views, which do not follow the inventory's events. What the order does not name follows as the server lists
// it.
std::vector<ItemObject> storedThings();
void SaveStorageData(const std::vector<ItemObject>& things);

}  // namespace halvard
