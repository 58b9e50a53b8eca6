/*
 * Checks the rules of the item stores themselves, mostly without a server reply: how counts
 * change, which events a gain raises, how purchase limits add up and which pieces may serve as
 * materials. Gains go through the shared gain functions, which update the store and then raise
 * events. The tests compare those events exactly, because an extra one would mean a needless
 * rebuild of the inventory screen.
 */
#include "client/data/GameDefine.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/making/Materials.h"
#include "client/game/store/CardStore.h"
#include "client/game/store/Gain.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/runes.h"
#include "client/net/protocol/shop.h"
#include "engine/services/Preferences.h"
#include "tests/client/game/OwnerTest.h"

namespace halvard {
namespace {

using ItemStores = OwnerTest;

// The steps share one store and depend on their order. The first gain of an item raises
// ItemDataAddEvent, but a gain after its count fell to 0 does not, as the item is already known.
// Reaching 0 or leaving it rebuilds the inventory, while a change between, such as 5 to 4, updates
// the one entry. Taking more than is held stops at 0, even for INT64_MIN, whose negation does not
// fit into int64_t. Gold raises MoneyUpdate instead of NotiveUIView.
TEST_F(ItemStores, CountsAnnounceWhatChanged) {
    hear(ItemDataAddEvent, InventoryUpdateEvent, InventoryItemInfoUpdateEvent, NotiveUIView, MoneyUpdate);
    const struct {
        uint32_t item;
        int64_t change;
        uint64_t count;
        const char* events;
    } steps[] = {{1, 0, 0, ""},
                 {1, -3, 0, "InventoryItemInfoUpdateEvent "},
                 {1, 5, 5, "ItemDataAddEvent InventoryUpdateEvent NotiveUIView "},
                 {1, -1, 4, "InventoryItemInfoUpdateEvent "},
                 {1, INT64_MIN, 0, "InventoryUpdateEvent "},
                 {1, 2, 2, "InventoryUpdateEvent "},
                 {GlobalValue::G_GOLDITEM_TID, 9, 9, "ItemDataAddEvent InventoryUpdateEvent MoneyUpdate "}};
    for (const auto& step : steps) {
        owned->AddItem(step.item, step.change);
        EXPECT_EQ(owned->GetItemCount(step.item), step.count) << step.change;
        EXPECT_EQ(heard(), step.events) << step.change;
    }
}

// Repeated gains stop at the largest value instead of wrapping round. The item id spent is 2^32 +
// 1, which would become item 1 if cut to 32 bits, so nothing may be taken.
TEST_F(ItemStores, HugeNumbersDoNotWrap) {
    for (int i = 0; i < 3; ++i) gainItem(1, UINT64_MAX);
    spendItem((1ull << 32) + 1, 5);
    EXPECT_EQ(owned->GetItemCount(1), UINT64_MAX);
}

// Two new pieces in one gain raise two add events but a single rebuild, after the last of them.
TEST_F(ItemStores, OnlyTheLastNewPieceRebuildsTheInventory) {
    hear(EquipmentDataAddEvent, InventoryUpdateEvent);
    const auto shown = piece(1), enchanted = piece(1);
    gain(Records<EquipmentInfo>{shown, piece(2)});
    EXPECT_EQ(heard(), "EquipmentDataAddEvent EquipmentDataAddEvent InventoryUpdateEvent ");

    // A known serial raises no event. The new record takes the old one's place in the store, and
    // its values are also copied into the old record, so a screen still holding that one sees the
    // enchant level 3.
    enchanted->Enchant = 3;
    gain(enchanted);
    EXPECT_EQ(shown->Enchant, 3u);
    EXPECT_EQ(owned->GetEquipment(1), enchanted);
    EXPECT_EQ(called, "");
}

// As in a death, and when it is bought back.
TEST_F(ItemStores, APieceThatLeavesTheBagOrComesBackRebuildsIt) {
    const auto held = [](uint64_t gsn, uint32_t position) {
        const auto made = piece(gsn);
        made->Position = position;
        return made;
    };
    gain(Records<EquipmentInfo>{piece(1), piece(2)});
    hear(InventoryUpdateEvent);
    // Both pieces leave the bag in one gain, and that makes one rebuild, not two.
    gain(Records<EquipmentInfo>{held(1, 2), held(2, 2)});
    EXPECT_EQ(heard(), "InventoryUpdateEvent ");
    gain(piece(1));
    EXPECT_EQ(heard(), "InventoryUpdateEvent ");
    owned->isEnchanting = true;  // its screen shows by itself what is lost
    gain(held(1, 2));
    EXPECT_EQ(heard(), "");
}

// With the flag set, each new rune is sent for appraisal, without a waiting indicator, and its add
// event is held back until the appraised record arrives. The repeated reply for rune 2 must not
// announce it again.
TEST_F(ItemStores, EveryNewRuneIsAppraisedAndThenAnnounced) {
    preferences().setInt("1_RuneAutoAppraiseFlag", 1);
    hear(RuneDataAddEvent);
    gain(piece<RuneInfo>(1), piece<RuneInfo>(2));
    EXPECT_EQ(allSent<ReqRuneAppraise>().size(), 2u);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
    EXPECT_EQ(called, "");
    for (uint32_t gsn : {1, 2, 2}) {
        ResRuneAppraise reply;
        reply.listRuneInfo.emplace_back(piece<RuneInfo>(gsn))->AppraiseType = 1;
        receive(reply);
    }
    EXPECT_EQ(called, "RuneDataAddEvent RuneDataAddEvent ");
    // Preferences are not part of the stores, so the flag is removed by hand to keep it from later
    // tests.
    preferences().remove("1_RuneAutoAppraiseFlag");
}

// The first card gives 8 points, short of the 10 for tier 1. The second brings 8 + 13 = 21, which
// passes 10 and 20 at once, and the notice names tier 2.
TEST_F(ItemStores, APolymorphThatReachesATierIsTold) {
    TestRows cards(PolymorphLowData::PolymorphInfoInfoList,
                   R"([{"TID_ui": 1, "GetPolymorphPoint_b": 8}, {"TID_ui": 2, "GetPolymorphPoint_b": 13}])");
    TestRows tiers(
        PolymorphLowData::PolymorphPointInfoList,
        R"([{"TID_ui": 1, "PolymorphPointMin_ui": 10}, {"TID_ui": 2, "PolymorphPointMin_ui": 20}])");
    GlobalData::instance().MessageData.Init();
    auto tell = [&](uint32_t tid) {
        gain(record<PolymorphInfo>([&](auto& card) { card.Tid = tid, card.Cnt = 1; }));
        fire(GlobalMessageUpdate, eGlobalMessageEventType::CardComposeConfirm);
        frames(2);
        return std::ranges::any_of(UIMgr::ShowingPanels(), [](auto& screen) {
            return shows(screen, "Polymorph points: tier 2 reached");
        });
    };
    EXPECT_FALSE(tell(1));
    EXPECT_TRUE(tell(2));
}

// The columns are character, account, channel and amount; the player is character 1 of account 5
// on channel 8. Type 1 counts the account, 1 + 10 = 11; type 2 the channel, 1 + 100 = 101; type 3
// the character alone, 1; type 4 gives 0. The amounts are powers of ten, so a wrong sum shows
// which buyer was counted.
TEST_F(ItemStores, LimitsCountByTheirScope) {
    TestRows products(ShopLowData::ShopInfoInfoList,
                      R"([{"TID_ui": 1, "BuyLimitType_b": 1}, {"TID_ui": 2, "BuyLimitType_b": 2},
                          {"TID_ui": 3, "BuyLimitType_b": 3}, {"TID_ui": 4, "BuyLimitType_b": 4}])");
    me->Auid = 5;
    NetData::instance()->AccountUnitInfos = {
        record<AccountUnitInfo>([](auto& mine) { mine.ullCuid = 1, mine.ushChannelID = 8; })};
    const auto shop = ShopStore::instance();
    for (auto [product, count] : {std::pair(1u, 11u), {2u, 101u}, {3u, 1u}, {4u, 0u}}) {
        const uint32_t buyers[][4] = {{1, 5, 8, 1}, {2, 5, 9, 10}, {3, 6, 8, 100}};
        for (const auto& buyer : buyers) {
            auto info = makeRec<ShopBuylimitInfo>();
            info->product_id = product, info->unit_gsn = buyer[0], info->account_gsn = buyer[1];
            info->channel_id = buyer[2], info->buy_cnt = buyer[3];
            shop->AddShopBuylimitInfo(info);
        }
        EXPECT_EQ(shop->GetShopBuyLimitCnt(product), count) << product;
    }
}

// Each of the first five pieces is ruled out for one reason: locked, stored, enchanted, holding a
// jewel, or worn. Piece 5 is worn in a place whose last argument is 4, so wearing counts there
// too. Piece 6 is the one left.
TEST_F(ItemStores, OnlySparePiecesAreMaterials) {
    const auto& all = owned->EquipmentInfos = {piece(1), piece(2), piece(3), piece(4), piece(5), piece(6)};
    all[0]->LockType = 1;
    all[1]->Position = PiecePosition::Stored;
    all[2]->Enchant = 1;
    all[3]->listEquipmentJewelInfo = {
        record<EquipmentJewelInfo>([](auto& socket) { socket.EquipJewelGsn = 1; })};
    wear(place(5, weaponSlot, 0, 4));
    EXPECT_EQ(GetMakeItemNetEquipmentInfos(1, 0), Records<EquipmentInfo>{all[5]});
}

}  // namespace
}  // namespace halvard
