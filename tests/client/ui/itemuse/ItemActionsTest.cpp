/*
 * Checks what using, equipping, taking off and deleting an item lead to, without a server that
 * answers by itself. A test lays down the table rows it needs, passes an item record to UILogic
 * and reads the refusal text, the packets in sent and the words that callbacks add to called.
 * Answers come only when a test hands them in with receive() or refuse(), so the state between
 * request and answer can be checked too.
 */
#include "client/ui/itemuse/ItemActions.h"

#include "client/data/tables/ConfigLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/ItemLowData.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/rules/items/ItemCalls.h"
#include "client/game/store/SkillStore.h"
#include "client/net/protocol/inventory.h"
#include "client/net/protocol/runes.h"
#include "client/net/protocol/skills.h"
#include "client/services/Waiting.h"
#include "client/ui/itemuse/ItemUseRules.h"
#include "tests/client/game/OwnerTest.h"

namespace halvard {
namespace {

using UILogic::ItemRefusal;

// The player stands in stage 1, whose only area row bars item type 70 to everyone and type 80 to
// chaotic characters. The refusal cases rely on these two numbers.
struct ItemActions : OwnerTest {
    ItemActions() { me->LastStageId = 1; }

    // Makes item 5 usable from the inventory by class 1 and adds the columns that a test is about.
    // Callers keep the result in a variable while they need the row.
    static TestRows usable(const std::string& columns) {
        return {ItemLowData::ItemInfoInfoList,
                R"([{"TID_ui": 5, "UsedByInventory_b": 1, "UseClass_ui": 1, )" + columns + "}]"};
    }
    // The return value tells whether the action was accepted, the callback how it ended. An
    // accepted action can therefore return true long before "done " is added.
    bool act(eActionType action, const ItemObject& thing, bool isAutomatic = false) {
        return UILogic::UseItem(
            action, thing, [this](bool isDone) { called += isDone ? "done " : "failed "; }, isAutomatic);
    }

