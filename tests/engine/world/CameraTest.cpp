/*
 * Checks what a camera computes and when it acts: projection between world and screen, the
 * frustum, the choice of the main camera, the notices around drawing, shaking, and culling groups
 * that report spheres coming into and out of view. Cameras come from one helper with a field of
 * view of 90 degrees, at which half the visible height equals the depth, so the expected numbers
 * can be worked out by hand. The culling tests collect notices as text over single frames, because
 * changes are told during a frame, while visibility can be asked for at once.
 */
#include "engine/world/Camera.h"

#include <glm/geometric.hpp>

#include "engine/content/Texture.h"
#include "engine/world/CullingGroup.h"
#include "tests/support/EngineTest.h"

namespace halvard {
namespace {

struct Cameras : EngineTest {
    Ref<Camera> add(Vec3 position = Vec3(0), Vec3 euler = Vec3(0)) {
        auto object = SceneObject::create("camera");
        object->setPosition(position);
        object->setEuler(euler);
        auto camera = object->add<Camera>();
        camera->main = true;
        camera->fieldOfView = 90;
        return camera;
    }
};

void expectNear(Vec3 a, Vec3 b) {
    EXPECT_LT(glm::distance(a, b), 0.01f) << a.x << " " << a.y << " " << a.z;
}

TEST_F(Cameras, PointsGoToTheScreenAndBack) {
    engine.screenWidth = engine.screenHeight = 100;
    auto camera = add({10, 5, 0}, {0, 90, 0});  // looks to the right
    // The third screen value is the depth along the view, negative behind the camera. At depth 10
    // the picture reaches 10 up and 10 to the side, so a point 10 higher lands on the upper edge
    // at 100.
    struct Case {
        Vec3 world, screen;
    };
    for (const Case& c : {
             Case{{20, 5, 0}, {50, 50, 10}},
             Case{{20, 15, 0}, {50, 100, 10}},
             Case{{20, 5, -10}, {100, 50, 10}},  // its right is backwards
             Case{{0, 5, 0}, {50, 50, -10}},
         }) {
        expectNear(camera->worldToScreen(c.world), c.screen);
        // A ray starts at the near plane and runs forward, so it cannot lead back to a point
        // behind the camera.
        if (c.screen.z < 0) continue;
        Ray ray = camera->screenRay(c.screen);
        expectNear(ray.at(glm::distance(ray.origin(), c.world)), c.world);
        EXPECT_FLOAT_EQ(glm::length(ray.direction()), 1);
        EXPECT_NEAR(camera->worldToScreen(ray.origin()).z, camera->nearPlane, 1e-3f);
    }

    camera->viewport = {{0.5f, 0}, {1, 1}};
    // The right half covers 50 to 100, with its middle at 75. With a target, the target's size
    // counts instead of the screen's: 1024 to 2048 has its middle at 1536.
    expectNear(camera->worldToScreen({20, 5, 0}), {75, 50, 10});
    camera->target = new RenderTexture("preview", 2048, 1024);
    expectNear(camera->worldToScreen({20, 5, 0}), {1536, 512, 10});

    camera->target = nullptr;
    camera->viewport = {{0, 0}, {1, 1}};
    camera->orthographic = true;
    camera->orthographicSize = 10;
    // The orthographic size is half the visible height. The point is 5 above the camera, half of
    // 10, and so lands at 50 + 25 = 75.
    expectNear(camera->worldToScreen({20, 10, 0}), {50, 75, 10});
    // The ray starts at the near plane, so x is 10 + 0.3 + 20 = 30.3.
    expectNear(camera->screenRay({50, 75}).at(20), {30.3f, 10, 0});

    camera->viewport = {{0.126f, 0}, {0.874f, 1}};  // whole pixels, the nearest
    // Each edge is rounded by itself: 12.6 becomes 13 and 87.4 becomes 87. Rounding the width of
    // 74.8 to 75 and adding it would end at 88.
    EXPECT_EQ(camera->pixels().min.x, 13);
    EXPECT_EQ(camera->pixels().max.x, 87);
}

TEST_F(Cameras, FrustumLeavesOutOnlyWhatLiesWhollyBehindAPlane) {
    auto camera = add();
    camera->fixedAspect = 1;
    struct Case {
        Vec3 center;
        bool box, sphere;  // both 2 wide
    };
    // The side planes lie where x equals z. The box at 11.9 has a corner at x 10.9 and z 11, just
    // inside, while the centre of the sphere is 1.9 / 1.41 = 1.34 from the plane, more than its
    // radius of 1. The cases near 0 and 1000 do the same for the near and far planes.
    for (const Case& c : {
             Case{{0, 0, 10}, true, true},
             Case{{10.9f, 0, 10}, true, true},
             Case{{11.9f, 0, 10}, true, false},  // a corner of the box reaches in
             Case{{13, 0, 10}, false, false},
             Case{{0, 0, -0.5f}, true, true},
             Case{{0, 0, -2}, false, false},
             Case{{0, 0, 1000.5f}, true, true},
             Case{{0, 0, 1002}, false, false},
             Case{{99999, 99999, 99999}, false, false},
         }) {
        SCOPED_TRACE(testing::Message() << c.center.x << " " << c.center.z);
        EXPECT_EQ(camera->frustum().sees(Box::around(c.center, Vec3(2))), c.box);
        EXPECT_EQ(camera->frustum().sees(c.center, 1), c.sphere);
    }
}

TEST_F(Cameras, TheMainOneIsTheFirstThatRuns) {
    EXPECT_FALSE(mainCamera());
    auto first = add(), second = add();
    auto preview = add();
    preview->main = false;
    preview->order = -1;
    first->setEnabled(false);
    // The preview has the lowest order and still runs, but it is not marked as main and is passed
    // over.
    EXPECT_EQ(mainCamera(), second);
    first->setEnabled(true);
    // Switching a camera off and on does not cost it its place before the second one.
    EXPECT_EQ(mainCamera(), first);
    EXPECT_EQ(cameras(), (std::vector{preview, first, second}));
    first->object()->setActive(false);
    second->object()->setActive(false);
    EXPECT_FALSE(mainCamera());
}

// Records the order of the calls. The last one adds no space, so the text can be compared as a
// whole.
struct Watcher : Component, CameraWatcher {
    std::string calls;
    void beforeCull() override { calls += "cull "; }
    void beforeRender() override { calls += "render "; }
    void afterRender() override { calls += "done"; }
};

TEST_F(Cameras, WatchersFrameTheDrawing) {
    auto watcher = add()->object()->add<Watcher>();
    drawCameras([&](Camera&) { watcher->calls += "draw "; });
    EXPECT_EQ(watcher->calls, "cull render draw done");
}

TEST_F(Cameras, ShakesMoveOnlyTheView) {
    auto camera = add();
    auto shake = camera->object()->add<CameraShake>();
    shake->shake();
    // Taken after the shake has begun but before a frame has passed: the view moves only with the
    // next frame.
    const Vec3 still = camera->worldToView({0, 0, 5});
    engine.frame(0.02f);
    EXPECT_NE(camera->worldToView({0, 0, 5}), still);
    EXPECT_EQ(camera->object()->position(), Vec3(0));
    frames(20);
    EXPECT_FALSE(shake->shaking());
    // Compared exactly, since a finished shake must leave no remainder in the view.
    EXPECT_EQ(camera->worldToView({0, 0, 5}), still);
}

struct Culling : Cameras {
    std::string notices;
    std::unique_ptr<CullingGroup> group = std::make_unique<CullingGroup>();
    Ref<Camera> camera = add();

