/*
 * Checks the item and shop requests from the sending side: what goes out, what is held back, and
 * which waiting caller an answer belongs to. The notes helper gives each request a label and
 * records its outcome in called as ok, refused or failed. Replies that name an item or product are
 * matched by it, whereas a refusal of an item use names none and goes to the oldest use still
 * waiting. Time is moved on with frames, so that locks and waits can run out.
 */
#include "client/data/tables/ShopLowData.h"
#include "client/game/requests/EquipmentRequests.h"
#include "client/game/requests/MakingRequests.h"
#include "client/game/requests/PresetRequests.h"
#include "client/game/requests/RuneRequests.h"
#include "client/game/requests/ShopRequests.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/errors.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/shop.h"
#include "client/world/hero/UseItemRequests.h"
#include "tests/client/game/OwnerTest.h"

namespace halvard {
namespace {

struct ItemRequests : OwnerTest {
    // Answers a purchase with nothing but its product id, which is what the handler has to match
    // it by.
    void bought(uint32_t product) {
        ResShopBuy reply;
        reply.ShopBuyinfo = record<ShopBuyInfo>([&](auto& info) { info.product_id = product; });
        receive(reply);
    }
};

// The second serial is 2^32 + 5. Cut to 32 bits it would become 5 and name another piece, so these
// requests fail without sending anything, as does an empty list. The enchant request carries
// serials in full width: it sends the large one unchanged and drops the zeros.
TEST_F(ItemRequests, WhatWouldNameAnotherPieceOrNoneFails) {
    const std::vector<uint64_t> serials = {3, (1ull << 32) + 5};
    MClient::RuneEquip(serials[1], notes("rune"));
    MClient::EquipDecomposition(serials, notes("list"));
    MClient::RuneAppraise({}, notes("none"));
    EXPECT_EQ(called, "rune:failed list:failed none:failed ");
    EXPECT_TRUE(sent.empty());

    MClient::EquipmentEnchant({0, serials[1], 0, 9}, 1, false, {});
    EXPECT_EQ(lastSent<ReqEquipEnchant>()->listEquipGsn, (std::vector<uint64_t>{serials[1], 9}));
}

// Each item has its own lock. The reply for item 1 frees item 1 and leaves 2 locked. The refusal
// names no item and frees 2, the oldest use still unanswered, since item 1 was used again after
// it. Two frames of 0.3 s then pass the half second, and item 1 is free without any reply.
TEST_F(ItemRequests, AnItemIsLockedUntilItsOwnReplyOrHalfASecond) {
    auto use = [](uint32_t item) { return MClient::UseItem({item}, {}); };
    EXPECT_TRUE(use(1) && use(2));
    EXPECT_FALSE(MClient::UseItem({1}, notes("again")));
    EXPECT_EQ(called, "again:failed ");

    receiveAs<ResUseItem>([](auto& reply) { reply.ItemId = 1; });
    EXPECT_FALSE(use(2));
    EXPECT_TRUE(use(1));
    refuse<ResUseItem>();
    EXPECT_TRUE(use(2));
    frames(2, 0.3f);
    EXPECT_TRUE(use(1));
}

// In the second round the refusal goes to the box, which was sent first, and the lost session then
// fails the potion that is still waiting.
TEST_F(ItemRequests, APotionLeavesTheBoxThatIsOpenedMeanwhileItsAnswer) {
    auto useBoth = [this] {
        MClient::UseItem({1}, notes("box"));
        MClient::UseItem({2}, notes("potion"));
    };
    useBoth();
    for (uint32_t item : {1, 2}) receiveAs<ResUseItem>([&](auto& reply) { reply.ItemId = item; });
    EXPECT_EQ(heard(), "box:ok potion:ok ");
    useBoth();
    refuse<ResUseItem>();
    loseSession();
    EXPECT_EQ(heard(), "box:refused potion:failed ");
}

// After 61 s the first use is given up without a note. Its late reply must not be handed to the
// potion that is waiting by then.
TEST_F(ItemRequests, WhatNobodyWaitsForIsNoAnswerToAnotherUse) {
    MClient::UseItem({1}, notes("late"));
    frames(61, 1);
    MClient::UseItem({2}, notes("potion"));
    for (uint32_t item : {1, 2}) receiveAs<ResUseItem>([&](auto& reply) { reply.ItemId = item; });
    EXPECT_EQ(heard(), "potion:ok ");
}

// A refusal names no item, so a use that has expired must be out of the queue; otherwise it would
// swallow the refusal meant for the later one.
TEST_F(ItemRequests, AUseThatIsNeverAnsweredLeavesALaterOneItsRefusal) {
    MClient::UseItem({1}, notes("lost"));
    frames(61, 1);
    MClient::UseItem({2}, notes("later"));
    refuse<ResUseItem>();
    EXPECT_EQ(heard(), "later:refused ");
}

// Product 6 is the coin purchase and 99 is in no table. The second reply for 6 finds nobody
// waiting and must not be given to 99. The error reaches the coin purchase through its value 6. A
// lost session does not end a coin purchase, so no failure is noted for it.
TEST_F(ItemRequests, CoinPurchasesWaitApartFromOthers) {
    TestRows products(ShopLowData::ShopInfoInfoList, R"([{"TID_ui": 6, "ShopType_b": 6}])");
    MClient::ShopBuy(6, 1, 1, notes("coins"), "signed");
    // A blank sign pass is left out of the request instead of being sent as spaces.
    MClient::ShopBuy(99, 1, 1, notes("unknown"), " ");
    EXPECT_FALSE(lastSent<ReqShopBuy>()->wallet_signpass.has());
    bought(6);
    bought(6);
    EXPECT_EQ(heard(), "coins:ok ");
    bought(99);
    EXPECT_EQ(heard(), "unknown:ok ");

    MClient::ShopBuy(6, 1, 1, notes("coins"));
    EXPECT_TRUE(MClient::isBuyingWithCoins());
    receiveAs<ResError>(
        [](auto& error) { error.Code = 1, error.PacketName = "res_ShopBuy", error.value = 6; });
    EXPECT_FALSE(MClient::isBuyingWithCoins());
    MClient::ShopBuy(6, 1, 1, notes("coins"));
    loseSession();
    EXPECT_EQ(called, "coins:refused ");
    EXPECT_TRUE(MClient::isBuyingWithCoins()) << "a wallet may take minutes";
}

// The cost id 8 is stored when the request is made, since no reply arrives here. Loading as
// character 2 first shows that the value belongs to one character, and loading as 1 brings it
// back.
TEST_F(ItemRequests, EachCharacterRemembersItsLastPurchase) {
    MClient::ShopBuy(5, 1, 8, {});
    for (uint64_t character : {2, 1}) {
        me->Cuid = character;
        ShopStore::instance()->LoadNetData();
        EXPECT_EQ(ShopStore::instance()->LastBuyShopCostTid, character == 1 ? 8u : 0u);
    }
}

// The second caller is answered from the flags already held, so one request is sent in all. The
// later reply with other flags must not clear flag 1.
TEST_F(ItemRequests, ProductFlagsAreAskedForOnce) {
    MClient::GetShopInfoProductFlagList(notes("first"));
    for (const char* flags : {"\x02", "\x01"})
        receiveAs<ResGetShopInfoProductFlagList>([&](auto& reply) { reply.ShopInfoProductFlagList = flags; });
    MClient::GetShopInfoProductFlagList(notes("second"));
    EXPECT_EQ(called, "first:ok second:ok ");
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_TRUE(ShopStore::instance()->m_ShopInfoProductFlagList.Get(1));
}

}  // namespace
}  // namespace halvard
