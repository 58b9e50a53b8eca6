#pragma once

// All about a thing or a buff, over whatever shows: what slots and icons open while they are held.

#include "client/data/ItemObject.h"

namespace halvard {

void ShowDetails(ItemObject thing, bool isFromOwnSlot = false);
void ShowBuffDetails(uint32_t buffTid);
void CloseDetails();

}  // namespace halvard
