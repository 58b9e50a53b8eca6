#pragma once

// How long an item cannot be used again, and how long it lasts.

#include <string>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"
#include "engine/text/DateTime.h"

namespace halvard {

struct CoolTimeData;

namespace UILogic {

uint32_t coolTimeIdOf(Row<ItemLowData::ItemInfoInfo> item);           // its group's, or its own; 0 for none
const CoolTimeData* coolTimeOf(Row<ItemLowData::ItemInfoInfo> item);  // none if it was never used

// The time until then in its largest unit, or that it is over.
std::string expiryText(DateTime expiry);

// Whether the last day of using an item has passed.
bool isExpiredEndDate(Row<ItemLowData::ItemInfoInfo>);

}  // namespace UILogic
}  // namespace halvard
