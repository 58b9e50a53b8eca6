#pragma once

// What deaths have cost and can still be bought back: until when, and at what price.

#include <cstdint>
#include <vector>

#include "client/game/rules/items/Price.h"
#include "engine/text/DateTime.h"

namespace halvard {

enum class eLossType { Exp, Item };

// By the configuration.
struct RecoveryTerms {
    TimeSpan normalTime, wholeTime;  // since the death; after the normal time it costs cash
    uint32_t slots = 0, slotsOnSale = 0;
    Price slotPrice;

    static RecoveryTerms of(eLossType type);
};

struct Loss {
    eLossType type{};
    uint32_t slot = 0;  // from 1
    uint64_t exp = 0;   // or the Gsn of the piece
    uint64_t equipment = 0;
    DateTime death;

    bool operator==(const Loss&) const = default;
};
std::vector<Loss> openLosses(eLossType type);

struct RecoveryOffer {
    enum class eSelectState { None, OnlyFree, OnlyCash, GoldFlorin };

    eSelectState state = eSelectState::None;
    Price price;
    uint32_t freeLeft = 0;
};
RecoveryOffer offerFor(const Loss& loss);

// It falls with the minutes that are left. The rate is in percent.
uint64_t cashPriceOf(uint32_t basePrice, float ratePerMinute, double minutesLeft);

// Of the present level; 0 if that needs none.
double percentOfLevel(uint64_t exp);

}  // namespace halvard
