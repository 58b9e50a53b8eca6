/*
 * Fills one display object again and again with server records, table rows and saved view data,
 * and checks that names, icons, prices, locks and dates come from what was added last. The fixture
 * loads small item, equipment, enchant-step and jewel tables. Most checks share a single object
 * across several Add calls, so a value left over from the previous content would make them fail.
 */
#include "client/game/rules/items/LowMainObject.h"

#include <gtest/gtest.h>

#include "client/data/RuneLookups.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/JewelLowData.h"
#include "client/data/tables/LocaleLowData.h"
#include "tests/client/data/TestRows.h"

namespace halvard {
namespace {

struct LowMainObjectTest : testing::Test {
    TestRows items{ItemLowData::ItemInfoInfoList, R"([
        {"TID_ui": 1, "ItemName_ui": 7, "ItemType_ui": 10203, "Icon_c": "diamond", "UseEndDate_c": "0",
         "SellPriceItem_ui": 9, "SellPriceItemCount_ul": 5, "UseLockType_b": 1, "LimitedUseType_ui": 64},
        {"TID_ui": 2}])"};
    // EquipEnchantOption_j is indexed by enchant level: level 0 leads to row 31 with price 10,
    // level 1 to row 32 with price 20.
    TestRows equips{EquipLowData::EquipInfoInfoList, R"([
        {"TID_ui": 3, "Icon_c": "sword", "AccessroyOptionIcon_c": "None", "UseClass_ui": 1,
         "EquipEnchantOption_j": [31, 32]}])"};
    TestRows steps{EquipLowData::EquipEnchantInfoList, R"([
        {"TID_ui": 31, "SellPriceItem_ui": 9, "SellPriceItemCount_ul": 10},
        {"TID_ui": 32, "SellPriceItem_ui": 9, "SellPriceItemCount_ul": 20}])"};
    TestRows jewels{JewelLowData::JewelInfoInfoList,
                    R"([{"TID_ui": 4, "Icon_c": "ruby", "UseLockType_b": 1}])"};
    LowMainObject object;
};

TEST_F(LowMainObjectTest, FreeDiamondsAreCalledByTheirCount) {
    TestRows texts(LocaleLowData::LocaleInfoList, R"([
        {"TID_ui": 7, "Text_c": "none"}, {"TID_ui": 311395, "Text_c": "few"}, {"TID_ui": 311394, "Text_c": "some"},
        {"TID_ui": 310003, "Text_c": "many"}])");
    // The counts sit on both sides of each limit: 0 takes the item's own text 7, 99 still reads
    // "few" but 100 "some", and 9999 still "some" but 10000 "many".
    const std::pair<uint64_t, const char*> cases[] = {{0, "none"},   {1, "few"},     {99, "few"},
                                                      {100, "some"}, {9999, "some"}, {10000, "many"}};
    for (auto [count, name] : cases) {
        auto stack = makeRec<ItemInfo>();
        stack->Tid = 1;
        stack->Cnt = count;
        object.Add(stack);
        EXPECT_EQ(object.ItemName(), name) << count;
    }
}

TEST_F(LowMainObjectTest, ReadsTheRowOfWhateverItShows) {
    // Content without a price falls back to a default SellInfo, so the same lambda serves the
    // jewel below.
    auto price = [&] { return object.GetSellItemInfo().value_or(LowMainObject::SellInfo{}).SellItemCount; };

    auto sword = makeRec<EquipmentInfo>();
    sword->Tid = 3;
    sword->LockType = 1;
    // Enchant 2 lies past the two listed steps and must keep the last step's price of 20 instead
    // of reading beyond the list.
    for (auto [enchant, gold] : {std::pair(0, 10), {1, 20}, {2, 20}}) {
        sword->Enchant = enchant;
        object.Add(sword);
        EXPECT_EQ(price(), gold) << enchant;
    }
    EXPECT_EQ(object.IconName(), "sword");
    EXPECT_EQ(object.AccessoryOptionIconName(), "");
    EXPECT_EQ(object.UseClass(), 1);
    // The record says LockType 1, but the equipment row has no UseLockType_b. The stack below,
    // whose row has it, reports Lock for the same record value.
    EXPECT_EQ(object.LockType(), eLockType::LockFunctionNotUse);
    EXPECT_TRUE(object.isNetData());

    // A bare table row brings no server record, so nothing of the sword's record may remain.
    object.Add(LowDataMgr::GetJewelInfoInfo(4));
    EXPECT_EQ(object.IconName(), "ruby");
    EXPECT_EQ(object.BindType(), 1);
    EXPECT_EQ(object.UseClass(), 1023);
    EXPECT_EQ(object.LockType(), eLockType::Not);
    EXPECT_FALSE(object.isNetData());
    EXPECT_EQ(price(), 0);

    auto stack = makeRec<ItemInfo>();
    stack->Tid = 1;
    stack->LockType = 1;
    object.Add(stack);
    EXPECT_EQ(price(), 5);
    EXPECT_EQ(object.UseEndDate(), "");
    EXPECT_EQ(object.LockType(), eLockType::Lock);
    EXPECT_TRUE(object.isLimitUseType(eLimitedUse::Market));
    EXPECT_FALSE(object.isLimitUseType(eLimitedUse::Store));

    auto ticket = makeRec<UniqueItemInfo>();
    ticket->item_id = 99;
    ticket->item_expire_dt = "2024-03-05 10:00:00";
    object.Add(ticket);
    // Id 99 is in none of the loaded tables, yet the expiry time still arrives because it is read
    // from the record.
    EXPECT_EQ(object.BindType(), 255) << "has no row";
    EXPECT_EQ(object.GetExpireTime(), DateTime(2024, 3, 5, 10));
    EXPECT_EQ(object.MainObject(), ItemObject(ticket));

    object.Add(Rec<RuneInfo>());
    EXPECT_TRUE(object.isEmptyData);
    EXPECT_EQ(object.CurrentData.Tid, 0);
}

TEST_F(LowMainObjectTest, ShowsWhatAScreenHasKept) {
    auto stack = makeRec<ItemInfo>();
    stack->Tid = 1;
    stack->Cnt = 30;
    const LowMainObject shown{ItemObject(stack)};
    EXPECT_EQ(shown.GSN(), 1) << "a stack goes by its Tid";

    // The copied view data keeps icon and count, but it does not count as a server record.
    object.Add(ItemObject(makeRec<ViewLowDataInfo>(shown.DeepCopyViewLowData())));
    EXPECT_EQ(object.IconName(), "diamond");
    EXPECT_EQ(object.ItemCount(), 30);
    EXPECT_FALSE(object.isNetData());

    // MainObject hands on the record itself, so NetItemInfo is set again, unlike after the copy
    // above.
    object.Add(shown.MainObject());
    EXPECT_EQ(object.NetItemInfo, stack);

    object.Add(ItemObject(LowDataMgr::GetJewelInfoInfo(4)));
    EXPECT_EQ(object.IconName(), "ruby");

    object.Add(object.MainObject());  // a table row has no record
    EXPECT_TRUE(object.IsEmpty());
}

}  // namespace
}  // namespace halvard
