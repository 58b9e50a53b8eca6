/*
 * Exercises what units do in the world: walking, changes of state, targeting, the choice of
 * animation and how damage shows. The tests drive the fixture's hero or units they spawn, let game
 * time run with pass() or frames(), and then read back position, state or the current animation.
 * Order matters inside a test, since a state or clip set earlier decides whether a later request
 * is accepted. The check of the animation speed needs no world and calls a static function
 * directly.
 */
#include "engine/world/Animator.h"
#include "tests/client/world/units/UnitsTest.h"

namespace halvard {
namespace {

using UnitActs = UnitsTest;

TEST_F(UnitActs, TheMainCharacterRunsRoundAWallAndIdles) {
    ASSERT_TRUE(hero->movement.CalculatePath({10, 0, 0}));
    hero->ChangeState(UnitState::Move);
    pass(1.1f);
    // The goal lies on the x axis, so a large z of either sign proves the detour, whichever side
    // of the wall the path takes.
    EXPECT_GT(std::abs(hero->position().z), 2.5f);
    EXPECT_GT(hero->body.UnitAnimator()->state().time, 0.3) << "the run was started again";
    // The run has 2.9 seconds in all, about 14.5 units at the 5 per second that OnlyOthersCatchUp
    // expects of the hero. A longer detour would need more time here.
    pass(1.8f);
    EXPECT_LT(glm::distance(hero->position(), Vec3(10, 0, 0)), 0.2f);
    EXPECT_GT(hero->object()->forward().x, 0.5f);
    EXPECT_EQ(hero->CurrentState(), UnitState::Idle);
    EXPECT_EQ(hero->animation.CurrentAni(), eAnimName::BattleIdle);
}

TEST_F(UnitActs, OnlyOthersCatchUp) {
    const auto other = spawn(paladin);
    const struct {
        Ref<Unit> unit;
        float way, haste;
    } cases[] = {{other, 10, 1.3f}, {other, 4, 1.2f}, {other, 0.8f, 1}, {hero, 10, 1}};
    pass(1);  // evens the frame time out
    for (const auto& [unit, way, haste] : cases) {
        unit->movement.SetUpdatePos(Vec3(0));
        unit->movement.CalculatePath({0, 0, way});
        frames(1);
        // One frame of 0.02 seconds at 5 units per second is 0.1, so a haste of 1.3 must give
        // 0.13. The tolerance of 0.002 is narrow enough to tell 1.2 from 1.3.
        EXPECT_NEAR(unit->position().z, 5 * 0.02f * haste, 0.002f) << way;
    }
}

TEST_F(UnitActs, APlaceBesideTheGroundIsAnErrorOnlyOfTheServer) {
    EXPECT_TRUE(hero->movement.CalculatePath({0, 0, 31}));
    EXPECT_FALSE(hero->movement.CalculatePath({0, 0, 40}));
    const auto unit = spawn(wolf);
    // The message is announced only after the hero's own failure, so it belongs to the wolf's path
    // alone.
    expectLog("There is no Target Position on NavMesh");
    EXPECT_FALSE(unit->movement.CalculatePath({0, 0, 40}));
    // A failed path also takes away the wolf's readiness to attack, and the next path that
    // succeeds gives it back.
    EXPECT_FALSE(unit->movement.IsAttackable());
    EXPECT_TRUE(unit->movement.CalculatePath({0, 0, 4}));
    EXPECT_TRUE(unit->movement.IsAttackable());
}

TEST_F(UnitActs, OnlyCoercionEndsDeathAndStuns) {
    const auto unit = spawn(paladin);
    for (const auto state : {UnitState::Dying, UnitState::Dead, UnitState::Adnormal}) {
        EXPECT_TRUE(unit->ChangeState(state));
        EXPECT_FALSE(unit->ChangeState(UnitState::Move));
        // Switching all units off and on must not serve as a way out of the state: the death is
        // still there afterwards.
        units->AllActive(false);
        units->AllActive(true);
        EXPECT_EQ(unit->isDead(), state != UnitState::Adnormal);
        // Revival is the way out that works, and it must leave the unit in a state from which the
        // next round can enter its own.
        unit->Revival();
        EXPECT_TRUE(unit->Usable());
    }
}

TEST_F(UnitActs, EachDeathDropsTheTarget) {
    const auto monster = spawn(wolf);
    // The second round shows that a revived hero drops a newly set target too, not just the first
    // one of its life.
    for (int death = 0; death < 2; ++death) {
        hero->targets.SetTargetUnit(monster);
        hero->ChangeState(UnitState::Dead);
        frames(1);
        EXPECT_FALSE(hero->targets.TargetUnit()) << death;
        hero->Revival();
    }
}

TEST_F(UnitActs, AFrozenUnitFindsNoPath) {
    units->MainPlayerActive(false);
    EXPECT_FALSE(hero->movement.CalculatePath({0, 0, 4}));
    units->MainPlayerActive(true);
    EXPECT_TRUE(hero->movement.CalculatePath({0, 0, 4}));
}

TEST_F(UnitActs, RangesAreMeasuredToTheServersPosition) {
    const auto target = spawn(wolf, {0, 0, 1});
    // The object stands at z 1 while the server's record says 1.6, so the two distances give
    // different answers.
    target->MyUnitInfo->Positioninfo->z = 1.6f;
    // The answer does not simply grow with the range: 2 reaches, but 25 does not, and neither do
    // zero and a negative range.
    for (const auto& [range, reaches] :
         {std::pair(0.f, false), {25.f, false}, {1.7f, false}, {2.f, true}, {-1.f, false}})
        EXPECT_EQ(hero->targets.CheckAttackableRange(range, target), reaches) << range;
}

TEST_F(UnitActs, TheIdleWaitsForWhatHasJustBegun) {
    auto& animation = hero->animation;
    animation.PlayAnim(eAnimName::Damage_Up, 0);
    pass(0.1f);
    // Without a second argument the idle is held back 0.1 seconds after the flinch began, which
    // therefore still plays.
    animation.PlayAnim(eAnimName::BattleIdle);
    EXPECT_TRUE(animation.CheckDamageAnimation());
    pass(0.12f);
    animation.PlayAnim(eAnimName::BattleIdle, 0);
    pass(0.5f);
    animation.PlayAnim(eAnimName::BattleIdle, 0);
    // The idle that began 0.5 seconds ago must run on. Had the last call started it afresh, the
    // time would be near 0.
    EXPECT_NEAR(hero->body.UnitAnimator()->state().time, 0.5, 0.05);
}

TEST(UnitAnimation, AttacksFollowTheAttackSpeedAndSkillsOnlyAHigherOne) {
    const struct {
        eAnimName kind;
        // The rows for attacks fit attackSpeed / 2000 * 1.2 / standard: 3000 gives 1.5 and 1000
        // gives 0.5. A skill at 1000 would also come to 0.5 but is held at 1, while 2000 with a
        // standard of 0.6 gives 2. A zero in either value yields the plain speed 1, as does a run.
        float attackSpeed, standard, expected;
    } cases[] = {{eAnimName::Attack_01_02, 3000, 1.2f, 1.5f},
                 {eAnimName::Attack_01_01, 1000, 1.2f, 0.5f},
                 {eAnimName::Skill_01_Action, 1000, 1.2f, 1},
                 {eAnimName::Skill_01_Action, 2000, 0.6f, 2},
                 {eAnimName::Run, 3000, 1.2f, 1},
                 {eAnimName::Attack_01_01, 0, 1.2f, 1},
                 {eAnimName::Attack_01_01, 2000, 0, 1}};
    for (const auto& [kind, attackSpeed, standard, expected] : cases)
        EXPECT_FLOAT_EQ(UnitAnimation::CalculateAnimationSpeed(kind, attackSpeed, standard, 1.2f), expected);
}

TEST_F(UnitActs, AMonsterFlinchesAwayFromTheBlow) {
    const auto victim = spawn(wolf);
    const struct {
        float yaw;
        int32_t direction;
        // Each quarter turn of the victim moves the flinch on from Down to Left, Up and Right.
        // Direction 3 at yaw 180 gives the same Left as direction 1 at yaw 90, so these two lie a
        // quarter turn apart.
        eAnimName flinch;
    } cases[] = {{0, 1, eAnimName::Damage_Down},   {90, 1, eAnimName::Damage_Left},
                 {180, 1, eAnimName::Damage_Up},   {270, 1, eAnimName::Damage_Right},
                 {180, 3, eAnimName::Damage_Left}, {0, 9, eAnimName::Damage_Up}};
    for (const auto& [yaw, direction, flinch] : cases) {
        victim->object()->setEuler({0, yaw, 0});
        victim->ProcessDamage(hero, false, 0, direction);
        EXPECT_EQ(victim->animation.CurrentAni(), flinch) << yaw << " " << direction;
    }
    const auto boss = spawn(troll);
    // The troll counts as a boss and takes the same blow without a flinch.
    boss->ProcessDamage(hero, false, 0, 1);
    EXPECT_FALSE(boss->animation.CheckDamageAnimation());
}

TEST_F(UnitActs, TheServersHitsShowOnPlayersOnly) {
    const auto monster = spawn(wolf);
    monster->TakeDamage(hero, 70, 30, false, false, 0, 0);
    hero->TakeDamage(monster, 100, 0, false, true, 0, 0);
    EXPECT_FALSE(monster->animation.CheckDamageAnimation() || hero->animation.CheckDamageAnimation());
    hero->TakeDamage(monster, 90, 10, false, false, 0, 0);
    EXPECT_TRUE(hero->animation.CheckDamageAnimation());
    // The wolf has struck twice by now but is listed once.
    EXPECT_EQ(hero->targets.AttackerUnits, std::vector{monster->Suid});
    // A hit may come without an attacker, and this one with both amounts at zero leaves the
    // monster dead.
    monster->TakeDamage(nullptr, 0, 0, false, false, 0, 0);
    EXPECT_TRUE(monster->isDead());
}

}  // namespace
}  // namespace halvard
