/*
 * Plays the server towards units in a running scene: it hands them states, hit points, places,
 * casts and buffs, then checks what the units and their records hold. Single values travel through
 * sync or syncPlace, which wrap one entry in a group and pass it to SetUnitInfoData. The buff
 * tests build their groups themselves, because the entry has to carry a buff record. Whatever
 * takes time shows only once frames have run, so many tests call frames or pass between the
 * message and the check.
 */
#include "client/data/tables/SkillLowData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/UnitStore.h"
#include "client/handlers/UnitRecords.h"
#include "client/net/protocol/stats.h"
#include "client/net/protocol/status.h"
#include "client/world/skills/BuffController.h"
#include "tests/client/data/TestRows.h"
#include "tests/client/world/units/UnitsTest.h"

namespace halvard {
namespace {

using UnitSync = UnitsTest;

TEST_F(UnitSync, WhatIsMissingOrNoNumberChangesNothing) {
    const auto unit = spawn(wolf);
    const Vec3 place = unit->serverPosition();
    // The last value, 1e30, is finite and even fits a float, but it lies beyond every integer
    // type, so a test for infinity alone would let it through to a conversion that has no defined
    // result.
    for (const double bad : {std::nan(""), HUGE_VAL, -HUGE_VAL, 1e30}) {
        // The flags are single bits: doubling from 1 to 262144 visits 19 of them. Each comes once
        // with no values, where reading the first one would run past the end, and once with eleven
        // bad ones.
        for (uint32_t flag = 1; flag <= 262144; flag *= 2) {
            sync(unit, eUnitSyncFlagType(flag), {});
            sync(unit, eUnitSyncFlagType(flag), std::vector(11, bad));
        }
        syncPlace(unit, {0, 0, float(bad)});
    }
    // 255 converts without trouble, yet the unit has to stay Idle, so a number is not enough to
    // change the state.
    sync(unit, eUnitSyncFlagType_CurrentState, {255});
    // The greatest hit points are left out here and must keep their 100. That the 40 arrives also
    // shows that the bad entries have not stopped later ones.
    sync(unit, eUnitSyncFlagType_CurrentHp, {40});
    frames(1);
    const UnitInfo& info = *unit->MyUnitInfo;
    EXPECT_EQ(info.Cid, wolf);
    EXPECT_EQ(info.MoveSpeed, 500);
    EXPECT_EQ(info.CurrentHpinfo->CurrentHp, 40);
    EXPECT_EQ(info.CurrentHpinfo->CurrentMaxHp, 100);
    EXPECT_EQ(unit->serverPosition(), place);
    EXPECT_EQ(unit->CurrentState(), UnitState::Idle);
}

TEST_F(UnitSync, AtNoHitPointsItDiesUnlessItIsAHolyThing) {
    // The two come to zero in different ways: the mortal by the server's word alone, the relic
    // first by damage and half a second later by the same word.
    const auto mortal = spawn(wolf), relic = spawn(wolf);
    relic->isNotDying = true;
    sync(mortal, eUnitSyncFlagType_CurrentHp, {0, 100});
    relic->TakeDamage(nullptr, 0, 100, false, false, 0, 0);
    pass(0.5f);
    sync(relic, eUnitSyncFlagType_CurrentHp, {0, 100});
    EXPECT_EQ(mortal->CurrentState(), UnitState::Dying);
    EXPECT_TRUE(relic->Usable());
}

TEST_F(UnitSync, WhoIsToldToBeDeadLies) {
    // Makes a unit whose record already holds the state and no hit points before it is spawned, as
    // opposed to one that falls while it is in the scene.
    const auto fallen = [&](UnitState state) {
        const auto record = recordOf(paladin);
        record->CurrentState = uint32_t(state), record->CurrentHpinfo->CurrentHp = 0;
        return spawn(record);
    };
    const auto dead = fallen(UnitState::Dead), dying = fallen(UnitState::Dying), player = spawn(paladin),
               monster = spawn(wolf);
    for (const auto& unit : {player, monster}) {
        sync(unit, eUnitSyncFlagType_CurrentHp, {0, 100});
        sync(unit, eUnitSyncFlagType_CurrentState, {double(UnitState::Dead)});
    }
    // The first round looks after 2.5 seconds and the second after 5. The monster is still listed
    // in the first and gone in the second, while the three players remain, dead and fully set up,
    // in both.
    for (const bool isGone : {false, true}) {
        pass(2.5f);
        for (const auto& one : {dead, dying, player}) EXPECT_TRUE(one->isDead() && one->InitDone);
        EXPECT_EQ(units->InstantiatedEnemies().empty(), isGone);
    }
}

// How far a unit may lag depends on its kind and state: the idle paladin still walks 19 units but
// jumps 20.5, the wandering wolf walks 4.5 but jumps 5.5, and a wolf on its way to attack walks
// even 20.
TEST_F(UnitSync, AUnitThatLagsFarIsPutInPlace) {
    const struct {
        uint32_t cid;
        UnitState state;
        float lag;
        bool jumps;
    } cases[] = {{paladin, UnitState::Idle, 19, false},
                 {paladin, UnitState::Idle, 20.5f, true},
                 {wolf, UnitState::Wander, 4.5f, false},
                 {wolf, UnitState::Wander, 5.5f, true},
                 {wolf, UnitState::MoveToAttack, 20, false}};
    for (const auto& [cid, state, lag, jumps] : cases) {
        const auto unit = spawn(cid, Vec3(0));
        // The state has to be set before the place arrives, since it decides between walking and
        // jumping.
        unit->ChangeState(state);
        syncPlace(unit, {0, 0, lag});
        // No frame has run since the message, so a z above 1 can only come from a jump; a unit
        // that walks is still near 0.
        EXPECT_EQ(unit->position().z > 1, jumps) << lag;
        // Five seconds are 250 frames. At five units a second that is enough for 25 units, more
        // than the longest lag of 20.
        pass(5);
        EXPECT_NEAR(unit->position().z, lag, 0.01f);
    }
}

TEST_F(UnitSync, OnlyAWholeCastOfTheMainCharacterIsKept) {
    const std::vector<double> cast{10, 0, 0, 0, 0, 0, 0, 0, 5, 3};
    sync(spawn(paladin), eUnitSyncFlagType_CurrentState, cast, {"2024-03-04 10:00:00"});
    // Only eight of the ten values come, and no time. That is enough to count as casting, but not
    // as a quest teleport. The check after it also shows that the whole cast of the other paladin
    // was not taken for the hero's.
    sync(hero, eUnitSyncFlagType_CurrentState, {10, 0, 0, 0, 0, 0, 0, 0});
    EXPECT_TRUE(units->IsMainPlayerCasting());
    EXPECT_FALSE(units->IsMainPlayerCastingQuestTeleport());
    sync(hero, eUnitSyncFlagType_CurrentState, cast, {"2024-03-04 10:00:00"});
    EXPECT_TRUE(units->IsMainPlayerCastingQuestTeleport());
}

TEST_F(UnitSync, BuffsReplaceTheListAndGetTheirEnd) {
    // With the clock held still, the end minus the server time gives exactly the time left.
    setUtcNow(DateTime(2024, 3, 4, 10));
    const auto info = recordOf(wolf);
    const auto group = makeRec<UnitSyncGroupInfo>();
    // The odd 5 in 2005 milliseconds would be lost if the end were rounded to seconds. The
    // greatest value stands for a buff without an end, whose BuffEndDT stays unset.
    for (const uint64_t left : {uint64_t(2005), UINT64_MAX})
        group->listUnitSyncInfo.push_back(record<UnitSyncInfo>([&](UnitSyncInfo& entry) {
            entry.DataType = uint32_t(eUnitSyncFlagType_Buff);
            entry.DataBuffInfo =
                record<BuffInfo>([&](auto& buff) { buff.BuffBuid = 1, buff.RemainMileSecond = left; });
        }));
    SetUnitInfoData(info, group);
    // Sending the group again must leave two buffs, not four, and the two must not merge although
    // they share the BuffBuid 1. The empty group that follows must not clear the list.
    SetUnitInfoData(info, group);
    SetUnitInfoData(info, makeRec<UnitSyncGroupInfo>());
    ASSERT_EQ(info->listBuffInfo.size(), 2u);
    EXPECT_EQ(UILogic::GetDate(info->listBuffInfo[0]->BuffEndDT) - UILogic::serverTime(),
              TimeSpan{2005 * TimeSpan::perMillisecond});
    EXPECT_FALSE(info->listBuffInfo[1]->BuffEndDT.has());
    setUtcNow({});
}

TEST_F(UnitSync, BuffsThatComeWithAUnitWork) {
    const TestRows buffs(SkillLowData::BuffInfoList, R"([{"TID_ui": 1, "RageEffectUse_b": 1}])");
    const auto rage = record<BuffInfo>([](auto& buff) {
        buff.BuffTid = buff.BuffBuid = 1;
        buff.RemainMileSecond = 60'000;
    });
    const auto entry = makeRec<UnitSyncInfo>();
    entry->DataType = uint32_t(eUnitSyncFlagType_Buff);
    entry->DataBuffInfo = rage;
    const auto group = record<UnitSyncGroupInfo>([&](auto& it) { it.listUnitSyncInfo = {entry}; });
    const auto info = recordOf(troll);
    // Without a unit as third argument only the record changes, so the newcomer has to take its
    // buffs from there when it is spawned. The known unit is passed along and gets the buff while
    // it stands in the scene.
    SetUnitInfoData(info, group);
    const auto newcomer = spawn(info), known = spawn(troll);
    EXPECT_TRUE(newcomer->buffController->HasFuriousBuff());
    SetUnitInfoData(known->MyUnitInfo, group, known);
    EXPECT_TRUE(known->buffController->HasFuriousBuff());

    // A copy is altered, because rage itself is shared with the entry that was already sent.
    const auto end = makeRec<BuffInfo>(*rage);
    end->ActiveType = false;
    known->SetBuff(end);
    known->ChangeBuffs();  // as after a new weapon
    EXPECT_FALSE(known->buffController->HasFuriousBuff());
}

TEST_F(UnitSync, BuffsThatChangeWhileAStageLoadsAreRightOnArrival) {
    const TestRows rows(SkillLowData::BuffInfoList,
                        R"([{"TID_ui": 1, "BuffGroup_ui": 1}, {"TID_ui": 2, "BuffGroup_ui": 2}])");
    const auto buff = [&](uint32_t tid, bool isActive) {
        return record<BuffInfo>([&](BuffInfo& it) {
            it.TargetSuid = hero->Suid, it.BuffTid = it.BuffBuid = tid, it.ActiveType = isActive;
        });
    };
    hero->MyUnitInfo->listBuffInfo = {buff(1, true)};
    units->ClearAll();
    // The notice comes while there is no main character in the scene, so it has to reach the
    // record from which the next one is made. The hero reference of the fixture still gives the
    // Suid of the old one.
    receive(NotiChangeBuff{.AddBuffInfo = {buff(2, true)}, .DeleteBuffInfo = {buff(1, false)}});
    units->CreateMainPlayer();
    awaitModels(units->MainPlayer);
    // Read from MainPlayer, since hero still names the unit from before ClearAll.
    const auto& buffs = units->MainPlayer->buffController->Buffs;
    ASSERT_EQ(buffs.size(), 1u);
    EXPECT_EQ(buffs[0].m_BuffInfo->BuffTid, 2u);
}

TEST_F(UnitSync, AUnitThatAppearsInAFightGoesOnWithIt) {
    const auto info = recordOf(wolf);
    info->CurrentState = uint32_t(UnitState::Attack);
    // The target must be known under the Suid before the unit is spawned, as the unit looks for it
    // when it starts out attacking.
    UnitStore::instance()->TargetSuidDic[info->Suid] = hero->Suid;
    const auto unit = spawn(info);
    EXPECT_EQ(unit->CurrentState(), UnitState::Attack);
    EXPECT_EQ(unit->targets.TargetUnit(), hero);
}

}  // namespace
}  // namespace halvard