    Culling() {
        group->camera = camera;
        group->setSpheres({{{0, 0, 10}, 1}, {{0, 0, -10}, 1}});
        group->onChange = [this](size_t sphere, bool visible) {
            notices += std::to_string(sphere) + (visible ? "+ " : "- ");
        };
    }
    std::string frame() {
        notices.clear();
        engine.frame(0.02f);
        return notices;
    }
    // The camera stands at the origin, so half a turn around it keeps its place and swaps which of
    // the two spheres is in view.
    void turn() { camera->object()->rotateAround(Vec3(0), {0, 1, 0}, 180); }
};

TEST_F(Culling, TellsChangesAndEverythingAfterEnabling) {
    EXPECT_TRUE(group->isVisible(0));
    EXPECT_FALSE(group->isVisible(1));
    EXPECT_EQ(frame(), "0+ 1- ");
    EXPECT_EQ(frame(), "");
    group->setSpheres({{{1, 0, 10}, 1}, {{1, 0, -10}, 1}});
    // The spheres have moved but their visibility has not changed, so there is nothing to tell.
    EXPECT_EQ(frame(), "");
    turn();
    EXPECT_FALSE(group->isVisible(0));
    EXPECT_EQ(frame(), "0- 1+ ");

    group->setEnabled(false);
    turn();
    EXPECT_EQ(frame(), "");
    turn();
    group->setEnabled(true);
    // Two half turns cancel out, so these are the states told last. Enabling tells them again all
    // the same.
    EXPECT_EQ(frame(), "0- 1+ ");
}

TEST_F(Culling, KeepsTheLastStatesWhileTheCameraIsOff) {
    frame();
    camera->setEnabled(false);
    turn();
    EXPECT_TRUE(group->isVisible(0));
    EXPECT_EQ(frame(), "");
    // The group is already enabled, yet this makes it tell everything again, with the states from
    // before the camera went off.
    group->setEnabled(true);
    EXPECT_EQ(frame(), "0+ 1- ");
    camera->setEnabled(true);
    EXPECT_EQ(frame(), "0- 1+ ");
}

TEST_F(Culling, NoticesMayBeginTheGroupAnewOrEndIt) {
    int calls = 0;
    group->onChange = [&](size_t, bool) {
        ++calls;
        for (bool on : {false, true}) group->setEnabled(on);
    };
    engine.frame(0.02f);
    // There are two spheres but one call: restarting the group inside a notice drops the rest of
    // that round, and the new round waits for the next frame.
    EXPECT_EQ(calls, 1);
    group->onChange = [&](size_t, bool) {
        ++calls;
        group.reset();
    };
    engine.frame(0.02f);
    engine.frame(0.02f);
    // The new round brings one more call, which destroys the group. Neither the second sphere nor
    // the next frame may call again.
    EXPECT_EQ(calls, 2);
}

}  // namespace
}  // namespace halvard
