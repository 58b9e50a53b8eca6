#pragma once

// What products hold and boxes may give, as the data of icons.

#include <optional>

#include "client/widgets/items/UIItemIcon.h"

namespace halvard {

struct BoxContents {
    uint32_t title;  // the id of its text
    std::vector<UIItemIcon::Data> items = {};
};

UIItemIcon::Data iconOf(const ShopLowData::ProductListInfo& product);
// All that one purchase brings; of a single box, what that holds.
BoxContents contentsOf(const ShopLowData::ShopInfoInfo& product);
std::optional<BoxContents> contentsOf(const ItemLowData::ItemInfoInfo& box);  // none if it holds nothing
BoxContents gachaContents(const ItemLowData::ItemInfoInfo& box);              // what it gives besides

}  // namespace halvard
