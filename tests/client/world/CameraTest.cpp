/*
 * Checks the camera that follows the hero, and the effects around it: zoom and rotation by wheel
 * and fingers, walls that push it in, scenery that fades, blur, shaking, screen fades and focus.
 * Most tests change the scene or the input, run a number of frames and then measure the camera's
 * distance, the hero's place in the view or an object's material. The frame counts matter, because
 * some effects have to be there after one frame while others take their time. Two tests need no
 * frames at all and check a plain calculation.
 */
#include "client/assets/ObjectPoolManager.h"
#include "client/spare/world/CameraFadeEvent.h"
#include "client/spare/world/ScreenFocuser.h"
#include "client/world/camera/CameraRenderPineline.h"
#include "client/world/camera/UniversalCameraManager.h"
#include "engine/world/PostEffects.h"
#include "tests/client/world/WorldTest.h"

namespace halvard {
namespace {

struct FieldCamera : WorldTest {
    // Measured to the point the rig follows, which lies about one unit above the hero's feet, and
    // not to the hero's own position.
    float distance() const {
        return glm::distance(camera->object()->position(), rig->GetFollowTargetPosition());
    }

    // Three units behind the character, in the line of sight.
    Ref<SceneObject> obstacle(std::string tag, std::string material = "Bark") {
        auto object = box("obstacle", {0, 4, 4}, {4, 8, 1});
        object->tag = std::move(tag);
        object->add<MeshRenderer>()->setMaterials(
            {new Material(std::move(material), new Shader("HLSL/Nature/Tree Lit", Shader::Program::Lit))});
        return object;
    }
    // Fading exchanges the shader of the object's material, so the name of the first material's
    // shader tells whether it has happened.
    static bool isFaded(const Ref<SceneObject>& object) {
        return object->get<Renderer>()->sharedMaterials()[0]->shader->name() == "HLSL/Transparent";
    }

