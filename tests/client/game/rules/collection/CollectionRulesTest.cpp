/*
 * Checks which item collections can take something the player has to spare, and when a collection
 * is complete. The fixture supplies conditions and collections as tables, and registered() records
 * what lies in a slot, with item 0 meaning an empty one. The slot number is the index into the
 * condition list of the collection.
 */
#include "client/game/rules/collection/CollectionRules.h"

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

    // Condition 2 asks for item 20 but also accepts what condition 3 asks for, item 30. The
    // substitute 9 has no row and must do no harm.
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
    EXPECT_EQ(UILogic::GetCollectionCanRegisteList(), (Ids{7, 8}));
    registered(7, 1, 30);
    EXPECT_EQ(UILogic::GetCollectionCanRegisteList(), (Ids{7, 8}));
    // Slot 0 of collection 7 is the one still free, and its piece is now worn in a preset and no
    // longer spare.
    wear(place(1, weaponSlot, 0, 3));
    EXPECT_EQ(UILogic::GetCollectionCanRegisteList(), Ids{8});
    owned->ItemInfos[1]->LockType = 1;
    EXPECT_EQ(UILogic::GetCollectionCanRegisteList(), Ids{});
    // The locked item still counts as had for condition 2, while the worn piece does not for
    // condition 1.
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

}  // namespace
}  // namespace halvard
