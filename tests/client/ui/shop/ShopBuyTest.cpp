/*
 * Checks what surrounds a purchase: which bought boxes are opened by themselves, how failed
 * requests end, and what runes cost during an event. There is no connection, so requests fail and
 * the tests watch the callbacks and the waiting cover. Automatic use runs on over later frames and
 * has to stop after repeated errors or when the character's data is dropped.
 */
#include "client/ui/shop/ShopBuy.h"

#include "client/data/tables/HotTimeEventScheduleLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/game/rules/runes/RunePrices.h"
#include "client/game/store/EventStore.h"
#include "client/game/store/InventoryStore.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/shop.h"
#include "client/services/Leaving.h"
#include "client/services/Waiting.h"
#include "client/widgets/waiting/IndicatorPanel.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/ui/ScreenTest.h"

namespace halvard {
namespace {

struct Shop : ScreenTest {
    static Rec<ItemInfo> item(uint32_t tid, uint64_t count = 1) {
        auto item = makeRec<ItemInfo>();
        item->Tid = tid;
        item->Cnt = count;
        return item;
    }
    // Each request raises the waiting cover once, so its activations count the tries. The count
    // outlasts the cover, hence the search includes inactive children.
    static int waits() {
        return UIMgr::RootOf(UIMgr::UIType::Default)
            ->inChildren<IndicatorPanel>(true)
            ->object()
            ->activations();
    }
};

TEST_F(Shop, BoxesAreOpenedAtOnceUnlessTheyComeByMail) {
    TestRows items(ItemLowData::ItemInfoInfoList,
                   R"([{"TID_ui": 1, "ItemType_ui": 30901}, {"TID_ui": 2, "ItemType_ui": 30914},
                       {"TID_ui": 3, "ItemType_ui": 30915}])");
    ResShopBuy reply;
    for (uint32_t tid : {3, 2, 1, 4}) reply.RewardItem.push_back(item(tid));
    // The result follows the order of the reply, not of the table. Item 2 has a type that isn't
    // opened and item 4 has no row. One mail in the reply is enough to open nothing.
    EXPECT_EQ(UIMgr::AutoUseItems(reply), (std::vector<uint32_t>{3, 1}));
    reply.listUnitMailInfo.emplace_back();
    EXPECT_TRUE(UIMgr::AutoUseItems(reply).empty());
}

TEST_F(Shop, FailedPurchaseFreesTheScreen) {
    // A null reply marks failure. Both calls answer before they return, so no frames have to pass.
    auto answer = [this](const Rec<ResShopBuy>& reply, bool) { called += reply ? "bought " : "failed "; };
    UIMgr::ShopBuy(1, 1, 1, answer);
    UIMgr::CoinShopBuy(1, 1, 1, answer, "signed");
    EXPECT_EQ(called, "failed failed ");
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

// Without a connection every use fails.
TEST_F(Shop, AutomaticUseEndsAfterThreeErrors) {
    InventoryStore::instance()->ItemInfos = {item(3, 5)};
    UIMgr::AutoUseItemUpdate({3});
    // The first try happens within the call above. The 200 frames span 20 s and bring two more,
    // three in all, though five boxes remain.
    const int first = waits();
    frames(200, 0.1f);
    EXPECT_EQ(waits(), first + 2);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(Shop, AutomaticUseLeavesTheNextCharactersBoxesAlone) {
    InventoryStore::instance()->ItemInfos = {item(3, 5)};
    UIMgr::AutoUseItemUpdate({3});
    const int first = waits();
    UIMgr::OnDestroyInfos();  // as each logout does
    // The next bag holds the same item id, so a use still running from before would find something
    // to open.
    InventoryStore::instance()->ItemInfos = {item(3, 5)};
    frames(200, 0.1f);
    EXPECT_EQ(waits(), first);
}

TEST_F(Shop, RunesAreCheaperDuringTheBonus) {
    TestRows events(HotTimeEventScheduleLowData::HotTimeEventScheduleInfoList,
                    R"([{"TID_ui": 1, "EventType_b": 3, "EventValueRate_f": 0.5},
                        {"TID_ui": 2, "EventType_b": 4, "EventValueRate_f": 0.3},
                        {"TID_ui": 3, "EventType_b": 4, "EventValueRate_f": 0.25}])");
    // Only events of type 4 lower the price. With 2 and 3 both running, 1000 becomes 700 and not
    // 450, as rates don't add up; the unknown event 9 is skipped. A cost of 3 at 0.25 off is 2.25
    // and gives 2. The last result is beyond the range of a signed 32-bit number.
    const struct {
        std::vector<uint32_t> events;
        uint32_t cost, result;
    } cases[] = {{{}, 1000, 1000},
                 {{1}, 1000, 1000},
                 {{9, 1, 2, 3}, 1000, 700},
                 {{3}, 3, 2},
                 {{2}, 4'000'000'000, 2'800'000'000}};
    for (const auto& test : cases) {
        EventStore::instance()->HotTimeEventList = test.events;
        EXPECT_EQ(UIMgr::GetRuneEnchantHotTimeResultCost(test.cost), test.result);
    }
}

}  // namespace
}  // namespace halvard
