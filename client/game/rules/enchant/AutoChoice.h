#pragma once

// What the automatic choice takes for enchanting several pieces at once. The device remembers it for each
// character.

#include <cstdint>
#include <vector>

#include "client/game/rules/items/ItemKey.h"

namespace halvard {

struct AutoChoice {
    enum class eItemTypeSelectBox { Equipment, Ammor, Accessory, Jewel, Relic, HolyRelic, Max };
    static constexpr size_t kMostPieces = 20;

    eItemTypeSelectBox kind = eItemTypeSelectBox::Equipment;
    uint32_t itemGrades = 0;       // bits, the lowest for grade 1
    uint32_t enchantGrades = 255;  // bits, the lowest for +0

    static AutoChoice saved();
    void save() const;

    // Neither worn in any preset, nor set in a piece, nor at its maximum.
    std::vector<ItemKey> pieces() const;
    // For these: the last that is bound to the character, or else the first; 0 for none.
    uint32_t scrollFor(const std::vector<ItemKey>& pieces) const;
};

}  // namespace halvard
