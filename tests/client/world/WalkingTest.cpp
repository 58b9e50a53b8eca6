/*
 * Walks the hero by taps, stick and direct orders, and checks where he ends up, which state he is
 * in and which requests go out. The fixtures build on FieldTest, and tests advance time with
 * frames(), pass() and until(). Several compare the hero's position with me.position, since the
 * two must not drift apart when a walk is broken off or frames are slow. Tests that count messages
 * clear the sent list just before the stretch that they count.
 */
#include "client/net/protocol/skills.h"
#include "client/net/protocol/unit_sync.h"
#include "client/world/WorldEvents.h"
#include "client/world/skills/SkillLogic.h"
#include "engine/input/Input.h"
#include "tests/client/world/FieldTest.h"

namespace halvard {
namespace {

struct Walking : FieldTest {
    using FieldTest::FieldTest;

    // Call this once the hero is under way, for an idle hero ends the wait at once. Idle alone
    // could also mean that the walk was broken off, so the distance decides.
    void expectArrival(Vec3 goal) {
        until([] { return hero()->CurrentState() == UnitState::Idle; });
        pass(0.5f);
        EXPECT_LT(away(hero(), goal), 0.3f);
    }
};

struct WalkingInTheVillage : Walking {
    WalkingInTheVillage() : Walking(village) {}
};

TEST_F(WalkingInTheVillage, ATapBeyondTheRimLeadsToTheRim) {
    const Vec3 start{0, 0, -21}, beyond{0, 0, -31};
    me.teleport(village, start);
    // The teleport takes a while to arrive, and a tap before that would start from the old place.
    until([&] { return away(hero(), start) < 0.5f && NetData::instance()->IsTouchLockTime(); });
    tapWorld(beyond);
    EXPECT_EQ(hero()->CurrentState(), UnitState::Move);
    untilState(UnitState::Idle);
    EXPECT_GT(away(hero(), start), 1);
    // The goal is 10 units from the start, so ending within 7 of it means that the walk covered at
    // least 3.
    EXPECT_LT(away(hero(), beyond), 7);
}

TEST_F(WalkingInTheVillage, TheTurningStickLeadsSteadilyAlongAFence) {
    const Vec3 start{5.6f, 0, 9.5f};  // one unit beside it
    me.teleport(village, start);
    until([&] { return away(hero(), start) < 0.5f && NetData::instance()->IsTouchLockTime(); });
    const Vec2 grip{160, 150};
    // The finger goes both to the polled input and to the touch events, as it does in a real
    // window.
    input().touchDown(1, grip);
    touchDown(1, grip);
    for (int frame = 0; frame < 18; ++frame) {
        // The direction flips a little on each frame, so the walk must not begin anew each time.
        // In 18 x 0.05 = 0.9 seconds he has to get 3.5 units along.
        input().touchMove(1, grip + Vec2(frame % 2 ? -8 : -18, 60));
        frames(1, 0.05f);
    }
    EXPECT_GT(away(hero(), start), 3.5f);
}

TEST_F(Walking, AShortWalkDoesNotEndTheNext) {
    // The pauses are spread so that the second order comes before, around or after the end of the
    // first, tiny walk. A late end of the first must not stop the second.
    for (float pause : {0.05f, 0.1f, 0.15f, 0.2f, 0.25f, 0.3f}) {
        const Vec3 start = hero()->position();
        walkTo(start + Vec3(0, 0, 0.2f));
        pass(pause);
        walkTo(start + Vec3(0, 0, -1.5f));
        pass(0.5f);
        EXPECT_GT(away(hero(), start), 1) << pause;
    }
}

TEST_F(Walking, GoesOnAfterAnAutomaticSkillAndWithANewWeapon) {
    constexpr uint32_t cry = 19202, staff = 902100009;
    const Vec3 goal{0, 0, 18};
    walkTo(goal);
    pass(0.5f);
    SkillLogic::ServerUseSkill(cry, 0, true, 0, false);
    untilState(UnitState::Skill);
    // No new order is given after the skill, so the walk has to resume by itself.
    untilState(UnitState::Move);
    me.looks[practice::eUnitSyncFlagType_MainWeaponTid] = {{staff}};
    expectArrival(goal);
}

TEST_F(Walking, ARefusalIsNamed) {
    const std::tuple<std::function<void()>, Vec3, WalkOrder> cases[] = {
        {[] {}, Vec3(0, 0, 300), WalkOrder::NoWay},
        {[] { hero()->ReadyActive = true; }, Vec3(0, 0, 25), WalkOrder::AwaitsStart},
        {[] { NetData::instance()->IsLodingComplete = false; }, Vec3(0, 0, 25), WalkOrder::StageLoads}};
    for (const auto& [befall, goal, refusal] : cases) {
        befall();
        // Cleared after the condition is set up, so that the count covers the refused order alone.
        sent.clear();
        EXPECT_EQ(walkTo(goal), refusal);
        EXPECT_EQ(countSent<ReqSetMoveTarget>(), 0u);
        EXPECT_EQ(hero()->CurrentState(), UnitState::Idle);
        // Both flags are put back whichever case changed them, so each case meets just its own
        // obstacle.
        hero()->ReadyActive = false;
        NetData::instance()->IsLodingComplete = true;
    }
}

TEST_F(Walking, WhoIsInterruptedIsWhereHeStands) {
    walkTo({0, 0, 20});
    pass(0.5f);
    hero()->ChangeState(UnitState::Idle);  // as a scroll does
    pass(1);
    EXPECT_LT(away(hero(), me.position), 0.3f);
}

TEST_F(Walking, WithFewFramesNobodyIsReportedFarAhead) {
    walkTo({0, 0, 20});
    for (int i = 0; i < 5; ++i) {
        frames(1, 0.2f);
        // Two frames of 0.2 seconds make 0.4, so the two positions may differ by at most two
        // frames' walk.
        EXPECT_LT(away(hero(), me.position), 0.4f * hero()->movement.GetMovementSpeed());
    }
}

TEST_F(Walking, WhoIsPutElsewhereReportsNoOtherPlace) {
    walkTo({1, 0, 27});
    expectArrival({1, 0, 27});
    const std::function<void()> moves[] = {
        [&] {
            me.teleport(meadow, {-16, 0, 10});
        },
        [&] { receive(NotiGetMyServerPos{.Suid = hero()->Suid, .X = -14, .Y = 0, .Z = 10}); }};
    for (const auto& move : moves) {
        move();
        until([] { return hero()->Usable() && NetData::instance()->IsTouchLockTime(); });
        pass(1);
        // The first second may still carry messages from the move itself. After it, two quiet
        // seconds must follow.
        sent.clear();
        pass(2);
        EXPECT_EQ(countSent<ReqNextMovePosition>(), 0u);
    }
}

TEST_F(Walking, TheTurningStickAndCameraGiveOneOrderAFrame) {
    const Vec2 grip{160, 150};
    input().touchDown(1, grip);
    touchDown(1, grip);
    for (int turn = 0; turn < 10; ++turn) {
        input().touchMove(1, grip + Vec2(6 * turn, 60));
        fire(CameraRotationUpdate);
        frames(1);
        // The first frame is dropped, which leaves nine to count. If stick and camera each gave an
        // order, there would be 18, well above the limit.
        if (turn == 0) sent.clear();
    }
    EXPECT_LE(countSent<ReqSetMoveTarget>(), 10u);
    EXPECT_EQ(countSent<ReqSetTargetTest>(), 0u);
}

}  // namespace
}  // namespace halvard
