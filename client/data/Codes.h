#pragma once

// Codes that columns of the game data tables hold.

#include <cstdint>

namespace halvard {

// Bits, so that a column can name several classes.
enum class eClassType : uint32_t {
    None = 0,
    Paladin = 1,
    Warrior = 2,
    Archer = 4,
    WarRock = 8,
    Sorceress = 16
};

// What an item can be kept from: numbers of the bits in LimitedUseType.
enum class eLimitedUse : uint32_t {
    Sell = 0,
    Delete = 1,
    Decompose = 2,
    Enchant = 3,
    Store = 4,
    SellToo = 5,
    Market = 6,
    MixBooks = 7,
    MixItems = 9,
    Awaken = 10,
    ChangeOptions = 11
};

}  // namespace halvard
