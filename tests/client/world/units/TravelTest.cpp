/*
 * Checks the teleport of the main character over time: when the controls go and return, when the
 * server is asked, and when its answer makes the hero usable again.
 */
#include "client/assets/ResourceMgr.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/login.h"
#include "client/world/input/JoyStickPanel.h"
#include "tests/client/world/units/UnitsTest.h"

namespace halvard {
namespace {

struct UnitTeleports : UnitsTest {
    const Ref<SceneObject> stick = ResourceMgr::AllocateUI<JoyStickPanel>()->object();

    UnitTeleports() { stick->setLocalPosition({1, 2, 0}); }
    bool hasControls() const {
        return stick->localPosition() == Vec3(1, 2, 0) && NetData::instance()->IsTouchLockTime();
    }
};

TEST_F(UnitTeleports, PlayGoesOnWhenTheServerHasAnswered) {
    hero->teleport.TeleportReady(0, {-10, 0, 8});
    pass(2.6f);
    EXPECT_FALSE(hasControls());
    // At 2.6 seconds nothing has been sent yet; by 4.1 seconds the controls are back, but the hero
    // waits for the answer.
    EXPECT_FALSE(lastSent<ReqLoadingComplete>());
    pass(1.5f);
    EXPECT_TRUE(hasControls());
    EXPECT_LT(glm::distance(hero->body.Model()->position(), Vec3(-10, 0, 8)), 0.2f);
    EXPECT_FALSE(hero->Usable());
    receive(ResLoadingComplete());
    EXPECT_TRUE(hero->Usable());
}

TEST_F(UnitTeleports, ANewOneReplacesTheRunningOne) {
    hero->teleport.TeleportReady(0, {-10, 0, 8});
    pass(2);
    hero->teleport.TeleportReady(0, {12, 0, 12});
    // Counted from the second call. A first teleport that still ran would send a request of its
    // own, making two.
    pass(4.2f);
    EXPECT_TRUE(hasControls());
    EXPECT_EQ(allSent<ReqLoadingComplete>().size(), 1u);
    EXPECT_NEAR(hero->position().x, 12, 0.01f);
}

TEST_F(UnitTeleports, LeavingTheStageGivesTheControlsBack) {
    hero->teleport.TeleportReady(0, {-10, 0, 8});
    pass(2);
    units->ClearAll();
    EXPECT_TRUE(hasControls());
    // Together five seconds, longer than a whole teleport takes, so a request that was merely late
    // would show.
    pass(3);
    EXPECT_FALSE(lastSent<ReqLoadingComplete>());
}

}  // namespace
}  // namespace halvard
