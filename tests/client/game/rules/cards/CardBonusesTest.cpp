#include "client/data/tables/PolymorphLowData.h"
#include "client/game/rules/cards/CardCollections.h"
#include "client/game/rules/cards/CardExchange.h"
#include "client/game/rules/cards/CardPoints.h"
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

TEST_F(CardBonuses, PointsCountEachCardOnce) {
    const TestRows cards(
        PolymorphLowData::PolymorphInfoInfoList,
        R"([{"TID_ui": 1, "GetPolymorphPoint_b": 3}, {"TID_ui": 2, "GetPolymorphPoint_b": 4}])");
    const TestRows steps(
        PolymorphLowData::PolymorphPointInfoList,
        R"([{"TID_ui": 1, "PolymorphPointMin_ui": 7}, {"TID_ui": 2, "PolymorphPointMin_ui": 8}])");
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
