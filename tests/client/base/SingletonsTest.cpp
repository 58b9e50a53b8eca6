/*
 * Checks how long managers and their delayed calls live: across scene changes, after destruction
 * and once the engine quits. The fixture installs a scene source that accepts any name, and
 * changeScene() runs a frame after loadScene so that the change has taken place when it returns.
 */
#include "client/base/Singletons.h"

#include "client/base/TempCoroutine.h"
#include "client/spare/scenes/SceneComponents.h"
#include "tests/support/EngineTest.h"

namespace halvard {

struct TestMgr : Immortal<TestMgr> {
    int inits = 0;

protected:
    void Init() override {
        Immortal::Init();
        ++inits;
    }
};

namespace {

struct Managers : EngineTest {
    Managers() {
        engine.sceneSource = [](const std::string&, Ref<SceneObject>) { return true; };
    }
    void changeScene() {
        engine.loadScene("Next");
        engine.frame(0.02f);
    }
};

TEST_F(Managers, MadeOnceFoundAgainAndRenewed) {
    auto made = TestMgr::instance();
    EXPECT_EQ(made->object()->name(), "TestMgr");
    EXPECT_EQ(TestMgr::instance(), made);
    EXPECT_EQ(made->inits, 1);
    changeScene();
    EXPECT_EQ(TestMgr::instance(), made);

    // The second manager stays alive but is handed out only after the first is destroyed.
    auto second = SceneObject::create("second")->add<TestMgr>();
    EXPECT_EQ(TestMgr::instance(), made);
    destroyNow(made->object());
    EXPECT_EQ(TestMgr::instance(), second);
    destroyNow(second->object());
    // With both gone, instance() makes a new one; after quit() it no longer does.
    EXPECT_TRUE(TestMgr::instance());

    engine.quit();
    destroyNow(TestMgr::instance()->object());
    EXPECT_FALSE(TestMgr::instance());
}

TEST_F(Managers, LazyOneIsInitialisedOnce) {
    struct Pool : LazySingleton<Pool> {
        int inits = 0;
        void Initialize() { ++inits; }
    };
    Pool::Instance();
    EXPECT_EQ(Pool::Instance().inits, 1);
}

TEST_F(Managers, OfObjectsWithOneNameTheFirstSurvives) {
    auto first = SceneObject::create("Bgm");
    first->add<Immortal<>>();
    auto second = SceneObject::create("Bgm");
    second->add<Immortal<>>();
    // Adding Immortal destroyed the whole object, so its Ref tests false at once, without a frame
    // in between.
    EXPECT_FALSE(second);
    changeScene();
    EXPECT_EQ(first->name(), "Bgm");
    EXPECT_TRUE(first);
}

TEST_F(Managers, DelayedCallsEndWithTheirScene) {
    int calls = 0;
    TempCoroutine::instance()->NextFrame([&] { calls += 1; });
    engine.frame(0.02f);
    // The first frame after the request does not run the callback yet; the second does.
    EXPECT_EQ(calls, 0);
    engine.frame(0.02f);
    EXPECT_EQ(calls, 1);
    TempCoroutine::instance()->FrameDelay(1, [&] { calls += 10; });
    changeScene();
    TempCoroutine::instance()->FrameDelay(1, [&] { calls += 100; });
    frames(3, 1);
    // The 10 was lost with its scene and the 100, asked for after the change, arrived: 1 + 100.
    EXPECT_EQ(calls, 101);
}

}  // namespace
}  // namespace halvard
