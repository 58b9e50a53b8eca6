#pragma once

// The banners that a shop opens with. The player may hide each for the rest of the day, which the device
// remembers for each character.

#include <cstdint>
#include <vector>

#include "client/data/tables/Forward.h"
#include "engine/core/Rec.h"

namespace halvard::EventBanners {

using Banner = Row<ShopLowData::EventPopUpInfoInfo>;

std::vector<Banner> ofToday();  // but for hidden ones
void setShown(uint32_t banner, bool isShown);

}  // namespace halvard::EventBanners
