#pragma once

// The game for a hidden award: twelve cards lie face down, and three of a kind end it. What is won is known
// before: only the design of the reward can come up three times.

#include <array>
#include <cstddef>
#include <cstdint>
#include <vector>

namespace halvard {

class AwardGame {
public:
    static constexpr size_t kCards = 12;
    static constexpr uint32_t kDesigns = 4;  // normal, bronze, silver and gold, from 1 on

    explicit AwardGame(uint32_t rewardDesign) : reward_(rewardDesign) {}

    uint32_t reward() const { return reward_; }
    uint32_t at(size_t position) const { return cards_[position]; }  // 0: face down
    size_t count(uint32_t design) const;
    bool isOver() const { return count(reward_) == kMatch; }

    uint32_t draw() const;  // what the player's next card shows
    // False, and no change, if the card lies open already or there are three of its kind.
    bool turn(size_t position, uint32_t design);
    std::vector<size_t> turnRest();  // at the end; their positions

private:
    static constexpr size_t kMatch = 3;

    uint32_t reward_;
    std::array<uint32_t, kCards> cards_{};
};

}  // namespace halvard
