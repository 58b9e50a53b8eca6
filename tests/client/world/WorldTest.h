/*
 * Sets up a hero and a working camera, and offers helpers for colliders, in-memory bundles and
 * fingers. The constructor makes the hero first and then calls startCamera(), which needs him as
 * its target. Derived fixtures can rely on both when their own members are built.
 */
#pragma once

// A fixture with the field's camera behind a main character at the origin.

#include <glm/geometric.hpp>

#include "client/assets/UniversalAssetManager.h"
#include "client/services/LoopUpdater.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/camera/FollowRig.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/content/Assets.h"
#include "engine/data/Bundle.h"
#include "engine/input/Input.h"
#include "engine/services/Preferences.h"
#include "engine/ui/Touch.h"
#include "engine/world/Collider.h"
#include "tests/client/PackagedFiles.h"
#include "tests/support/EngineTest.h"

namespace halvard {

struct WorldTest : EngineTest {
    Ref<CameraManager> cameraManager;
    Ref<FollowRig> rig;
    Ref<Camera> camera;
    Ref<Unit> hero;

    WorldTest() {
        // Settings kept by an earlier test would change this one, so they are cleared before
        // anything can read them, and again at the end for the next test.
        preferences().clear();
        usePackagedFiles();
        LoopUpdater::Initialize();
        hero = CharacterMgr::instance()->MainPlayer = SceneObject::create("hero")->add<Unit>();
        startCamera();
    }
    ~WorldTest() override { preferences().clear(); }

    // It looks towards -z.
    void startCamera() {
        // Makes the function fit to be called again: the old camera goes at once, so that two main
        // cameras never stand side by side.
        if (cameraManager) destroyNow(cameraManager->object());
        auto holder = SceneObject::create("CameraManager");
        camera = SceneObject::create("Camera", SceneObject::create("TransformProxy", holder))->add<Camera>();
        camera->main = true;
        rig = holder->add<FollowRig>();
        cameraManager = holder->add<CameraManager>();
        cameraManager->SetCameraMode();
        cameraManager->Follow(hero->object(), false);
        frames(1);
        // Brings the rig straight to the hero. The frames before and after let the components take
        // up their target, so a test begins with a settled view.
        rig->JumpTo(hero->object()->position(), true);
        cameraManager->Follow(hero->object(), false);
        frames(1);
    }

    static Ref<SceneObject> box(std::string name, Vec3 center, Vec3 size) {
        auto object = SceneObject::create(std::move(name));
        object->setPosition(center);
        object->add<BoxCollider>()->setSize(size);
        return object;
    }

    // Packs the files and reads them back in memory, so a test can serve assets by bundle name
    // without putting anything on disk.
    static void addBundle(const std::string& name, const std::map<std::string, std::string>& files) {
        UniversalAssetManager::Instance().InitializeHandler(
            new AssetBundle(name, Bundle::fromBytes(Bundle::pack(files), name)));
    }

    // Fingers, as the window reports them.
    static void down(int finger, Vec2 screen) {
        // Each finger helper feeds both the polled input state and the touch events. With one of
        // them missing, code that reads the other would not see the finger.
        input().touchDown(finger, screen);
        touchDown(finger, screen);
    }
    static void move(int finger, Vec2 screen) {
        input().touchMove(finger, screen);
        touchMove(finger, screen);
    }
    static void up(int finger, Vec2 screen) {
        input().touchUp(finger);
        touchUp(finger, screen);
    }
};

// Allows 0.05 units of distance in all, not on each axis. A macro keeps the caller's line in the
// failure message, and it needs halvard's Vec3 in scope where it is used.
#define EXPECT_AT(point, x, y, z) EXPECT_LT(glm::distance(Vec3(point), Vec3(x, y, z)), 0.05f)

}  // namespace halvard
