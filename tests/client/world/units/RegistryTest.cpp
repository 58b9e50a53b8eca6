/*
 * Tests the registry of units: records are queued, turned into units over several frames, and
 * removed again. Adding and deleting are requests that take effect as time passes, so the tests
 * give orders, let frames run and then look at the lists. The Suid ties record, queue and unit
 * together, and the main character's is protected. Removed units are reused, so their targets,
 * paths and timers must not live on in the next one.
 */
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/UnitEvents.h"
#include "engine/core/Budget.h"
#include "tests/client/world/units/UnitsTest.h"

namespace halvard {
namespace {

using UnitRegistry = UnitsTest;

TEST_F(UnitRegistry, MakesTheNearestFirstAndTakesItsShareOfEachFrame) {
    // Each reading moves the clock on by 0.45 milliseconds, so the share of a frame does not
    // depend on the speed of the machine. Another step would change the counts 5, 10 and 12 below.
    workClock = [now = 0.0]() mutable { return now += 0.00045; };  // which a unit takes
    // The farthest is queued first, so the sorted result cannot come from the order of arrival.
    for (int i = 12; i > 0; --i) units->AddRawUnitData(recordOf(wolf, {0, 0, float(i)}));
    // A reference to the live list, which grows while the frames run.
    const auto& made = units->InstantiatedEnemies();
    while (made.empty()) frames(1);
    for (const size_t count : {5, 10, 12}) {
        EXPECT_EQ(made.size(), count);
        frames(1);
    }
    EXPECT_TRUE(std::ranges::is_sorted(made, {}, [](const auto& unit) { return unit->position().z; }));
}

TEST_F(UnitRegistry, TheLastWordOnAUnitHolds) {
    const struct {
        std::string_view orders;  // + adds a troll, - removes, . lets the queue be worked
        // The Cid expected in the end, or 0 for neither unit nor record. In the first case the
        // wolf stays, since a second record does not replace a living unit. After a removal the
        // same record does bring the troll.
        uint32_t cid;
    } cases[] = {{"+.", wolf}, {"-.", 0}, {"+-.", 0}, {"-+.", troll}, {"-.+.", troll}, {"-+-.", 0}};
    for (const auto& [orders, cid] : cases) {
        // Each round starts with a wolf of its own, whose Suid the troll's record takes over.
        const uint32_t suid = spawn(wolf)->Suid;
        const auto again = recordOf(troll);
        again->Suid = suid;
        for (const char order : orders)
            order == '+'   ? units->AddRawUnitData(again)
            : order == '-' ? units->DeleteUnit(suid, false)
                           : pass(0.3f);
        const auto unit = units->GetUnit(suid);
        EXPECT_EQ(unit ? *unit->MyUnitInfo->Cid : 0, cid) << orders;
        EXPECT_EQ(bool(units->GetUnitInfo(suid)), cid != 0) << orders;
    }
}

TEST_F(UnitRegistry, AMonsterWaitsForGroundAndKeepsItsRecord) {
    const auto lost = recordOf(wolf, {100, 0, 0});
    units->AddRawUnitData(lost);
    pass(0.5f);
    EXPECT_FALSE(units->GetUnit(lost->Suid));
    // Changes the waiting record itself. The registry must have kept it and try again, since
    // nothing is added a second time.
    units->GetUnitInfo(lost->Suid)->Positioninfo->x = 10;
    pass(0.3f);
    EXPECT_TRUE(units->GetUnit(lost->Suid));
}

TEST_F(UnitRegistry, NothingRemovesOrReplacesTheMainCharacter) {
    const auto impostor = recordOf(wolf);
    impostor->Suid = hero->Suid;
    units->DeleteUnit(hero->Suid, false);
    units->AddRawUnitData(impostor);
    // An empty record must not become a unit either. The single one counted below is the hero.
    units->AddRawUnitData(makeRec<UnitInfo>());
    pass(0.5f);
    EXPECT_TRUE(hero->Usable());
    EXPECT_EQ(units->InstantiatedPlayers().size() + units->InstantiatedEnemies().size(), 1u);
}

TEST_F(UnitRegistry, NothingOfAnEarlierLifeStays) {
    const auto first = spawn(troll);
    hero->targets.SetTargetUnit(first);
    first->targets.addAttacker(hero->Suid);
    first->movement.CalculatePath({0, 0, 20});
    // Due at 0.5 seconds, after the unit's removal. If the timer survived, it would fail the test
    // during the pass(1) below.
    first->later(0.5f, [] { ADD_FAILURE(); });
    first->ChangeState(UnitState::Dying);
    // With true the removal waits for the death to finish, which is why the unit is still listed
    // 0.24 seconds later.
    units->DeleteUnit(first->Suid, true);
    pass(0.24f);
    EXPECT_TRUE(units->GetUnit(first->Suid)) << "it is still dying";
    remove(first);

    const auto second = spawn(wolf);
    // The rest proves something only if the same object is used again.
    ASSERT_EQ(second, first);
    pass(1);
    EXPECT_TRUE(second->Usable());
    EXPECT_TRUE(second->targets.AttackerUnits.empty());
    // The new wolf stands where it was spawned. A path left over from the troll would have led it
    // on towards z 20.
    EXPECT_NEAR(second->position().z, 2, 0.01f);
    EXPECT_FALSE(hero->targets.TargetUnit());
}

TEST_F(UnitRegistry, AUnitWithoutHitPointsThatIsNotDyingGoes) {
    const auto unit = spawn(wolf);
    hear(DeleteUnitEvent);
    unit->MyUnitInfo->CurrentHpinfo->CurrentHp = 0;
    pass(0.3f);
    // The text has to match as a whole, so a second event would fail here too.
    EXPECT_EQ(called, "DeleteUnitEvent ");
    EXPECT_TRUE(units->InstantiatedEnemies().empty());
}

TEST_F(UnitRegistry, OnlyWhoIsQueuedForTheNextStageComesThere) {
    spawn(wolf);
    units->AddRawUnitData(recordOf(wolf));
    units->ClearAll();
    const auto next = recordOf(wolf);
    // Queued after the first clearing, this record already belongs to the next stage, and the
    // second clearing must leave it alone. It waits until the new scene is prepared and the main
    // character is created.
    units->AddRawUnitData(next);
    units->ClearAll();
    pass(0.5f);
    EXPECT_TRUE(units->InstantiatedEnemies().empty());
    units->PrepareNewScene();
    units->CreateMainPlayer();
    pass(0.5f);
    ASSERT_EQ(units->InstantiatedEnemies().size(), 1u);
    EXPECT_EQ(units->InstantiatedEnemies()[0]->MyUnitInfo, next);
}

TEST_F(UnitRegistry, ListsFoesAndFriendsByDistance) {
    const auto far = spawn(wolf, {0, 0, 9}), near = spawn(wolf, {0, 0, 3}), mate = spawn(paladin);
    // A dying wolf is no longer a target, so two foes remain.
    spawn(wolf)->ChangeState(UnitState::Dying);
    const auto foes = units->GetLiveTarget(hero);
    ASSERT_EQ(foes.size(), 2u);
    EXPECT_EQ(foes[0].Owner, near);
    // Seen from z 10, the wolf at 9 is 1 away and the one at 3 is 7 away, which turns the order
    // round.
    EXPECT_EQ(units->GetLiveTarget(hero, {0, 0, 10})[0].Owner, far);
    // The team includes the unit that asks, which comes first at distance 0.
    EXPECT_EQ(units->GetLiveMyTeam(mate), (CharacterMgr::Units{mate, hero}));
}

}  // namespace
}  // namespace halvard
