/*
 * Deals out signs in passes over the cards, the highest grades first, each pass touching only
 * cards that bear no first sign yet. markCards picks one of three ways by what the deal brings,
 * and CardMarker counts bonus and award signs across the passes, so that the limits hold for the
 * deal as a whole. The order of the passes matters, since an earlier one takes cards away from a
 * later one.
 */
#include "client/game/rules/gacha/DealMarks.h"

#include <algorithm>

namespace halvard {
namespace {

using Dice = std::function<uint32_t()>;

class CardMarker {
public:
    CardMarker(const std::vector<uint32_t>& grades, const Dice& dice)
        : marks{std::vector<DealMarks::Card>(grades.size())}, grades_(grades), dice_(dice) {}

    // At most two bonus signs and four award signs are given, one short of what would announce a
    // win. Cards of grade 3 and up take the bonus first; one of grade 2 has a chance of 5% while
    // there is none, and 2% after the first.
    void ordinary() {
        constexpr uint32_t dragon = 100'000;
        markGrades({5, 4, 3}, 2, 200'000);
        eachPlain([this](DealMarks::Card& card, uint32_t grade) {
            if (bonuses_ < 2 && grade >= 2 && roll(bonuses_ ? 20'000 : 50'000)) markBonus(card, 300'000);
        });
        eachPlain([this](DealMarks::Card& card, uint32_t) {
            if (awards_ < kMostAwards && roll(300'001)) card.first = eGachaRewardType::Award, ++awards_;
        });
        marks.callsDragon = roll(dragon);
    }

    void bonus() {
        const size_t wanted = std::min<size_t>(3, grades_.size());
        markGrades({3, 2}, wanted, 0);
        // Repeats passes at 20% a card until enough are marked. It ends because wanted is never
        // more than the number of cards.
        while (bonuses_ < wanted)
            eachPlain([=, this](DealMarks::Card& card, uint32_t) {
                if (bonuses_ < wanted && roll(200'000)) markBonus(card, 0);
            });
    }

    void award(bool hasDragon) {
        using enum eGachaRewardType;
        // With a dragon this gives 30% at once, 42% by its fire (60% of the other 70%) and 28%
        // later; without one, 60% at once and 40% later.
        const auto way = roll(hasDragon ? 300'000 : 600'000) ? Award
                         : hasDragon && roll(600'000)        ? Award_DragonEvent
                                                             : Award_RandomOpenEvent;
        markGrades({5, 4, 3}, 2, 0);
        const bool isPlain = bonuses_ == 0 && roll(400'000);
        eachPlain([=, this](DealMarks::Card& card, uint32_t) {
            if (!isPlain && bonuses_ < 2 && roll(500'000)) return markBonus(card, 0);
            card.first = isPlain || roll(300'000) ? Award : way;
        });
        // A bonus card gets the award as its second sign, so here every card of the deal ends up
        // with some form of it.
        for (DealMarks::Card& card : marks.cards) {
            if (card.first == Bonus) card.second = way;
            marks.callsDragon |= card.first == Award_DragonEvent || card.second == Award_DragonEvent;
        }
    }

    DealMarks marks;

private:
    static constexpr size_t kMostAwards = 4;

    bool roll(uint32_t chances) { return dice_() < chances; }

    template <class Do>
    void eachPlain(Do act) {
        for (size_t i = 0; i < grades_.size(); ++i)
            if (marks.cards[i].first == eGachaRewardType::None) act(marks.cards[i], grades_[i]);
    }

    void markGrades(std::initializer_list<uint32_t> lowest, size_t most, uint32_t awardChances) {
        for (uint32_t least : lowest)
            eachPlain([=, this](DealMarks::Card& card, uint32_t grade) {
                if (bonuses_ < most && grade >= least) markBonus(card, awardChances);
            });
    }

    // Chances of 0 skip the dice. An award under a bonus counts towards the same four as one shown
    // at once.
    void markBonus(DealMarks::Card& card, uint32_t awardChances) {
        card.first = eGachaRewardType::Bonus;
        ++bonuses_;
        if (awardChances && awards_ < kMostAwards && roll(awardChances))
            card.second = eGachaRewardType::Award, ++awards_;
    }

    const std::vector<uint32_t>& grades_;
    const Dice& dice_;
    size_t bonuses_ = 0, awards_ = 0;
};

}  // namespace

DealMarks markCards(eGachaRewardType deal, const std::vector<uint32_t>& grades, bool hasDragon,
                    const Dice& dice) {
    CardMarker marker(grades, dice);
    if (deal == eGachaRewardType::Bonus)
        marker.bonus();
    else if (deal == eGachaRewardType::Award)
        marker.award(hasDragon);
    else
        marker.ordinary();
    // The ordinary way rolls for the dragon without knowing whether there is one.
    if (!hasDragon) marker.marks.callsDragon = false;
    return std::move(marker.marks);
}

}  // namespace halvard
