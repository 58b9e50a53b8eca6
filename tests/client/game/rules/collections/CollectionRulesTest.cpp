/*
 * Checks the collection pages: what can be registered, whether a piece is still wanted, and the
 * totals, categories and lists that are shown. The fixture sets up tables of conditions and
 * collections, and registered() fills a slot in CollectionStore or empties it with item 0. Tests
 * that need other collections put their own rows over those of the fixture, while its conditions
 * stay in force. CollectionProgress is created after the slots are filled and then handed to the
 * functions that count and list.
 */
#include "client/game/rules/collections/CollectionPages.h"

#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemCollectionLowData.h"
#include "client/game/store/CollectionStore.h"
#include "client/net/protocol/collections.h"
#include "tests/client/game/OwnerTest.h"

namespace halvard {
namespace {

struct Collecting : OwnerTest {
    void registered(uint32_t collection, uint32_t slot, uint32_t item) {
        CollectionStore::instance()->AddItemCollectionInfo(record<ItemCollectionInfo>([&](auto& info) {
            info.collection_id = collection, info.slot_id = slot, info.item_id = item;
            info.item_reg_dt = "1970-01-01 09:00:01";
        }));
    }

    // Item 30 can stand in for item 20, because condition 2 names condition 3 as a substitute.
    // Number 9 leads to no row.
    TestRows conditions{ItemCollectionLowData::ItemCollectionConditionInfoList,
                        R"([{"TID_ui": 1, "TableType_b": 1, "ConditionItemID_ui": 10},
                            {"TID_ui": 2, "TableType_b": 2, "ConditionItemID_ui": 20, "SubstitutionConditionID_j": [9, 3]},
                            {"TID_ui": 3, "TableType_b": 2, "ConditionItemID_ui": 30}])"};
    TestRows collections{ItemCollectionLowData::ItemCollectionInfoList,
                         R"([{"TID_ui": 7, "CollectionCount_b": 2, "CollectionConditionID_j": [1, 2]},
                             {"TID_ui": 8, "CollectionCount_b": 1, "CollectionConditionID_j": [2]}])"};
};

TEST_F(Collecting, ListsCollectionsWithAFreeSlotForSpareThings) {
    owned->EquipmentInfos = {piece(1, 10)};
    owned->ItemInfos = {stack(20, 0), stack(30, 1)};
    registered(8, 0, 0);
    // The stack of item 20 is empty, so collection 8 is listed for the sake of item 30.
    EXPECT_EQ(UILogic::GetCollectionCanRegisteList(), (Ids{7, 8}));
    registered(7, 1, 30);
    EXPECT_EQ(UILogic::GetCollectionCanRegisteList(), (Ids{7, 8}));
    // Being worn in any preset, here 3, means the piece is not spare, and collection 7 has no
    // other free slot.
    wear(place(1, weaponSlot, 0, 3));
    EXPECT_EQ(UILogic::GetCollectionCanRegisteList(), Ids{8});
    owned->ItemInfos[1]->LockType = 1;
    EXPECT_EQ(UILogic::GetCollectionCanRegisteList(), Ids{});
    // A locked item can't be registered but still counts as had.
    EXPECT_TRUE(UILogic::IsGetCollectionItem(2));
    EXPECT_FALSE(UILogic::IsGetCollectionItem(1));
}

TEST_F(Collecting, IsCompleteWhenAllSlotsHoldSomething) {
    registered(7, 1, 20);
    EXPECT_TRUE(UILogic::IsRegisteCollectionItem(7, 2));
    EXPECT_FALSE(UILogic::IsRegisteCollectionItem(7, 1));
    for (uint32_t item : {0, 10}) {
        registered(7, 0, item);
        EXPECT_EQ(UILogic::IsRegisteCollection(7), item != 0);
    }
}

