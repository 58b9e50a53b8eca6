/*
 * Fires projectiles at a one-unit target ten units ahead and checks where they are part-way, how
 * many hits they deliver and that nothing of them stays behind. Shots are either created through
 * the manager and fired by hand, or launched by an item of the fixture's motion. Tests step time
 * themselves, so the expected positions follow from speed or flight time. The last two tests look
 * at the hit itself: the effect it shows and the shapes that decide what is touched.
 */
#include "client/world/hits/Projectile.h"
#include "client/world/hits/ProjectileManager.h"
#include "client/world/motion/items/ProjectileLauncher.h"
#include "tests/client/world/skills/ShowTest.h"

namespace halvard {
namespace {

struct Shots : ShowTest {
    using enum Flight::AimType;
    using enum Flight::MoveType;

    ProjectileManager& manager = ProjectileManager::Instance();
    const Ref<Victim> victim = victimAt({0, 0, 10});
    Ref<SceneObject> arrow;

    // Returns the shot unfired; the caller starts it with Fire. Each call overwrites arrow, so it
    // refers to the newest shot.
    Rec<Projectile> prepare(const Flight& flight) {
        arrow = pool.Allocate(effectNamed("Effect_Arrow"));
        return manager.CreateProjectile(flight, arrow, victim->object());
    }
    Ref<ProjectileLauncher> launcher() {
        const auto made = item<ProjectileLauncher>(0);
        made->EffectAsset = effectNamed("Effect_Arrow");
        motion->SetTarget(victim->object());
        return made;
    }
    // The axe hangs at actor/hand/axe with a scale of 2, so a test can tell whether path, place
    // and scale are restored. InternalResourcePath is relative to the actor.
    Ref<SceneObject> throwAxe(Flight::AimType aim) {
        const auto axe = SceneObject::create("axe", SceneObject::create("hand", actor));
        axe->setLocalScale(Vec3(2));
        launcher()->flight = {.TargetAimType = aim,
                              .ResourceType = Flight::ResourceLocationType::INTERNAL,
                              .SpeedToMove = 10,
                              .InternalResourcePath = "hand/axe"};
        motion->Play();
        return axe;
    }
};

TEST_F(Shots, WaitFollowTheirTargetAndHitOnce) {
    // The delay of 0.49 s lies between the 24th frame (0.48 s) and the 25th (0.5 s), so float
    // rounding can't shift the start by a frame.
    prepare({.FlightTime = 1, .DelayToFire = 0.49f})->Fire();
    pass(0.5f);
    EXPECT_CLOSE(arrow->position(), 0, 0, 0);
    victim->object()->setPosition({4, 0, 10});
    pass(0.5f);
    // Half of the one-second flight is over: the middle between the start and the target's new
    // place (4, 0, 10).
    EXPECT_CLOSE(arrow->position(), 2, 0, 5);
    pass(1);
    ASSERT_EQ(victim->hits.size(), 1u);
    // The near face of the box, half a unit before its centre at 10.
    EXPECT_NEAR(victim->hits[0].hitPoint.z, 9.5f, 0.01f);
    EXPECT_EQ(manager.count() + shownEffects(), 0u);
}

TEST_F(Shots, TakeTheirWaysAndAllEnd) {
    const Curve one = straightCurve(1, 1, 1), single{{{0, 5}}};
    const struct {
        const char* name;
        Flight flight;
        Vec3 halfway;
        size_t hits;
    } cases[] = {
        {"curve", {.MovementType = CURVE, .outward = {one, one, one}}, {-1, 1, 6}, 1},
        {"curve of one key", {.MovementType = CURVE, .outward = {single, single, single}}, {0, 0, 5}, 1},
        {"straight on",
         {.TargetAimType = NON_TARGETING, .SpeedToMove = 25, .Direction = {0, 0, 3}},
         {0, 0, 10},
         0},
        {"at a place", {.TargetAimType = AREA_TARGETING, .TargetLocalPosition = {2, 0, 0}}, {1, 0, 5}, 0},
        {"homing", {.MovementType = HOMING, .SpeedToMove = 20}, {0, 0, 8}, 1},
        {"homing too slowly", {.MovementType = HOMING, .HomingRotation = 2}, {0, 0, 0.4f}, 1}};
    for (const auto& [name, flight, halfway, hits] : cases) {
        SCOPED_TRACE(name);
        victim->hits.clear();
        prepare(flight)->Fire();
        pass(0.4f);
        EXPECT_CLOSE(arrow->position(), halfway);
        // Now 0.9 s have passed. Even the slow homing shot, which had covered only 0.4 of its 10
        // units, must have ended with its hit.
        pass(0.5f);
        EXPECT_EQ(victim->hits.size(), hits);
        EXPECT_EQ(manager.count() + shownEffects(), 0u);
    }
}

TEST_F(Shots, EndWithoutAHitWhenTheirTargetLeaves) {
    prepare({})->Fire();
    pass(0.2f);
    // The target goes while the shot is on its way; the shot must still end and give its effect
    // back.
    victim->object()->setActive(false);
    pass(1);
    EXPECT_TRUE(victim->hits.empty());
    EXPECT_EQ(manager.count() + shownEffects(), 0u);
}

TEST_F(Shots, ThatCannotFlyAreFreedOnce) {
    const auto item = launcher();
    expectLog("Failed to fire projectile(actor)");
    const std::pair<Flight, const char*> cases[] = {
        {{.FlightTime = 0}, "Flight Time is zero"},
        {{.TargetAimType = AREA_TARGETING, .SpeedToMove = 0}, "To fire, Speed"},
        {{.MovementType = HOMING, .HomingRotation = 0}, "Homing Speed"}};
    for (const auto& [flight, complaint] : cases) {
        expectLog(complaint);
        item->flight = flight;
        motion->Play();
        // Longer than the motion's one second, so it has finished before the next case plays it
        // again.
        pass(1.1f);
        EXPECT_EQ(manager.count() + shownEffects(), 0u);
    }
}

TEST_F(Shots, AreLaunchedOnlyIfTheyCanArrive) {
    const auto item = launcher();
    const struct {
        float seconds;
        bool hasTarget;
        Flight::AimType aim;
        size_t fired;
    } cases[] = {{4, true, TARGETING, 1},
                 {4.01f, true, TARGETING, 0},
                 {1, false, TARGETING, 0},
                 {1, false, NON_TARGETING, 1}};
    for (const auto& [seconds, hasTarget, aim, fired] : cases) {
        item->FlightTime = seconds;
        item->flight.TargetAimType = aim;
        motion->SetTarget(hasTarget ? victim->object() : nullptr);
        motion->Play();
        item->Trigger();
        EXPECT_EQ(shownEffects(), fired) << seconds;
        motion->Stop();
        // Ends the shot still in flight, or its effect would be counted in the next case.
        manager.Clear();
    }
}

TEST_F(Shots, AThrownWeaponHitsOnceAndComesBack) {
    const auto axe = throwAxe(TARGETING);
    pass(0.4f);
    // Halfway by flight time: a speed of 10 would have brought it only to 4.
    EXPECT_CLOSE(axe->position(), 0, 0, 5);
    // The hand moves while the axe is away, so the axe must return to where the hand is now.
    actor->setPosition({3, 0, 0});
    pass(1.4f);
    EXPECT_EQ(victim->hits.size(), 1u);
    EXPECT_EQ(axe->path(), "actor/hand/axe");
    EXPECT_EQ(axe->localPosition(), Vec3(0));
    EXPECT_EQ(axe->localScale(), Vec3(2));
}

TEST_F(Shots, AWeaponThrownAheadTouchesEachOnceOnItsWayBack) {
    const auto passed = victimAt({0, 0, 4});
    throwAxe(NON_TARGETING);
    // At 10 units a second the axe is well past the victim at 4, which must not be touched on the
    // way out.
    pass(0.8f);
    EXPECT_TRUE(passed->hits.empty());
    pass(1);
    EXPECT_EQ(passed->hits.size(), 1u);
    EXPECT_TRUE(victim->hits.empty());
}

TEST_F(Shots, AWeaponOutlastsTheEndOfAllShots) {
    const auto axe = throwAxe(TARGETING);
    pass(0.2f);
    // Clearing ends the shot in mid-air, but the weapon belongs to the actor and must be back in
    // the hand a frame later.
    manager.Clear();
    frames(1);
    EXPECT_EQ(axe->path(), "actor/hand/axe");
}

TEST_F(Shots, SimulatedOnesShareTheirDummy) {
    for (float time : {0.f, 0.1f}) {
        const auto shot = item<SimulateProjectileAction>(time);
        shot->duration = 0.5f, shot->ResourcePath = "effect_prefabs/Effect_Arrow";
    }
    motion->Play();
    pass(0.2f);
    EXPECT_EQ(shownEffects(), 2u);
    // One collider belongs to the fixture's victim, so the two shots have a single one between
    // them.
    EXPECT_EQ(findAll<BoxCollider>().size(), 2u);
}

TEST_F(ShowTest, AHitShowsTheEffectOfItsScopeForAWhile) {
    using enum CollisionCheckScope;
    CollisionHit hit{.attackerTM = actor, .hitEffect = makeRec<HitEffectSettings>()};
    hit.hitEffect->EnemyEffect = effectNamed("Effect_Hit");
    hit.hitEffect->PartyEffect = effectNamed("Effect_Hit_Holy");
    hit.transformSetting = TransformOffsetSetting{.LocalPosition = {0, 1, 0}};
    // Turns the actor's forward from z to x. The effect stands at the hit point plus the offset,
    // (2, 1, 0), so a point one unit before it is (3, 1, 0).
    actor->setEuler({0, 90, 0});
    const std::tuple<CollisionCheckScope, CollisionCheckScope, std::string> cases[] = {
        {ENEMY, ENEMY, "Effect_Hit"}, {ALLY, PARTY, "Effect_Hit_Holy"}, {ALLY, ENEMY, ""}, {ALL, ALLY, ""}};
    for (const auto& [reach, receiver, expected] : cases) {
        hit.hitEffect->HitScope = reach;
        hit.AttachHitEffect(receiver, Vec3(2, 0, 0), true);
        const auto effect = findOne<EffectSystem>();
        EXPECT_EQ(effect ? effect->object()->name() : "", expected);
        if (effect) EXPECT_CLOSE(effect->object()->pointToWorld({0, 0, 1}), 3, 1, 0);
        // 2.75 s, enough for the effect to vanish; findOne would otherwise return it in the next
        // case.
        frames(11, 0.25f);
    }
    hit.hitEffect->HitScope = ALL;
    // Forty hits at one moment may show at most twenty effects.
    for (int i = 0; i < 40; ++i) hit.AttachHitEffect(ENEMY, Vec3(0), false);
    EXPECT_LT(shownEffects(), 21u);
}

TEST(HitShapes, HaveTheirEdges) {
    const Circle3D circle{Vec3(0), 2};
    EXPECT_TRUE(circle.Intersect({2, 0, 0}));
    // With 1 as the second argument the reach is 2 + 1, and a point at exactly that distance is
    // outside, unlike the rim point above.
    EXPECT_FALSE(circle.Intersect({3, 0, 0}, 1));
    const Arc3D arc{.angle = 90, .radius = 2};
    const std::pair<Vec3, bool> cases[] = {
        {{0.9f, 0, 1}, true}, {{1.1f, 0, 1}, false}, {{0, 0, 3}, false}, {{}, false}};
    for (const auto& [point, isInside] : cases) EXPECT_EQ(arc.Intersect(point), isInside);
}

}  // namespace
}  // namespace halvard
