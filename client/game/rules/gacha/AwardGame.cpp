/*
 * Keeps the count of each design on the open cards and uses it to decide which design may still
 * come up. draw only proposes a design; turn lays it open, and turnRest fills what is left.
 */
#include "client/game/rules/gacha/AwardGame.h"

#include <algorithm>

#include "engine/services/Random.h"

namespace halvard {

size_t AwardGame::count(uint32_t design) const {
    return size_t(std::ranges::count(cards_, design));
}

// The reward is accepted whatever its count, so the loop can end. The other three designs stop at
// two cards each, six in all, so the reward has its three by the ninth card at the latest.
uint32_t AwardGame::draw() const {
    for (;;) {
        const auto design = uint32_t(randomInt(1, kDesigns + 1));
        if (design == reward_ || count(design) < kMatch - 1) return design;
    }
}

bool AwardGame::turn(size_t position, uint32_t design) {
    if (position >= kCards || cards_[position] || design < 1 || design > kDesigns || count(design) == kMatch)
        return false;
    cards_[position] = design;
    return true;
}

std::vector<size_t> AwardGame::turnRest() {
    std::vector<uint32_t> rest;
    for (uint32_t design = 1; design <= kDesigns; ++design)
        rest.insert(rest.end(), kMatch - count(design), design);
    // Four designs of three make twelve, so rest holds one design for each card still face down.
    shuffle(rest);
    std::vector<size_t> turned;
    for (size_t i = 0; i < kCards; ++i)
        if (!cards_[i]) {
            cards_[i] = rest.back();
            rest.pop_back();
            turned.push_back(i);
        }
    return turned;
}

}  // namespace halvard
