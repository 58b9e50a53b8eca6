/*
 * Checks the rules behind the presentation of gacha results: the signs on dealt cards, the award
 * card game, the strip of faces around a prize and the merged prize list. The dealing test draws
 * random numbers, so it asserts limits that have to hold for any draw and repeats them over many
 * rounds. The other tests compare with fixed results or play a game to its end.
 */
#include <gtest/gtest.h>

#include "client/game/rules/gacha/AwardGame.h"
#include "client/game/rules/gacha/DealMarks.h"
#include "client/game/rules/gacha/GachaStrip.h"
#include "engine/services/Random.h"

namespace halvard {
namespace {

using Sign = eGachaRewardType;

// Looks at the first sign alone; a card can carry another in second, which callers have to count
// themselves.
size_t countFirst(const DealMarks& marks, eGachaRewardType sign) {
    return size_t(std::ranges::count(marks.cards, sign, &DealMarks::Card::first));
}

// The signs come together only if the server has announced it.
TEST(GachaDeal, SignsPromiseNoMoreThanWasWon) {
    const auto dice = [] { return uint32_t(randomInt(0, 1'000'000)); };
    // The short hand and the empty one matter: signs cannot be placed on cards that are not there.
    const std::vector<uint32_t> hands[] = {{1, 1, 1, 1, 1}, {5, 5, 5, 5, 5}, {2, 3, 4, 1, 6}, {1, 4}, {}};
    for (const auto& grades : hands)
        for (int round = 0; round < 300; ++round) {
            const DealMarks plain = markCards(Sign::None, grades, true, dice);
            size_t awards = countFirst(plain, Sign::Award);
            // An award sign may be on either side of a card, so both sides go into the total.
            // Without an announcement there may be four of them, and two bonus signs.
            for (const auto& card : plain.cards) awards += card.second == Sign::Award;
            EXPECT_LE(countFirst(plain, Sign::Bonus), 2u);
            EXPECT_LE(awards, 4u);

            const DealMarks bonus = markCards(Sign::Bonus, grades, true, dice);
            // An announced bonus shows three signs, or as many as there are cards: two for the
            // hand {1, 4} and none for the empty hand.
            EXPECT_EQ(countFirst(bonus, Sign::Bonus), std::min<size_t>(3, grades.size()));

            const DealMarks award = markCards(Sign::Award, grades, true, dice);
            EXPECT_EQ(award.callsDragon, std::ranges::any_of(award.cards, [](const auto& card) {
                          return card.first == Sign::Award_DragonEvent ||
                                 card.second == Sign::Award_DragonEvent;
                      }));
            // With false as the third argument no card stays blank. A card that opens with a bonus
            // sign has to show its other sign in second.
            for (const auto& card : markCards(Sign::Award, grades, false, dice).cards)
                EXPECT_NE(card.first == Sign::Bonus ? card.second : card.first, Sign::None);
        }
}

TEST(GachaDeal, OnlyTheRewardComesUpThreeTimes) {
    for (uint32_t reward = 1; reward <= AwardGame::kDesigns; ++reward) {
        AwardGame game(reward);
        size_t turns = 0;
        // The assertion also ends the loop: a refused turn would leave the game unfinished. Nine
        // turns are three of the reward and at most six others.
        for (; !game.isOver(); ++turns) ASSERT_TRUE(game.turn(turns, game.draw()));
        EXPECT_LE(turns, 9u);
        EXPECT_FALSE(game.turn(0, reward)) << "it lies open";
        // Once the remaining cards are turned, every design has come up three times, so the cards
        // left over have to make up for what the draws left out.
        game.turnRest();
        for (uint32_t design = 1; design <= AwardGame::kDesigns; ++design) EXPECT_EQ(game.count(design), 3u);
    }
}

TEST(GachaDeal, FacesRepeatIfThereAreTooFew) {
    const GachaPrize prize{.kind = GachaPrize::Item, .tid = 1};
    const auto some = [](uint32_t grade) {
        return grade ? GachaPrize{.kind = GachaPrize::Item, .tid = 2} : GachaPrize();
    };
    EXPECT_EQ(stripAround(prize, 7, some).size(), 7u);
    // A source that gives nothing but empty prizes must not break the strip, which still ends with
    // the prize itself.
    EXPECT_EQ(stripAround(prize, 7, [](uint32_t) { return GachaPrize(); }).back().tid, 1u);
    // Halving the counter yields 1, 1, 2, 2, 3, 3 and so on. It starts with the tid of the prize,
    // so the strip has to avoid both kinds of repeated neighbour.
    uint32_t next = 2;
    const auto strip = stripAround(prize, 7, [&](uint32_t) {
        return GachaPrize{.kind = GachaPrize::Item, .tid = next++ / 2};  // each twice
    });
    for (size_t i = 1; i < strip.size(); ++i) EXPECT_NE(strip[i].tid, strip[i - 1].tid);
}

TEST(GachaDeal, PrizesAreListedOnce) {
    // The two entries of kind 2 become one with 2 + 5 = 7. The entry of kind 1 shares their tid
    // but stays separate, and comes first although it was given second.
    const auto all = merged({{.kind = 2, .tid = 7, .count = 2, .grade = 4},
                             {.kind = 1, .tid = 7, .count = 1, .grade = 1},
                             {.kind = 2, .tid = 7, .count = 5, .grade = 4}});
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[0].kind, 1u);
    EXPECT_EQ(all[1].count, 7u);
}

}  // namespace
}  // namespace halvard
