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

}  // namespace halvard
