/*
 * Feeds server replies and notices to the item handlers and checks what they leave in the stores,
 * in the chat and toasts, and in the events they raise. Each test fills the owner's records by
 * hand, passes in a reply through receive or receiveAs, and reads the result straight from the
 * stores. Event names collect in the string called in the order they are raised; heard hands that
 * string over and empties it, so a later check sees just what came after. Several tests send the
 * same reply twice or send a wrong one first, because the state left by one reply is what the next
 * one meets.
 */
#include "client/data/GachaLookups.h"
#include "client/data/tables/ConfigLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/making/Materials.h"
#include "client/game/store/CardStore.h"
#include "client/game/store/GachaStore.h"
#include "client/game/store/MakingStore.h"
#include "client/game/store/ShopStore.h"
#include "client/game/store/StorageStore.h"
#include "client/game/store/TradeStore.h"
#include "client/net/protocol/RecordRules.h"
#include "client/net/protocol/cards.h"
#include "client/net/protocol/death.h"
#include "client/net/protocol/equipment.h"
#include "client/net/protocol/gacha.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/making.h"
#include "client/net/protocol/runes.h"
#include "client/net/protocol/storage.h"
#include "client/net/protocol/trade.h"
#include "client/net/protocol/wallet.h"
#include "client/ui/itemuse/ItemNews.h"
#include "engine/services/Preferences.h"
#include "engine/text/Text.h"
#include "tests/client/game/OwnerTest.h"

