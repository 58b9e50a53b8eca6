#pragma once

// The coins of an account, which the coin shop takes.

#include "practice/server/Character.h"

namespace halvard::practice {

struct Wallet {
    bool isLinked = false;
    double usdc = 0, game_credit = 0, tsvkc = 0;
    // A purchase whose coins have not arrived; 0 for none
    uint32_t lostProduct = 0;
    double lostUsdc = 0;
    FIELDS(Wallet, isLinked, usdc, game_credit, tsvkc, lostProduct, lostUsdc)
};

inline constexpr std::string_view kWalletPassword = "Moonstone#1";

struct DollarPrice {
    double usdc, game_credit;
};
constexpr DollarPrice priceOfDollars(double dollars) {
    return {dollars / 2, dollars * 5};
}

void tellBalance(Character& me);
// The coins of a purchase. The first ones get lost on their way, so that there is something to claim.
void payOut(Character& me, uint32_t product, double usdc);

}  // namespace halvard::practice