TEST_F(Collecting, EmptiedSlotIsOpenToEquipmentAgain) {
    // These rows replace those of the fixture, so collection 7 is the only one that could want the
    // piece. Its end of 1970-01-01 does not count as past; it stands for a collection without an
    // end.
    TestRows rows(ItemCollectionLowData::ItemCollectionInfoList,
                  R"([{"TID_ui": 7, "CollectionCount_b": 2, "CollectionConditionID_j": [1, 2],
                       "ExpireTime_c": "1970-01-01"}])");
    owned->EquipmentInfos = {piece(1, 10)};
    registered(7, 0, 10);
    EXPECT_FALSE(ItemCollections::isWanted(*owned->EquipmentInfos[0]));
    registered(7, 0, 0);
    EXPECT_TRUE(ItemCollections::isWanted(*owned->EquipmentInfos[0]));
    owned->EquipmentInfos[0]->LockType = 1;
    // The slot is still empty here, so the lock alone makes the difference.
    EXPECT_FALSE(ItemCollections::isWanted(*owned->EquipmentInfos[0]));
}

TEST_F(Collecting, CountsOnlyWhatIsRunningAndHasSlots) {
    TestRows rows(ItemCollectionLowData::ItemCollectionInfoList, R"([
        {"TID_ui": 1, "CategoryNum_ui": 1, "CollectionCount_b": 3, "RewardOption_ui": 5, "ExpireTime_c": "1970-01-01"},
        {"TID_ui": 2, "CategoryNum_ui": 2, "CollectionCount_b": 3, "RewardOption_ui": 5, "ExpireTime_c": "2001-01-01"},
        {"TID_ui": 3, "CategoryNum_ui": 3, "CollectionCount_b": 3, "RewardOption_ui": 5, "ExpireTime_c": "1970-01-01"},
        {"TID_ui": 4, "CategoryNum_ui": 3, "CollectionCount_b": 3, "ExpireTime_c": "1970-01-01"},
        {"TID_ui": 5, "CategoryNum_ui": 3, "CollectionCount_b": 3, "ExpireTime_c": "1970-01-01"},
        {"TID_ui": 6, "CategoryNum_ui": 3, "CollectionCount_b": 0, "RewardOption_ui": 5, "ExpireTime_c": "1970-01-01"},
        {"TID_ui": 7, "CategoryNum_ui": 3, "CollectionCount_b": 1, "ExpireTime_c": "soon"}])");
    TestRows options(EquipLowData::EquipOptionInfoList,
                     R"([{"TID_ui": 5, "StatType1_ui": 2, "StatType1Value_i": 10}])");
    // Collection 2 is filled as completely as 3 but has ended, so it shows whether ended ones are
    // left out. 4 and 5 get one of their three slots, and 1 gets none.
    for (auto [collection, slots] : {std::pair(2, 3), {3, 3}, {4, 1}, {5, 1}})
        for (int slot = 0; slot < slots; ++slot) registered(uint32_t(collection), uint32_t(slot), 9);

    // Created only now, so that it can take in the slots registered above; all the answers below
    // rest on this one object.
    const CollectionProgress progress;
    const auto totals = ItemCollections::totals(progress);
    // Collections 1, 3, 4 and 5 are counted, which makes 4 * 3 = 12 slots, of which 3 + 1 + 1 = 5
    // are filled. 2 has ended, 6 has no slots and 7 has no readable end.
    EXPECT_EQ(std::tuple(totals.complete, totals.collections, totals.registered, totals.slots),
              std::tuple(1u, 4u, 5u, 12u));
    // The reward of collection 3 alone. If the ended collection 2 paid as well, this would be 20,
    // and 1 shares the same reward but is not complete.
    EXPECT_EQ(totals.bonuses.valueOf(2), 10);
    const auto categories = ItemCollections::categories(progress);
    // Category 2 holds nothing but the ended collection and disappears, so index 1 is category 3.
    ASSERT_EQ(categories.size(), 2u);
    EXPECT_EQ(std::pair(categories[1].number, categories[1].earned), std::pair(3u, 1u));

    const auto listed = [&](eCompleteType completion) {
        Ids ids;
        for (auto row :
             ItemCollections::listed(ItemCollections::collectionsIn(3), {.completion = completion}, progress))
            ids.push_back(row->TID);
        return ids;
    };
    // Collection 7 passes both filters although it has nothing registered, whereas 6, without
    // slots, passes neither.
    EXPECT_EQ(listed(eCompleteType::Complete), (Ids{3, 7})) << "without a readable end it stays";
    EXPECT_EQ(listed(eCompleteType::NoComplete), (Ids{4, 5, 7}));
}

}  // namespace
}  // namespace halvard
