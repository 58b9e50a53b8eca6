/*
 * Checks how the player's store reacts to quest goals and to passing time, and how the attack type
 * follows from shape, weapon and class. The tests write into shared singleton stores, run frames
 * where a lock or flag has to expire, and then read the store, the sent messages or a static
 * helper.
 */
#include "client/game/store/NetData.h"

#include "client/data/Locale.h"
#include "client/data/tables/CharacterLowData.h"
#include "client/data/tables/EquipLowData.h"
#include "client/data/tables/PolymorphLowData.h"
#include "client/game/requests/ProtocolEventFlag.h"
#include "client/game/store/InventoryStore.h"
#include "client/game/store/PresetStore.h"
#include "client/net/protocol/combat.h"
#include "client/net/protocol/items.h"
#include "client/net/protocol/units.h"
#include "client/ui/character/AttackType.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/game/NetTest.h"

namespace halvard {
namespace {

struct MainCharacter : NetTest {
    Ref<NetData> net = NetData::instance();
};

TEST_F(MainCharacter, TalkEndsTheAutomaticPlay) {
    net->SetAutoStartCenterPos({1, 0, 2});
    net->SetAutoGameMode(true);
    EXPECT_EQ(net->AutoStartCenterPos(), Vec3(1, 0, 2));
    net->SetSelectQuestTargetType(eQuestNextStateType::NpcTalk);
    net->SetSelectQuestTargetType(eQuestNextStateType::NpcTalk);
    // The count covers the whole test: turning the mode on sends nothing, and the repeated goal
    // finds it already off.
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_FALSE(*lastSent<ReqSetAutoPlay>()->AutoActive);
    EXPECT_FALSE(net->AutoGameMode());
    EXPECT_EQ(net->AutoStartCenterPos(), Vec3(0));
}

TEST_F(MainCharacter, ForgetsABrokenTeleportWithTheNextGoal) {
    net->QuestTeleport = true;
    // None comes first because the flag is set just once: it has to survive None and then be
    // cleared by Move.
    for (const auto [goal, stays] :
         {std::pair(eQuestNextStateType::None, true), {eQuestNextStateType::Move, false}}) {
        net->SetSelectQuestTargetType(goal);
        EXPECT_EQ(net->QuestTeleport, stays);
    }
}

TEST_F(MainCharacter, TouchLockEndsByItself) {
    net->SetTouchLockTime(true);
    // 95 steps of 0.1 make 9.5 seconds, with the lock still on; ten more make 10.5, so it ends in
    // between. The getter turns true when the lock has run out.
    frames(95, 0.1f);
    EXPECT_FALSE(net->IsTouchLockTime());
    frames(10, 0.1f);
    EXPECT_TRUE(net->IsTouchLockTime());
}

TEST_F(MainCharacter, IsToldOfAPendingRequest) {
    using enum eProtocolContentsType;
    EXPECT_FALSE(ProtocolEventFlag::GetContentsFlag(Storage));
    EXPECT_EQ(refusal(), "");
    ProtocolEventFlag::SetContentsFlag(Storage, true);
    EXPECT_TRUE(ProtocolEventFlag::GetContentsFlag(Storage));
    EXPECT_EQ(refusal(), GetLocale(19000250) + " Storage");
    frames(61, 1);  // it was lost
    EXPECT_FALSE(ProtocolEventFlag::GetContentsFlag(Storage));
}

TEST_F(MainCharacter, AttacksByShapeWeaponAndClass) {
    TestRows classes(CharacterLowData::CharacterInfoList, R"([{"TID_ui": 104, "NoticeAttackType_b": 3}])");
    TestRows weapons(EquipLowData::EquipInfoInfoList, R"([{"TID_ui": 5, "ItemType_ui": 50103}])");
    TestRows shapes(PolymorphLowData::PolymorphInfoInfoList, R"([{"TID_ui": 1, "ClassType_ui": 3},
        {"TID_ui": 2, "ClassType_ui": 31}, {"TID_ui": 3, "ClassType_ui": 5}])");
    net->MyUnitInfo->Cid = 104;
    InventoryStore::instance()->EquipmentInfos = {
        record<EquipmentInfo>([](auto& bow) { bow.Gsn = 9, bow.Tid = 5; })};
    using enum AttackType;
    // Shape 0 is no shape at all, while shape 4 has no row and gives None. Shape 2 depends on the
    // weapon: Ranged with it, Magic without.
    const struct {
        uint64_t shape, weapon;
        AttackType attack;
    } cases[] = {{0, 0, Melee}, {0, 9, Magic}, {1, 9, Melee}, {2, 9, Ranged},
                 {2, 0, Magic}, {3, 9, None},  {4, 9, None}};
    for (const auto& [shape, weapon, attack] : cases) {
        net->MyUnitInfo->PolymorphTid = shape;
        // The weapon is given by its Gsn: 9 leads to the equipment record above and through its
        // Tid to row 5, and 0 matches no record.
        PresetStore::instance()->PresetMainInfoDic[0].EquipmentPresetDic[1][0] = weapon;
        EXPECT_EQ(UILogic::GetMyCharacterClassAttackType(), attack) << shape << " " << weapon;
    }
}

}  // namespace
}  // namespace halvard
