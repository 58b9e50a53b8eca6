#pragma once

// Which cards of a deal bear a sign. The server has decided what is won; the signs only lead up to it. Three
// of the bonus or five of the award come together only if that has been won.

#include <cstdint>
#include <functional>
#include <vector>

namespace halvard {

// What a card shows, what a deal brings, and how the cards of an award come by its sign: at once, by the fire
// of the dragon, or later by themselves.
enum class eGachaRewardType { None, Bonus, Award, Award_DragonEvent, Award_RandomOpenEvent };

struct DealMarks {
    struct Card {
        eGachaRewardType first = eGachaRewardType::None;
        eGachaRewardType second = eGachaRewardType::None;  // a card with the bonus sign runs once more
    };
    std::vector<Card> cards;
    bool callsDragon = false;
};

// `deal` is None, Bonus or Award. The dice gives numbers below a million.
DealMarks markCards(eGachaRewardType deal, const std::vector<uint32_t>& grades, bool hasDragon,
                    const std::function<uint32_t()>& dice);

}  // namespace halvard
