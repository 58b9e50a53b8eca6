#pragma once

// A payment with real money. No message brings these yet.

#include <cstdint>
#include <string>

namespace halvard {

struct PurchaseSuccessInfo {
    std::string purchase_reg_dt;
    uint32_t market_type = 0;
    uint32_t game_product_id = 0;  // a product of the shop
    uint32_t vantu_stone_cnt = 0;  // the premium currency that it brought
};

}  // namespace halvard
