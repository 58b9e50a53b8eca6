/*
 * Runs the updater with frames of chosen lengths and checks the render interval it sets, the
 * events it passes to server sessions and when destroyed objects are freed. The fixture switches
 * frame skipping on before it initializes the updater. The tests then steer it through that static
 * switch, touches and the loading flag.
 */
#include "client/services/LoopUpdater.h"

#include "client/net/session/OrvexMono.h"
#include "engine/ui/Touch.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

struct Loop : EngineTest {
    Loop() {
        LoopUpdater::enableFrameInterval = true;
        LoopUpdater::Initialize();
    }
    // The switch is static and would stay on for the tests that follow.
    ~Loop() { LoopUpdater::enableFrameInterval = false; }

    int intervalAfter(float seconds) {
        engine.frame(seconds);
        return engine.renderInterval;
    }
};

TEST_F(Loop, DrawsEverySecondFrameOnlyWhenFastAndUntouched) {
    EXPECT_EQ(intervalAfter(0.01f), 2);
    touchDown(1, {5, 5});
    EXPECT_EQ(intervalAfter(0.01f), 1);
    touchUp(1, {5, 5});
    EXPECT_EQ(intervalAfter(0.01f), 2);
    LoopUpdater::enableFrameInterval = false;
    EXPECT_EQ(intervalAfter(0.01f), 1);
}

TEST_F(Loop, SlowDeviceIsTriedNowAndThen) {
    int tries = 0;
    // Counts the frames that leave the interval at 2; a device this slow may try it three times in
    // this span.
    for (int frame = 0; frame < 155; ++frame) tries += intervalAfter(0.03f) == 2;  // 4.65 s
    EXPECT_EQ(tries, 3);
}

TEST_F(Loop, DrivesTheServerSessions) {
    struct Listener : OrvexMono::Listener {
        std::string heard;
        void OnUpdate(float) override { heard += "update "; }
        void OnPause(bool paused) override { heard += paused ? "pause " : "resume "; }
        void OnQuit() override { heard += "quit"; }
    };
    auto listener = std::make_shared<Listener>();
    OrvexMono::add(listener);
    frames(1);
    engine.setPaused(true);
    engine.setPaused(false);
    engine.quit();
    OrvexMono::remove(listener.get());
    EXPECT_EQ(listener->heard, "update pause resume quit");
}

TEST_F(Loop, FreesMemoryExceptWhileASceneLoads) {
    auto object = SceneObject::create("object");
    destroyNow(object);
    engine.frame(61);
    LoopUpdater::Instance->IsSceneLoading = true;
    frames(500);
    EXPECT_FALSE(object.gone());
    LoopUpdater::Instance->IsSceneLoading = false;
    frames(500);
    EXPECT_TRUE(object.gone());
}

}  // namespace
}  // namespace halvard
