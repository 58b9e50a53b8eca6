#pragma once

// All offers on the players' market.

#include "practice/server/Server.h"

namespace halvard::practice {

struct Offer {
    uint64_t gsn = 0, seller = 0;  // a character; 0 is one of the many others
    uint32_t kind = 0, tid = 0, enchant = 0, element = 0, elementGrade = 0;
    uint64_t count = 0, price = 0;
    std::string registered, possible, expires, completed;
    bool isSold = false;
    FIELDS(Offer, gsn, seller, kind, tid, enchant, element, elementGrade, count, price, registered, possible,
           expires, completed, isSold)
};

std::vector<Offer>& marketOffers(Server& server);  // also what is over, or does not show yet
bool isOnSale(const Offer& offer);

}  // namespace halvard::practice