    FieldCamera() { addBundle("shaders", {{"Transparent.shader", R"({"program": "SeeThrough"})"}}); }
};

TEST_F(FieldCamera, FollowsTheCharacterFromBehind) {
    EXPECT_NEAR(distance(), 9.5f, 0.01f);
    EXPECT_FLOAT_EQ(camera->fieldOfView, 42.5f);
    EXPECT_FLOAT_EQ(camera->farPlane, 136);
    hero->object()->setPosition({20, 0, 0});
    frames(1);
    // The camera trails behind: one frame after a move of 20 units it has covered less than half,
    // and within 60 more it has the hero in the middle again.
    EXPECT_LT(camera->object()->position().x, 10);
    frames(60);
    EXPECT_AT(camera->worldToView({20, 1, 0}), 0.5f, 0.5f, 9.5f);

    // A jump skips the trailing, so a single frame is enough to have him centred at the new place.
    rig->JumpTo({500, 0, 0}, true);
    hero->object()->setPosition({500, 0, 0});
    cameraManager->Follow(hero->object(), false);
    frames(1);
    EXPECT_AT(camera->worldToView({500, 1, 0}), 0.5f, 0.5f, 9.5f);
}

TEST_F(FieldCamera, TheWheelsZoomOutlastsARestartUnlessItIsZero) {
    auto turnWheel = [&](int notches) {
        for (int i = 0; i < std::abs(notches); ++i) {
            input().mouseWheel(notches > 0 ? 1 : -1);
            frames(1);
        }
    };
    turnWheel(-5);
    EXPECT_EQ(rig->Tilt, 48);
    startCamera();
    EXPECT_NEAR(cameraManager->ZoomOutPer, 0.8f, 0.001f);
    // Zooms in as far as it goes, to tilt 18 and distance 5. The stored zoom is then zero, which a
    // restart treats as none and replaces with 0.5.
    turnWheel(20);
    EXPECT_EQ(rig->Tilt, 18);
    EXPECT_EQ(rig->Distance, 5);
    startCamera();
    EXPECT_EQ(cameraManager->ZoomOutPer, 0.5f);
    // While the camera is switched off, the wheel must not change the zoom.
    camera->setEnabled(false);  // behind a page
    turnWheel(-5);
    EXPECT_EQ(cameraManager->ZoomOutPer, 0.5f);
}

TEST_F(FieldCamera, OneFingerTurnsAndTwoZoom) {
    down(1, {600, 300});
    frames(1);
    cameraManager->MultiTouchUpdateActive({1000, 0});
    // A drag of 1000 to the side turns the rig by 256 degrees, 0.256 for each unit.
    EXPECT_FLOAT_EQ(rig->Rotation, -180 + 256);

    down(2, {500, 300});
    auto pinchTo = [&](float x) {
        move(2, {x, 300});
        frames(1);
        const float before = cameraManager->ZoomOutPer;
        cameraManager->MultiTouchUpdateActive({5, 0});
        return cameraManager->ZoomOutPer - before;
    };
    // Only sets the starting gap of 100 between the fingers. Widening it to 150 then zooms in by
    // 0.12, and closing it to 125 zooms out by 0.06.
    pinchTo(500);
    EXPECT_NEAR(pinchTo(450), -0.12f, 0.01f);
    EXPECT_NEAR(pinchTo(475), 0.06f, 0.01f);
    // The sideways movement passed along with each pinch must not turn the camera while two
    // fingers are down.
    EXPECT_FLOAT_EQ(rig->Rotation, -180 + 256);

    for (int finger : {1, 2}) up(finger, {});
    frames(2);
    down(1, {100, 300});
    down(2, {900, 300});
    frames(1);
    // The new pinch starts from its own gap of 800. Measured against the 125 left from the last
    // one, this slight closing would look like a wide spread and zoom in sharply.
    EXPECT_NEAR(pinchTo(890), 0.012f, 0.001f);
}

TEST_F(FieldCamera, AWallPullsItIn) {
    auto wall = obstacle("Navi_CameraIn");
    frames(1);
    EXPECT_NEAR(distance(), 3.48f, 0.05f);
    // The wall comes 2.5 units nearer, but the distance shrinks by only about 1.5, so the camera
    // does not follow it all the way in.
    wall->setPosition({0, 4, 1.5f});
    frames(1);
    EXPECT_NEAR(distance(), 1.95f, 0.01f);
    wall->setActive(false);
    // Pulling in takes one frame, while the way back out is given many.
    frames(150);
    EXPECT_NEAR(distance(), 9.5f, 0.01f);
}

TEST_F(FieldCamera, OnlySceneryInTheWayFades) {
    // The tag decides whether an object may fade, but the material can forbid it: the last case
    // has a fitting tag and still stays solid.
    const struct {
        const char *tag, *material;
        bool fades;
    } cases[] = {{"Tree", "Bark", true},
                 {"Deco_Props", "Bark", true},
                 {"Navi_Transparent", "Bark", true},
                 {"Bush", "Bark", false},
                 {"Tree", "My-Default", false}};
    for (const auto& [tag, material, fades] : cases) {
        auto prop = obstacle(tag, material);
        frames(20);
        EXPECT_EQ(isFaded(prop), fades) << tag << " " << material;
        destroyNow(prop);
    }
}

TEST_F(FieldCamera, WhatHidesAnyPartOfTheCharacterFadesAtOnce) {
    const struct {
        const char* name;
        float height;
        bool fades;
    } cases[] = {{"fence", 0.8f, true}, {"beam", 3, true}, {"roof above the view", 9, false}};
    for (const auto& [name, height, fades] : cases) {
        const auto beam = obstacle("Deco_Props");
        beam->setLocalScale({4, 0.2f, 0.2f});
        beam->setPosition({0, height, 1.5f});
        // One frame has to be enough here, for something low in front of the legs as well as for
        // something above the head.
        frames(1);
        EXPECT_EQ(isFaded(beam), fades) << name;
        destroyNow(beam);
    }
}

TEST_F(FieldCamera, FadedSceneryComesBack) {
    addBundle("props", {{"Tree.template", R"({"name": "Tree"})"}});
    auto pooled = ObjectPoolManager::Instance().Allocate("props", "Tree");
    auto tree = obstacle("Tree");
    // The tree hangs below a pooled object, so that giving the parent back to the pool has to
    // restore the tree as well.
    tree->setParent(pooled);
    // Freeing the pooled parent has to come last, since the other endings need the tree to be in
    // the way again for the next round.
    const std::function<void()> endings[] = {[&] {
                                                 rig->Rotation += 180;
                                                 frames(40);
                                                 rig->Rotation -= 180;
                                             },
                                             [&] { cameraManager->ClearOldData(); },
                                             [&] { ObjectPoolManager::Instance().Free(pooled); }};
    for (const auto& end : endings) {
        frames(40);
        ASSERT_TRUE(isFaded(tree));
        end();
        EXPECT_FALSE(isFaded(tree));
    }
}

TEST_F(FieldCamera, BlursOnlyCloseToAnIdleCharacter) {
    camera->object()->add<PostProcessLayer>();
    const DepthOfField& blur = camera->object()->add<PostProcessVolume>()->depthOfField;
    // Starting the effect does not blur anything yet: after 20 frames it is still off. It comes on
    // in the frames after the CheatkeyCode call, and stopping it works at once, without another
    // frame.
    cameraManager->IsDofSchedulerActivated = true;
    cameraManager->StartDofEffect();
    frames(20);
    EXPECT_FALSE(blur.active);
    cameraManager->CheatkeyCode(0);
    frames(100);
    EXPECT_TRUE(blur.active);
    cameraManager->StopDofEffect();
    EXPECT_FALSE(blur.active);
}

// A result of 0 means that the picture keeps its full size. The widest screen is reduced to 480 or
// 1080 rows depending on quality and not at all at 7. The 2048 by 1536 screen has more rows but is
// not wide, so it is left alone even at quality 0.
TEST(ReducedPicture, IsForLargeWideScreens) {
    const struct {
        int width, height, quality, rows;
    } cases[] = {{2960, 1440, 0, 480},
                 {2960, 1440, 3, 1080},
                 {2960, 1440, 7, 0},
                 {2340, 1080, 0, 0},
                 {2048, 1536, 0, 0}};
    for (const auto& [width, height, quality, rows] : cases)
        EXPECT_EQ(CameraRenderPineline::reducedHeight(width, height, quality), rows)
            << width << " " << quality;
}

TEST_F(FieldCamera, CutsGoByOwnerAndLevel) {
    using enum CameraType;
    auto& registry = UniversalCameraManager::Instance();
    const Ref<SceneObject> first = hero->object(), second = SceneObject::create("second");
    EXPECT_FALSE(registry.ChangeCamera(DIRECTING_01, "Shot", PriorityLevel::LOW, first));
    registry.RegisterOwner(first);
    registry.RegisterOwner(second);
    second->setPosition({0, 0, 100});
    EXPECT_TRUE(registry.IsOwner(first));
    // Both are registered, but only the first one holds the camera.
    EXPECT_FALSE(registry.IsOwner(second));

    EXPECT_TRUE(registry.ChangeCamera(DIRECTING_01, "Shot", PriorityLevel::LOW, first));
    EXPECT_EQ(cameras(), std::vector{registry.GetCamera(DIRECTING_01)});
    EXPECT_AT(registry.ActiveCamera()->worldToView({0, 1, 0}), 0.5f, 0.5f, 9.5f);
    // The second object is refused at a level below the running shot, while the owner itself may
    // later go down to the lowest level to return to the main camera.
    EXPECT_FALSE(registry.ChangeCamera(MAIN, "Shot", PriorityLevel::LOWER, second));
    expectLog("FAR_VIEW is not supported yet.");
    EXPECT_FALSE(registry.ChangeCamera(FAR_VIEW, "Shot", PriorityLevel::HIGHEST, first));
    EXPECT_TRUE(registry.ChangeCamera(MAIN, "Shot", PriorityLevel::LOWEST, first));
    EXPECT_EQ(cameras(), std::vector{camera});
}

TEST_F(FieldCamera, AShakingClipDiesAway) {
    const auto keys = UniversalCameraManager::CreateShakingClip(0.1f, 0.5f).tracks.at(2).curve.keys;
    // With the last key at 0.48, 25 keys lie 0.02 apart. The final value is exactly 0, so the
    // camera comes to rest where it was.
    ASSERT_EQ(keys.size(), 25u);
    EXPECT_LE(std::abs(keys[23].value), 0.2f);
    EXPECT_FLOAT_EQ(keys[24].time, 0.48f);
    EXPECT_EQ(keys[24].value, 0);
}

TEST_F(FieldCamera, FadesTellTheirEndUnlessStopped) {
    auto fade = SceneObject::create("fade")->add<CameraFadeEvent>();
    fade->coverMeshRender = obstacle("")->get<MeshRenderer>();
    auto opacity = [&] { return fade->coverMeshRender->material()->get<Color>("_BaseColor").a; };
    int ends = 0;
    // Replaced by another fade before it ends, so its callback must not run. It would add 10,
    // which makes it easy to tell from the others.
    fade->SetFadeOut([&] { ends += 10; });
    frames(30);
    fade->SetFadeOut([&] { ++ends; });
    frames(45);
    EXPECT_EQ(opacity(), 1);
    fade->SetFadeIn([&] { ++ends; });
    frames(26);
    // Stopped about halfway: the opacity has to stay there through the next 45 frames, and the
    // callback must not run. That leaves one end in all, from the second fade-out.
    fade->StopFade();
    frames(45);
    EXPECT_NEAR(opacity(), 0.5f, 0.1f);
    EXPECT_EQ(ends, 1);
}

TEST_F(FieldCamera, TheFocusComesAndGoesInHalfASecond) {
    auto focuser = camera->object()->add<ScreenFocuser>();
    std::vector<ScreenFocuserStatus> told;
    ScreenFocuser::ScreenFocusSettings settings;
    settings.callback = [&](const Ref<SceneObject>&, ScreenFocuserStatus status) { told.push_back(status); };
    focuser->SetSettings(settings);
    focuser->PlayFocusIn();
    // 24 frames are just too few for the focus to arrive, and 26 are enough for it to go. Each
    // direction reports once, at its end, and afterwards the component switches itself off.
    frames(24);
    EXPECT_TRUE(told.empty());
    frames(20);
    focuser->PlayFocusOut();
    frames(26);
    EXPECT_EQ(told, (std::vector{ScreenFocuserStatus::FOCUSED, ScreenFocuserStatus::NONE}));
    EXPECT_FALSE(focuser->enabled());
}

}  // namespace
}  // namespace halvard
