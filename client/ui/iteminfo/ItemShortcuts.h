#pragma once

// From the information on an item to the screen that works on it. The player is told if his level is too low.
// Those with a result tell whether the item has been handed over, so that its information has served.

#include "client/game/rules/items/ItemRecords.h"
#include "client/game/rules/items/LowMainObject.h"

namespace halvard::UIItemInfoHelper {

bool isMagicBullet(const LowMainObject& item);  // an owned stack of them

// These two close all other screens.
void searchTradeMarket(const std::string& itemName, bool checksLevel);
void searchCollections(const std::string& itemName);

bool openEnchanting(const LowMainObject& item);
bool openDecomposing(const LowMainObject& item);
bool openSockets(const LowMainObject& item);

void openSource(const ItemLabelInfo& line);  // monsters, recipe or shop

}  // namespace halvard::UIItemInfoHelper
