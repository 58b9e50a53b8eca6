/*
 * Checks what a player gains from the cards held: the terms for exchanging a card, the points that
 * cards give and the collections they complete. Each test puts small tables in place with
 * TestRows, adds held cards through hold() where the rule needs them, and asks the rule functions
 * for the card kind returned by polymorphs(). A held record with a count of 0 stands for a card
 * that is known but not owned.
 */
#include "client/data/tables/GetCardChangeLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/rules/cards/CardCollections.h"
#include "client/game/rules/cards/CardExchange.h"
#include "client/game/rules/cards/CardPoints.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/CardStore.h"
#include "client/net/protocol/cards.h"
#include "tests/client/data/TestRows.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

const CardKind& polymorphs() {
    return CardKind::of(UILogic::eCardType::Polymorph);
}

struct CardBonuses : EngineTest {
    void hold(uint32_t tid, uint32_t count = 1) {
        const auto card = CardStore::instance()->PolymorphInfos.emplace_back(makeRec<PolymorphInfo>());
        card->Tid = tid, card->Cnt = count;
    }
};

TEST_F(CardBonuses, EachExchangeHasItsPriceUntilTheLast) {
    const TestRows cards(PolymorphLowData::PolymorphInfoInfoList, R"([{"TID_ui": 1, "Grade_b": 3}])");
    const TestRows rules(GetCardChangeLowData::GetCardChangeInfoList, R"([
        {"TID_ui": 1, "CardGetType_b": 2, "ConditionGrade_b": 3, "ChangeCount_b": 9},
        {"TID_ui": 2, "CardGetType_b": 1, "ConditionGrade_b": 3, "ChangeCount_b": 3, "LifeTime_ui": 60,
         "CostItemID_ui": 5, "CostItemCount_j": [10, 20]}])");
    const DateTime now = UILogic::serverTime();
    const struct {
        uint32_t changes, cost, left;
        int age;
        bool isOpen;
    } cases[] = {{0, 10, 3, 0, true}, {1, 20, 2, 50, true}, {2, 0, 1, 0, true},
                 {3, 0, 0, 0, false}, {7, 0, 0, 0, false},  {0, 10, 3, 61, false}};
    // The second rule applies, which allows 3 changes; the first would give 9. The price is looked
    // up by the changes already made, 10 and then 20, and past the end of the list it is 0. After
    // 7 changes the number left is 0 and does not wrap below it. An age of 61 seconds closes the
    // offer, since LifeTime_ui is 60, even with all 3 changes left.
    for (const auto& [changes, cost, left, age, isOpen] : cases) {
        const auto terms =
            exchangeTerms(polymorphs(), {1, 1, changes, now - TimeSpan::fromSeconds(age)}).value();
        EXPECT_EQ(terms.cost, cost) << changes;
        EXPECT_EQ(terms.left, left) << changes;
        EXPECT_EQ(terms.isOpen(), isOpen) << changes << " after " << age;
        // The test gives the player nothing to pay with, so a price of 0 is the one that can be
        // met, even when the offer is closed.
        EXPECT_EQ(terms.isAffordable(), cost == 0) << changes;
    }
    EXPECT_FALSE(exchangeTerms(polymorphs(), {1, 2, 0, now}));  // no such card
}

TEST_F(CardBonuses, PointsCountEachCardOnce) {
    const TestRows cards(
        PolymorphLowData::PolymorphInfoInfoList,
        R"([{"TID_ui": 1, "GetPolymorphPoint_b": 3}, {"TID_ui": 2, "GetPolymorphPoint_b": 4}])");
    const TestRows steps(
        PolymorphLowData::PolymorphPointInfoList,
        R"([{"TID_ui": 1, "PolymorphPointMin_ui": 7}, {"TID_ui": 2, "PolymorphPointMin_ui": 8}])");
    // Five copies of card 1 give 3 points once and card 2 gives 4. Card 3 has no row and the
    // second record of card 2 has no copies, so neither adds to the sum of 7.
    hold(1, 5), hold(2), hold(3), hold(2, 0);
    EXPECT_EQ(cardPoints(polymorphs()), 7u);
    EXPECT_TRUE(cardPointSteps(polymorphs())[0].isReached);
    EXPECT_FALSE(cardPointSteps(polymorphs())[1].isReached);
}

TEST_F(CardBonuses, CollectionsTakeAsManyCardsAsTheyAskFor) {
    const TestRows rows(PolymorphLowData::PolymorphCollectionInfoList,
                        R"([{"TID_ui": 1, "CollectionCount_ui": 3, "PolymorphID_j": [1, 2, 3, 4]},
                            {"TID_ui": 2, "CollectionCount_ui": 1, "PolymorphID_j": [1, 2]},
                            {"TID_ui": 3, "CollectionCount_ui": 2, "PolymorphID_j": [4, 5]}])");
    // The first collection needs three of its four cards, so 1, 2 and 4 complete it although 3 is
    // missing. The last has card 4 but no copy of 5, which leaves it at one of two.
    hold(1), hold(2), hold(4), hold(5, 0);
    const auto collections = cardCollections(polymorphs());
    const struct { bool isComplete, hasAll; } expected[] = {{true, false}, {true, true}, {false, false}};
    for (size_t i = 0; i < collections.size(); ++i) {
        EXPECT_EQ(collections[i].isComplete(), expected[i].isComplete) << i;
        EXPECT_EQ(collections[i].hasAll(), expected[i].hasAll) << i;
    }
    EXPECT_EQ(totalsOf(polymorphs(), collections).complete, 2u);
    EXPECT_EQ(collectionsWith(polymorphs(), 4).size(), 2u);
}

}  // namespace
}  // namespace halvard