    TestRows config{ConfigLowData::ConfigInfoList, R"([{"TID_ui": 10000301, "ConfigValue_l": 1}])"};
    TestRows stages{StageLowData::StageInfoInfoList, R"([{"TID_ui": 1}])"};
    TestRows areas{
        StageLowData::StageAreaInfoList,
        R"([{"TID_ui": 1, "StageTID_ui": 1, "LimitedUseItemType_j": [70], "ChaoticLimitedUseItemType_j": [80]}])"};
};

TEST_F(ItemActions, ARefusedUseTellsWhy) {
    const std::pair<const char*, ItemRefusal> cases[] = {
        {R"("ItemType_ui": 70)", ItemRefusal::NotHere},
        {R"("ItemType_ui": 80)", ItemRefusal::NotForChaotics},
        {R"("InventoryCountCheck_ui": 1)", ItemRefusal::NoRoom},
        {R"("ItemType_ui": 30997)", ItemRefusal::NoStatsSpent},
        {R"("ItemType_ui": 20103, "CallFunctionID_j": [4])", ItemRefusal::SkillKnown},
        {R"("LimitedUseType_ui": 256)", ItemRefusal::NotGuildMaster}};
    // Using one of two leaves the stack in its place, so the case that checks for room finds none.
    owned->ItemInfos = {stack(5, 2)};
    // A negative tendency makes the character chaotic, which the case with type 80 needs.
    me->iTendency = -1;
    // The character knows skill 4, the one that the book in the cases would teach.
    SkillStore::instance()->AddCharacterSkillInfo(
        record<CharacterSkillInfo>([](auto& skill) { skill.SkillTid = 4; }));
    for (const auto& [columns, why] : cases) {
        const auto item = usable(columns);
        EXPECT_FALSE(act(eActionType::Use, owned->ItemInfos[0]));
        EXPECT_EQ(refusal(), text(uint32_t(why))) << columns;
        // Every round adds "failed " again and still finds it just once, so heard() has to start
        // afresh after each reading.
        EXPECT_EQ(heard(), "failed ");
    }
    const auto useless = usable(R"("ItemType_ui": 1)");
    EXPECT_FALSE(act(eActionType::Not, owned->ItemInfos[0]));
    EXPECT_EQ(refusal(), text(uint32_t(ItemRefusal::NotUsable)));
    // Covers the loop as well: none of the refused uses may reach the server.
    EXPECT_TRUE(sent.empty());
}

TEST_F(ItemActions, AutomaticUseIsRefusedQuietly) {
    // The last argument marks the use as automatic. It is refused like any other, but no text
    // appears.
    EXPECT_FALSE(act(eActionType::Use, stack(5, 0), true));
    EXPECT_EQ(refusal(), "");
}

TEST_F(ItemActions, TheLastBoxMakesRoomForItsContents) {
    // The same column refused a stack of two above. A single box gives up its own place when it is
    // used, so it passes.
    const auto item = usable(R"("InventoryCountCheck_ui": 1)");
    owned->ItemInfos = {stack(5, 1)};
    EXPECT_TRUE(act(eActionType::Use, owned->ItemInfos[0]));
    EXPECT_TRUE(UIMgr::IsShowIndicator());
    receive(ResUseItem());
    EXPECT_EQ(called, "done ");
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(ItemActions, AReturnScrollLeavesAfterTheStopWithItsWholeSerial) {
    const auto item = usable(R"("ItemType_ui": 30312)");
    const auto scroll =
        record<UniqueItemInfo>([](auto& it) { it.item_id = 5, it.unique_item_gsn = 1ull << 40; });
    // The use is accepted at once, but the request goes out only within the next three frames,
    // after the character has stopped.
    EXPECT_TRUE(act(eActionType::Use, scroll));
    EXPECT_FALSE(lastSent<ReqUseItem>());
    frames(3, 0.1f);
    // The serial 1 << 40 needs more than 32 bits. Cut down to 32, it would arrive as 0.
    EXPECT_EQ(lastSent<ReqUseItem>()->ullItemGsn, 1ull << 40);
    EXPECT_FALSE(UIMgr::IsShowIndicator());
}

TEST_F(ItemActions, SomeItemsAreNotSentAtOnce) {
    // Both types are accepted without a packet, and a single question is open after the two.
    for (const char* type : {"20401", "34001"}) {
        const auto item = usable(std::string(R"("ItemType_ui": )") + type);
        EXPECT_TRUE(act(eActionType::Use, stack(5, 1)));
    }
    frames(1);
    EXPECT_EQ(question(), text(10005547));
    EXPECT_TRUE(sent.empty());
}

TEST_F(ItemActions, ARingNeedsAFreeFingerOrOneOfItsGroup) {
    TestRows rings(EquipLowData::EquipInfoInfoList, R"([
        {"TID_ui": 1, "EquipSlotType_b": 12, "CategoryKind_ui": 50300, "UseClass_ui": 1, "ItemGroup_ui": 1},
        {"TID_ui": 2, "EquipSlotType_b": 12, "CategoryKind_ui": 50300, "UseClass_ui": 1, "ItemGroup_ui": 2},
        {"TID_ui": 3, "UseClass_ui": 2}])");
    // Each round tries a ring of group 2 while a finger is still free, then fills that finger.
    // After four rounds none is left.
    for (uint32_t finger = 0; finger < 4; ++finger) {
        EXPECT_TRUE(act(eActionType::Equip, piece(9, 2)));
        owned->EquipmentInfos.push_back(piece(finger + 1));
        wear(place(finger + 1, ringSlot, finger));
    }
    EXPECT_FALSE(act(eActionType::Equip, piece(9, 2)));
    EXPECT_EQ(refusal(), text(uint32_t(ItemRefusal::SlotFull)));
    // With all fingers taken, a ring of group 1 may still change places with one of its own group,
    // while group 2 was just refused.
    EXPECT_TRUE(act(eActionType::Change, piece(9, 1)));
    EXPECT_FALSE(act(eActionType::Equip, piece(9, 3)));
    EXPECT_EQ(refusal(), text(uint32_t(ItemRefusal::OtherClass)));
}

TEST_F(ItemActions, OnlyARuneThatCameOffIsAnnounced) {
    // The event's name goes into the same string as the callback's words, so one comparison shows
    // that the refusal raised no event and that the callback runs before it.
    hear(UnRuneEquipUpdate);
    act(eActionType::UnEquip, piece<RuneInfo>(1));
    refuse<ResRuneUnEquip>();
    act(eActionType::UnEquip, piece<RuneInfo>(1));
    receive(ResRuneUnEquip());
    EXPECT_EQ(called, "failed done UnRuneEquipUpdate ");
}

TEST_F(ItemActions, ASetJewelCannotBeDeleted) {
    const auto jewel = piece<JewelInfo>(1ull << 40);
    for (uint32_t holder : {3, 0}) {
        // Holder 3 means that the jewel is set in piece 3, and 0 that it is free. No answer is
        // received here, so the one callback belongs to the refusal and the one packet to the free
        // jewel.
        jewel->EquipmentGsn = holder;
        UILogic::DeleteInventoryAllItem(jewel, [this](bool) { called += "answered "; });
    }
    EXPECT_EQ(called, "answered ");
    EXPECT_EQ(sent.size(), 1u);
    EXPECT_EQ(lastSent<ReqDeleteJewel>()->Gsn, 1ull << 40);
}

}  // namespace
}  // namespace halvard
