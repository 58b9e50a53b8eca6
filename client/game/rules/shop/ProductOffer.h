#pragma once

// What a shop says of a product besides its price: who may buy it, how often, and until when.

#include <cstdint>
#include <string>
#include <vector>

#include "client/data/tables/Forward.h"

namespace halvard {

inline constexpr uint8_t kAdvertisedProduct = 10;  // the ProductType of what is paid by watching

struct ProductOffer {
    explicit ProductOffer(const ShopLowData::ShopInfoInfo& product);

    enum class Lock { None, Level, SoldOut };
    Lock lock = Lock::None;
    std::string lockText;
    std::vector<std::string> notes;  // its limits, one a line
    bool isListed = true;            // a sold-out product may leave the list
};

// The most that one purchase may bring; 0 for none.
int64_t mostUnits(const ShopLowData::ShopInfoInfo& product);

}  // namespace halvard
