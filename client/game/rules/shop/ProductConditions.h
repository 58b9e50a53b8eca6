#pragma once

// Who may buy a product, how often, and until when, in the words of the player's language.

#include <string>

#include "client/data/tables/Forward.h"

namespace halvard::UILogic {

// Its level, its guild's, or its position there; a line for each reason, and empty if there is none.
std::string whyNotForMe(const ShopLowData::ShopInfoInfo& product);
std::string limitText(const ShopLowData::ShopInfoInfo& product);  // "2 of 5 this week"; empty without a limit
bool isForSale(const ShopLowData::ShopInfoInfo& product);         // now, to this character, and not sold out

}  // namespace halvard::UILogic