namespace halvard {
namespace {

// Members are set after the base class is constructed, so the store is fetched once OwnerTest has
// done its own setup.
struct ItemHandlers : OwnerTest {
    static constexpr uint32_t potion = 901000001;  // of the sample tables
    Rec<GachaStore> gacha = GachaStore::instance();
};

// Piece 2 breaks first and is not the one worn, so MainEquipTid must stay 1. Piece 1 sits in the
// weapon slot, and its loss resets MainEquipTid to 0. The jewel record outlives the weapon and
// just loses its link to it, EquipmentGsn going from 1 to 0.
TEST_F(ItemHandlers, ABrokenWeaponLeavesTheHandAndItsJewel) {
    owned->ItemInfos = {stack(5, 10)};
    owned->JewelInfos.emplace_back(piece<JewelInfo>(9))->EquipmentGsn = 1;
    wear(place(1, weaponSlot));
    player->MyUnitInfo->MainEquipTid = 1;
    for (uint64_t gsn : {2, 1}) {
        ResEquipEnchant reply;
        const auto result = reply.listEquipEnchantResultInfo.emplace_back(makeRec<EquipEnchantResultInfo>());
        // Both cost fields name item 5, so they have to add up instead of one replacing the other:
        // a reply takes 3 + 1 = 4, and two replies leave 10 - 8 = 2.
        result->CostItem2_Id = 5, result->CostItem2_Cnt = 3;
        result->CostItem3_Id = 5, result->CostItem3_Cnt = 1;
        (result->Equipmentinfo = piece(gsn))->StateType = 2;
        reply.listUnEquipJewelGsn = {9};
        receive(reply);
        EXPECT_EQ(player->MyUnitInfo->MainEquipTid, gsn == 1 ? 0u : 1u);
    }
    EXPECT_EQ(owned->GetItemCount(5), 2u);
    EXPECT_EQ(owned->GetJewelInfo(9)->EquipmentGsn, 0u);
}

// The reply deletes serial 1 and adds a piece with the same serial. The deletion has to apply to
// the old piece alone: carried out after the addition, it would take the new piece away too.
TEST_F(ItemHandlers, APieceWithNewOptionsIsKeptUnderItsOldSerial) {
    owned->EquipmentInfos = {piece(1)};
    receiveAs<ResAwakenEquipmentChange>(
        [](auto& reply) { reply.DeleteEquipGsn = 1, reply.AddEquipmentInfo = piece(1); });
    EXPECT_TRUE(isInInventory(*owned->GetEquipment(1)));
}

// The reply that empties slot 2 names no rune, only serial 0, so the handler has to find rune 4 in
// the place it kept from the earlier reply. Both serials are announced, first the 0 that the slot
// now holds and then the 4 that left it.
TEST_F(ItemHandlers, ARuneTakenOffIsAnnounced) {
    receiveAs<ResRuneEquip>([](auto& reply) { reply.AddPresetinfo = place(4, 2); });
    // Registered after the rune was put on, so the announcements of that first reply stay out of
    // called.
    EventListner::instance().RegisterListner(RuneDataUpdateEvent,
                                             [&](uint64_t gsn) { called += std::to_string(gsn); });
    receiveAs<ResRuneUnEquip>([](auto& reply) { reply.RemovePresetinfo = place(0, 2); });
    EXPECT_EQ(called, "04");
}

// Kind 2 is the stack and kind 3 the rune, and both carry serial 5, so the handler must tell them
// apart by kind. Storing takes 30 of the 40 and leaves 10 in the bag, while crafting still counts
// 10 + 30 = 40 across bag and storage. Taking the things back restores 40 and the rune.
TEST_F(ItemHandlers, ThingsGoIntoTheStorageAndBack) {
    owned->ItemInfos = {stack(5, 40)};
    owned->RuneInfos = {piece<RuneInfo>(5)};
    auto moving = [](auto& reply) {
        for (uint32_t kind : {2, 3})
            reply.listDeleteStorageInfo.push_back(record<AddStorageInfo>(
                [&](auto& moved) { moved.ItemType = kind, moved.Gsn = 5, moved.Cnt = 30; }));
        // Both replies list the same storage slot. The second has to update the record that the
        // first one made, which is why a single StorageInfo remains at the end.
        reply.listStorageInfo = {record<StorageInfo>(
            [](auto& slot) { slot.ItemType = 2, slot.ItemGsn = 5, slot.ullItemCount = 30; })};
    };
    receiveAs<ResAddStorage>(moving);
    EXPECT_EQ(owned->GetItemCount(5), 10u);
    EXPECT_EQ(GetMakeItemItemCnt(5), 40u);
    EXPECT_EQ(owned->GetRuneCount(1), 0u);
    receiveAs<ResGetStorage>(moving);
    EXPECT_EQ(owned->GetItemCount(5), 40u);
    EXPECT_EQ(owned->GetRuneCount(1), 1u);
    EXPECT_EQ(StorageStore::instance()->StorageInfos.size(), 1u);
}

// The serial matches both times, but the piece has table id 7. The reply with 8 comes first and
// must leave LockType at 0, which proves that the lock seen afterwards came from the matching
// reply.
TEST_F(ItemHandlers, ALockNeedsTheRightPiece) {
    owned->EquipmentInfos = {piece(1, 7)};
    for (uint32_t tid : {8, 7}) {
        receiveAs<ResItemLock>([&](auto& reply) {
            reply._eItemType = eItemType::eItemType_Equipment, reply.ullItemGsn = 1,
            reply.uiItemTableTID = tid;
        });
        EXPECT_EQ(owned->GetEquipment(1)->LockType, tid == 7 ? 1u : 0u);
    }
}

// Three replies of two pieces each add up to 6. Maker 1 appears twice and has its record updated,
// so makers 1, 1, 2 leave two limit records. The jewel's own record stays in the list after use
// and merely stops counting as part of the inventory.
TEST_F(ItemHandlers, CraftingUsesUpMaterialsAndCountsEachMaker) {
    owned->JewelInfos = {piece<JewelInfo>(3)};
    for (uint64_t maker : {1, 1, 2}) {
        ResMakingItem reply;
        const auto result = reply.listMakingItemResultInfo.emplace_back(makeRec<MakingItemResultInfo>());
        result->RewardItem = {stack(5, 2)};
        // Jewel 4 was never owned, and jewel 3 is already used up when the second reply names it
        // again. Neither may upset the handler.
        result->listDeleteJewelInfo = {3, 4};
        (reply.MakingItemUnitLimitinfo = makeRec<MakingItemUnitLimitInfo>())->unit_gsn = maker;
        receive(reply);
    }
    EXPECT_EQ(owned->GetItemCount(5), 6u);
    EXPECT_FALSE(isInInventory(*owned->JewelInfos[0]));
    EXPECT_EQ(MakingStore::instance()->MakingItemUnitLimitInfos.size(), 2u);
}

// One notice both adds and spends the same item: 5 - 2 = 3 remain. The chat line tells the amount
// obtained, 5, and not the difference.
TEST_F(ItemHandlers, ANoticeAddsAndSpends) {
    receiveAs<NotiItemUpdate>([](auto& notice) {
        notice.listAddItemInfo = {stack(potion, 5)}, notice.listUseItemInfo = {stack(potion, 2)};
        notice.ShowChatting = true;
    });
    EXPECT_EQ(owned->GetItemCount(potion), 3u);
    EXPECT_EQ(lastChatLine(), "Obtained Healing potion x5.");
}

// The first reply brings no cool time record, yet item 5 ends up with a cool time of duration 1.
// The second reply carries its own record and raises the quick potion event, which must be heard
// exactly once. Using one of three leaves 2.
TEST_F(ItemHandlers, AUsedItemCoolsDownUnlessItIsAQuickPotion) {
    hear(QuickPotionEffectEnable);
    owned->ItemInfos = {stack(5, 3)};
    receiveAs<ResUseItem>([](auto& reply) { reply.ItemId = 5, reply.UseCount = 1; });
    receiveAs<ResUseItem>(
        [](auto& reply) { reply.ItemId = 301010021, reply.ItemCoolTimeinfo = makeRec<ItemCoolTimeInfo>(); });
    EXPECT_EQ(owned->GetItemCount(5), 2u);
    EXPECT_EQ(GlobalData::instance().CoolTimeData.GetItemCooltimeData(5)->Duration, 1);
    EXPECT_EQ(called, "QuickPotionEffectEnable ");
}

// A use that yields four draws updates the inventory at once. With five the event is held back
// while the draws are presented, and arrives within the 25 frames of 0.1 s, that is 2.5 s. The
// data does not wait: LastUseItemId and the jackpot type are already set before those frames run.
TEST_F(ItemHandlers, FiveDrawsArePresentedBeforeTheInventoryShowsThem) {
    hear(InventoryUpdateEvent);
    for (uint32_t draws : {4, 5}) {
        ResUseItem reply;
        reply.ItemId = draws;
        reply.listDefaultDropInfo.assign(draws, makeRec<DropInfo>());
        reply.listEquipmentInfo = {piece(draws)};
        (reply.AddGachaJackpotHiddenPetinfo = makeRec<GachaJackpotHiddenPetInfo>())->reward_item_id = 1;
        receive(reply);
        EXPECT_EQ(heard(), draws == 4 ? "InventoryUpdateEvent " : "");
    }
    EXPECT_EQ(owned->LastUseItemId, 5u);
    EXPECT_EQ(GlobalGachaEventManager::CurrentGachaJackpotType, eGachaJackpotType::HIDDEN_Pet);
    frames(25, 0.1f);
    EXPECT_EQ(called, "InventoryUpdateEvent ");
}

// Each reply with cards starts the wait anew. After the first one 2.5 s pass without a release,
// and the second reply then holds the notices for 2.5 s more, although 5 s have gone by since the
// first. They come out within the following second, once for both replies.
TEST_F(ItemHandlers, CardsInQuickSuccessionReleaseTheNoticesOnce) {
    hear(GlobalMessageUpdate);
    for (int i = 0; i < 2; ++i) {
        receiveAs<ResUseItem>([](auto& reply) { reply.listPetInfo = {makeRec<PetInfo>()}; });
        frames(25, 0.1f);
        EXPECT_EQ(called, "");
    }
    frames(10, 0.1f);
    EXPECT_EQ(called, "GlobalMessageUpdate ");
}

// The drop of player 8 must leave no trace, so every total is the sum of the two drops of player
// 7: 2 x 10 experience, 2 x 60 area points and 2 x 50 of item 101010001.
TEST_F(ItemHandlers, OwnLootIsKeptWithEveryAreaPoint) {
    // With 100 as the configured value, 60 points after the first drop announce nothing, while 120
    // after the second give 120 / 100 = 1. The 20 left over stay in the count, which reads 120.
    TestRows config(ConfigLowData::ConfigInfoList, R"([{"TID_ui": 1007, "ConfigValue_l": 100}])");
    EventListner::instance().RegisterListner(UpdateAreaPoint,
                                             [&](uint64_t coins) { called += std::to_string(coins); });
    // Starts at the upper limit, so adding 1 has to stop there; a plain signed addition would
    // overflow.
    me->iTendency = INT32_MAX;
    for (uint64_t looter : {7, 8, 7})
        receiveAs<NotiMonsterDrop>([&](auto& drop) {
            drop.PlayerSuid = looter, drop.ullAddExp = 10, drop.iAddTendency = 1;
            // The potion is listed before the other stack, yet the last chat line is about the
            // potion, so the stack of 101010001 is kept without a line of its own after it.
            drop.listItemInfo = {stack(potion, 2), stack(101010001, 50)};
            drop.AddAreaPointId = 9, drop.AddAreaPointCnt = 60;
        });
    EXPECT_EQ(owned->GetItemCount(9), 120u);
    EXPECT_EQ(called, "1");
    EXPECT_EQ(me->ullExp, 20u);
    EXPECT_EQ(me->iTendency, INT32_MAX);
    EXPECT_EQ(owned->GetItemCount(101010001), 100u);
    EXPECT_EQ(lastChatLine(), "Obtained [d3d3d3]Healing potion[-] x2.");
}

// The nickname contains a markup tag and a format placeholder. It has to appear as typed: the tag
// escaped, and {0} not taken for a slot to be filled in. A count of 0 leaves out the " x" part,
// whereas 1 is still written as x1. The cases with item 404 and with eGITMT_Max give an empty
// text, meaning no news at all.
TEST_F(ItemHandlers, NewsNameWhoHowAndWhat) {
    using enum EGetItemToastMessgeType;
    const std::string who = escapeTags("[b]{0}"), what = "[d3d3d3]Healing potion[-]";
    const struct {
        EGetItemToastMessgeType how;
        uint32_t item;
        uint64_t count;
        std::string text;
    } cases[] = {{eGITMT_Gacha, potion, 0, who + " has drawn " + what + "!"},
                 {eGITMT_Make, potion, 2, who + " has crafted " + what + " x2!"},
                 {eGITMT_Drop, potion, 1, who + " has defeated MONSTER and found " + what + " x1!"},
                 {eGITMT_Mix, 404, 1, ""},
                 {eGITMT_Max, potion, 1, ""}};
    preferences().setInt("CurrentRegionTypeInfo", 1);
    for (const auto& test : cases) {
        NotiGetItemToastMsg news;
        news.eGetItemToastMessgeType = test.how, news.ItemTid = test.item, news.ullItemCount = test.count;
        news._eItemType = eItemType::eItemType_Item, news.NickName = "[b]{0}", news.ushChannelID = 1;
        EXPECT_EQ(UILogic::itemNewsText(news), test.text);
    }
}

// Two turns arrive, yet the list of results shown is filled up to ten entries. An answer with
// NextIdx 1 marks entry 0 as done and leaves entry 1 open, and its card is added to those held, 4
// + 1 = 5. EndGame drops the turns.
TEST_F(ItemHandlers, ABonusGameRunsInOrderAndAddsItsCards) {
    CardStore::instance()->PetInfos = {record<PetInfo>([](auto& card) { card.Tid = 3, card.Cnt = 4; })};
    ResGetJackpotBonusPetItems game;
    for (uint32_t turn : {1, 0})
        game.listGachaJackpotBonusRewardPetInfo.emplace_back(makeRec<GachaJackpotBonusRewardPetInfo>())
            ->reward_sn = turn;
    receive(game);
    EXPECT_EQ(gacha->RealResultGachaBonusInfos.size(), 10u);

    receiveAs<ResEndJackpotBonusPetItems>([](auto& reply) {
        reply.NextIdx = 1;
        reply.listPetInfo = {record<PetInfo>([](auto& card) { card.Tid = 3, card.Cnt = 1; })};
    });
    EXPECT_EQ(CardStore::instance()->GetPetInfo(3)->Cnt, 5u);
    EXPECT_EQ(gacha->GachaJackpotBonusRewardPetInfos[0]->state_type, 1u);
    EXPECT_EQ(gacha->GachaJackpotBonusRewardPetInfos[1]->state_type, 0u);
    receiveAs<ResEndJackpotBonusPetItems>([](auto& reply) { reply.EndGame = true; });
    EXPECT_TRUE(gacha->GachaJackpotBonusRewardPetInfos.empty());
}

// The listener reads the count at the moment of the event, so the store has to be updated before
// it is raised. The reply states the new total: 12 replaces the 1 held, and the sum would have
// been 13. The inventory and money events follow the item's own.
TEST_F(ItemHandlers, APrizeTakenFromTheGachaStorageIsAnnounced) {
    EventListner::instance().RegisterListner(
        ItemDataUpdateEvent, [&](uint32_t tid) { called += std::to_string(owned->GetItemCount(tid)) + " "; });
    hear(MoneyUpdate, InventoryUpdateEvent);
    owned->ItemInfos = {stack(potion, 1)};
    receiveAs<ResGetGachaStorage>([](auto& reply) { reply.listItemInfo = {stack(potion, 12)}; });
    EXPECT_EQ(called, "12 InventoryUpdateEvent MoneyUpdate ");
}

// The status values must survive as long as some soul is worn in the preset. Emptying slot 1
// leaves soul 9 in slot 2, so they stay; emptying slot 2 clears them, even though the third place,
// which differs in its last argument, still holds soul 9.
TEST_F(ItemHandlers, SoulsCountWhileThePresetWearsOne) {
    NetData::instance()->PetSoulStatusDic[1] = 5;
    receiveAs<ResPetSoulEquip>([](auto& reply) {
        reply.listPresetInfo = {place(8, 1), place(9, 2), place(9, 2, 0, 1)};
    });
    for (uint32_t slot : {1, 2}) {
        receiveAs<ResPetSoulUnEquip>([&](auto& reply) { reply.listPresetInfo = {place(0, slot)}; });
        EXPECT_EQ(NetData::instance()->PetSoulStatusDic.empty(), slot == 2);
    }
}

// The same listing added twice is kept once, and the settled listing 2 is not added at all. A sale
// notice for the unknown listing 3 shows no toast, while the one for listing 1 does.
TEST_F(ItemHandlers, AListingIsKeptOnceAndItsSaleIsTold) {
    auto listing = [](uint64_t gsn, uint32_t sold) {
        return record<TradeMarketInfo>(
            [&](auto& info) { info.trade_market_gsn = gsn, info.addfare_type = sold; });
    };
    for (int i = 0; i < 2; ++i)
        receiveAs<ResTradeAdd>([&](auto& reply) { reply.TradeMarketinfo = listing(1, 0); });
    receiveAs<ResTradeCalculate>([&](auto& reply) { reply.TradeMarketinfo = listing(2, 1); });
    EXPECT_EQ(TradeStore::instance()->TradeMarketInfos.size(), 1u);
    for (uint64_t gsn : {3, 1}) {
        receiveAs<NotiTradeItemSell>([&](auto& notice) { notice.TradeMarketinfo = listing(gsn, 1); });
        EXPECT_EQ(toast(), gsn == 1 ? text(19000365) : "");
    }
}

// The cases build on each other: 2.5 is the balance left by the second one, and the three after it
// must not change it. "3,5" has to be refused whole instead of being read as 3 up to the comma. A
// stored nan would also fail the comparison, as it equals nothing.
TEST_F(ItemHandlers, ABadBalanceKeepsTheOldOne) {
    const std::pair<const char*, double> cases[] = {
        {"1e3", 1000}, {" +2.5 ", 2.5}, {"3,5", 2.5}, {"", 2.5}, {"nan", 2.5}};
    for (const auto& test : cases) {
        receiveAs<NotiWalletBalance>([&](auto& wallet) { wallet.game_credit = test.first; });
        EXPECT_EQ(ShopStore::instance()->ombreLux, test.second) << test.first;
    }
}

}  // namespace
}  // namespace halvard
