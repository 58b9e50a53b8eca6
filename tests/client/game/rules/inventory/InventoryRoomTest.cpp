/*
 * Checks whether the player has room and means for more: used slots, the weight gauge with its
 * penalty colours, and the conditions an offer has to meet. The Bags fixture supplies the limits
 * and three kinds of item, and each test fills the player's store with what it needs. Purchases
 * build on the same slot and weight limits, so a change to the fixture's rows shifts the expected
 * numbers in several tests.
 */
#include "client/game/rules/inventory/InventoryRoom.h"

#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/ShopLowData.h"
#include "client/game/rules/shop/PurchaseRules.h"
#include "client/game/store/ShopStore.h"
#include "client/net/protocol/shop.h"
#include "tests/client/game/OwnerTest.h"

namespace halvard {
namespace {

struct Bags : OwnerTest {
    // The value 3 is the number of slots the tests count against. 5000 and 8000 are
    // ten-thousandths, the shares of 0.5 and 0.8 at which the weight penalty rises.
    TestRows config{ConfigLowData::ConfigInfoList,
                    R"([{"TID_ui": 10000301, "ConfigValue_l": 3}, {"TID_ui": 10000305, "ConfigValue_l": 5000},
                        {"TID_ui": 10000306, "ConfigValue_l": 8000}])"};
    // Item 1 is an ordinary one with weight, item 2 is hidden from the inventory and item 3 has
    // expired.
    TestRows items{ItemLowData::ItemInfoInfoList,
                   R"([{"TID_ui": 1, "ItemWeight_f": 10}, {"TID_ui": 2, "InventoryHide_b": 1},
                       {"TID_ui": 3, "UseEndDate_c": "2001-01-01 00:00:00"}])"};
};

TEST_F(Bags, OnlyWhatIsCarriedTakesASlot) {
    owned->ItemInfos = {stack(1, 5), stack(2, 5), stack(3, 5)};
    owned->EquipmentInfos = {piece(1), piece(2)};
    owned->EquipmentInfos[1]->Position = 1;
    owned->JewelInfos = {piece<JewelInfo>(1), piece<JewelInfo>(2)};
    owned->JewelInfos[1]->EquipmentGsn = 1;
    owned->UniqueItemInfos = {record<UniqueItemInfo>([](auto& item) { item.item_expire_dt = "2001-01-01"; })};
    constexpr auto bag = UILogic::eInventoryType::Item;
    // One stack, one piece of equipment and one jewel are left. The hidden and the expired item,
    // the worn piece, the jewel set into equipment and the expired unique item take no slot.
    EXPECT_EQ(UILogic::GetInventoryItemSlotCount(bag), 3);
    EXPECT_TRUE(UILogic::IsInventoryCanAddSlot(bag, eItemType::eItemType_Item, 1));
    // All three slots are taken, so another piece of equipment has no place.
    EXPECT_FALSE(UILogic::IsInventoryCanAddSlot(bag, eItemType::eItemType_Equipment, 1));
}

TEST_F(Bags, WeightHasAGaugeAndColours) {
    owned->InvenWeight = 45.67f;
    // The total weight is still zero here, and the gauge has to give 0 rather than divide by it.
    EXPECT_EQ(UILogic::InventoryWeightPercent(), 0);
    owned->InvenTotalWeight = 100;
    // The fraction is cut off, not rounded: 45.67 shows as 45.
    EXPECT_EQ(UILogic::InventoryWeightPercent(), 45);
    // Both limits are inclusive: 0.5 already has the first penalty and 0.8 the second. The colour
    // for a share has to equal the colour for the player's matching penalty level.
    for (auto [amount, penalty] : {std::pair(0.49f, 0u), {0.5f, 1u}, {0.7999f, 1u}, {0.8f, 2u}}) {
        owned->InvenPenaltyLv = penalty;
        EXPECT_EQ(UILogic::InventoryWeightColor(amount), UILogic::InventoryWeightColor()) << amount;
    }
}

TEST_F(Bags, APurchaseMustFitBySlotsAndWeight) {
    TestRows swords(EquipLowData::EquipInfoInfoList, R"([{"TID_ui": 1}])");
    TestRows goods(ShopLowData::ProductListInfoList,
                   R"([{"TID_ui": 1, "TableType_b": 2, "ItemID_ui": 1, "ItemCount_ul": 1},
                       {"TID_ui": 2, "TableType_b": 1, "ItemID_ui": 1, "ItemCount_ul": 1}])");
    TestRows offers(ShopLowData::ShopInfoInfoList,
                    R"([{"TID_ui": 1, "InventorySlotCheck_b": 1, "ProductList_j": [1]},
                        {"TID_ui": 2, "InventorySlotCheck_b": 1, "ProductList_j": [2]}, {"TID_ui": 3, "ProductList_j": [2]}])");
    owned->InvenTotalWeight = 100;
    owned->RuneInfos = {piece<RuneInfo>(1)};  // more than there are slots
    // Offer 1 is bound by weight: ten items of 10 fill the 100 exactly, and the eleventh is too
    // much. Offer 2 is bound by the three slots. Offer 3 sells the same sword without
    // InventorySlotCheck_b, so four pass. The rune above its own limit blocks none of these.
    const std::tuple<uint32_t, int32_t, bool> cases[] = {
        {1, 10, false}, {1, 11, true}, {2, 3, false}, {2, 4, true}, {3, 4, false}};
    for (auto [offer, count, isOver] : cases)
        EXPECT_EQ(InGamePurchaseHelper::isInventorySlotAndWeightOverCheck(LowDataMgr::GetShopInfoInfo(offer),
                                                                          count, false),
                  isOver)
            << count << " of " << offer;
}

TEST_F(Bags, APurchaseNeedsLevelPriceAndAnOpenLimit) {
    TestRows offers(
        ShopLowData::ShopInfoInfoList,
        R"([{"TID_ui": 1, "BuyLimitPlayerLevel_j": [0, 50]}, {"TID_ui": 2, "BuyLimitPlayerLevel_j": [30, 0]},
                        {"TID_ui": 3, "BuyLimitType_b": 3, "BuyLimitCount_ui": 2}, {"TID_ui": 4}, {"TID_ui": 5}])");
    TestRows prices(
        ShopLowData::ShopCostInfoList,
        R"([{"TID_ui": 1, "ShopInfoTID_ui": 4, "BuyType_b": 1, "BuyCostItem_ui": 1, "CostItemCount_ul": 5},
                        {"TID_ui": 2, "ShopInfoTID_ui": 5, "BuyType_b": 1, "BuyCostItem_ui": 1, "CostItemCount_ul": 6}])");
    owned->ItemInfos = {stack(1, 5)};
    // Three purchases are above the limit of 2, which closes offer 3.
    ShopStore::instance()->AddShopBuylimitInfo(record<ShopBuylimitInfo>(
        [](auto& bought) { bought.product_id = 3, bought.unit_gsn = 1, bought.buy_cnt = 3; }));
    Ids open;
    for (auto offer : ShopLowData::ShopInfoInfoList)
        if (UILogic::IsShopBuy(offer)) open.push_back(offer->TID);
    // Offer 1 has no price row and is open by level. Offer 4 costs 5 of an item of which the
    // player has exactly 5, while offer 5 costs 6.
    EXPECT_EQ(open, (Ids{1, 4}));
}

}  // namespace
}  // namespace halvard
