#include "client/game/store/NetData.h"
#include "client/net/protocol/units.h"
#include "client/spare/world/CameraMouseZoom.h"
#include "client/world/input/InGameInputMgr.h"
#include "client/world/input/JoyStickPanel.h"
#include "client/world/input/ToolCameras.h"
#include "engine/platform/Files.h"
#include "engine/ui/UiRoot.h"
#include "engine/world/NavBaker.h"
#include "engine/world/Navigation.h"
#include "tests/client/world/WorldTest.h"

namespace halvard {
namespace {

// While the character fights by itself, the place that it is sent to becomes the middle of its hunt.
struct Taps : WorldTest {
    Ref<NetData> netData = NetData::instance();

    Taps() {
        addBundle("effect_prefabs", {{"Effect_Ground_Tourch.template", "{}"}});
        box("Ground_Mesh", {0, -0.5f, 0}, {100, 1, 100});
        SceneObject::create("input")->add<InGameInputMgr>();
        hero->InitDone = hero->isActive = true;
        netData->SetAutoGameMode(true);
        frames(1);
    }

    Ref<Unit> unit(eUnitType type, Vec3 position, uint32_t team) {
        auto made = box("unit", position, Vec3(2))->add<Unit>();
        made->object()->layer = layerNamed("Unit");
        made->UnitType = type;
        made->InitDone = made->isActive = true;
        made->Suid = made->TeamID = team;
        return made;
    }
    // Whether the character was sent to the ground there.
    bool tap(Vec3 point) {
        netData->SetAutoStartCenterPos(Vec3(99));
        down(1, camera->worldToScreen(point));
        const Vec3 goal = netData->AutoStartCenterPos();
        up(1, Vec2(5));
        EXPECT_EQ(netData->AutoStartCenterPos(), goal) << "lifting the finger has acted";
        return glm::distance(goal, point) < 0.05f;
    }
};

TEST_F(Taps, TheNearestGroundCountsAtAnySizeOfTheScreen) {
    box("NAV below", {0, -5, 0}, {100, 1, 100});
    box("bush", {2, 0, -3}, Vec3(1));
    EXPECT_TRUE(tap({2, 0, -3}));
    engine.screenWidth = 2400;
    engine.screenHeight = 1080;
    EXPECT_TRUE(tap({-4, 0, -6}));
}

TEST_F(Taps, AnNpcWinsOverAMonsterAndThatOverTheGround) {
    const Vec3 point(0, 0, -9);
    unit(eUnitType::Player, point, hero->TeamID);
    EXPECT_TRUE(tap(point));
    unit(eUnitType::Enemy, {0, 1, -6}, 2);
    EXPECT_FALSE(tap(point));
    EXPECT_EQ(hero->FunctionNPCTargetSuid, 0u);
    const auto npc = unit(eUnitType::Npc, point, 3);
    EXPECT_FALSE(tap(point));
    EXPECT_EQ(hero->FunctionNPCTargetSuid, npc->Suid);
}

TEST_F(Taps, NothingHappensWhileTheCharacterMustWait) {
    hero->ReadyActive = true;
    EXPECT_FALSE(tap({2, 0, -3}));
    hero->ReadyActive = false;
    netData->SetTouchLockTime(true);
    EXPECT_FALSE(tap({2, 0, -3}));
}

struct Joystick : WorldTest {
    const Vec2 grip{140, 150};
    Ref<JoyStickPanel> stick;

    // A thin wall stands two units to the right of the character, as the camera sees it.
    Joystick() {
        auto ground = box("ground", {0, -0.5f, 0}, {16, 1, 16});
        box("wall", {-2, 1, 0}, {0.4f, 2, 4})->setParent(ground);
        ground->add<NavSurface>()->mesh = new NavMesh("ground", bakeNavMesh(*ground));
        hero->movement.enableAgent(true);
        const auto original =
            readObject(readFile("content/bundles/ui_prefabs.bundle/JoyStickPanel.template").value(), "stick",
                       templateRoot(), nullptr);
        stick = clone(original, UiRoot::create()->camera()->object())->get<JoyStickPanel>();
        stick->MainPlayer = hero;
        frames(1);
        down(1, grip);
    }
    void steer(Vec2 by) {
        move(1, grip + by);
        frames(1);
    }
};

TEST_F(Joystick, SteersAsTheCameraLooks) {
    steer({4, -5});
    EXPECT_TRUE(hero->movement.movePath().empty());
    steer({0, 400});
    EXPECT_AT(stick->StickObject->localPosition(), 0, 75, 0);
    EXPECT_AT(hero->movement.TargetPos, 0, 0, -4);
    steer({-50, 0});
    EXPECT_AT(hero->movement.TargetPos, 4, 0, 0);

    hero->object()->setPosition({2.5f, 0, 0});
    frames(1);
    EXPECT_AT(hero->movement.TargetPos, 4, 0, 0);
    hero->object()->setPosition({3, 0, 0});
    frames(6);
    EXPECT_AT(hero->movement.TargetPos, 4.5f, 0, 0);
}

TEST_F(Joystick, LeadsRoundNoCorners) {
    steer({0, 50});
    EXPECT_EQ(hero->movement.movePath().size(), 2u);
    steer({50, 0});
    EXPECT_TRUE(hero->movement.movePath().empty());
}

TEST_F(Joystick, WaitsWithTheCharacter) {
    hero->ReadyActive = true;
    steer({0, 50});
    EXPECT_TRUE(hero->movement.movePath().empty());
    hero->ReadyActive = false;
    frames(1);
    EXPECT_FALSE(hero->movement.movePath().empty());
}

TEST_F(Joystick, ASecondFingerTurnsTheCameraAndTheWalk) {
    steer({0, 50});
    down(2, {900, 400});
    frames(1);
    cameraManager->MultiTouchUpdateActive({450, 0});
    frames(40);
    cameraManager->MultiTouchUpdateActive({0, 0});
    frames(1);
    EXPECT_EQ(cameraManager->ZoomOutPer, 0.5f);
    EXPECT_AT(hero->movement.TargetPos, 0, 0, 4);

    down(3, grip);
    up(3, grip);
    EXPECT_TRUE(JoyStickPanel::JoystickActive);
}

TEST_F(Joystick, ATapBesideItsCircleIsOneOnTheGround) {
    addBundle("effect_prefabs", {{"Effect_Ground_Tourch.template", "{}"}});
    SceneObject::create("input")->add<InGameInputMgr>();
    box("Ground_Mesh", {0, -1, 0}, {100, 1, 100});
    hero->InitDone = hero->isActive = true;
    NetData::instance()->SetAutoGameMode(true);
    up(1, grip);
    frames(1);
    for (const auto& [place, walks] : {std::pair(Vec2(160, 170), false), std::pair(Vec2(40, 60), true)}) {
        NetData::instance()->SetAutoStartCenterPos(Vec3(99));
        down(1, place);
        up(1, place);
        EXPECT_EQ(NetData::instance()->AutoStartCenterPos() != Vec3(99), walks);
        frames(5);
    }
}

TEST_F(Joystick, AFingerWhoseEndWasLostLetsGo) {
    steer({0, 50});
    down(1, {900, 400});
    EXPECT_FALSE(JoyStickPanel::JoystickActive);
}

TEST_F(Joystick, LettingGoOrHidingItStopsTheCharacter) {
    for (bool hides : {false, true}) {
        down(1, grip);
        steer({0, 50});
        ASSERT_FALSE(CameraManager::CameraUpdateActive);
        hides ? stick->object()->setActive(false) : up(1, grip);
        EXPECT_FALSE(JoyStickPanel::JoystickActive);
        EXPECT_TRUE(CameraManager::CameraUpdateActive);
        EXPECT_TRUE(hero->movement.movePath().empty());
        EXPECT_EQ(hero->movement.TargetPos, Vec3(0));
        EXPECT_EQ(stick->Center->localPosition(), Vec3(0));
        frames(2);
    }
}

struct OverheadCamera : WorldTest {
    Ref<SceneObject> eye = SceneObject::create("overhead");
    Ref<CameraMouseZoom> zoom = eye->add<CameraMouseZoom>();

    OverheadCamera() {
        box("plane", {0, -0.5f, 0}, {500, 1, 500})->layer = layerNamed("Water");
        eye->setPosition({0, 30, 0});
        eye->setEuler({60, 0, 0});
        zoom->moveableRect = {Vec2(-20), Vec2(20)};
    }
};

TEST_F(OverheadCamera, PansWithinItsRectangleAndZoomsWithinItsHeights) {
    zoom->UpdateInput({INPUT_EVENT::PRESS, Ray({0, 30, 0}, {0, -1, 0})});
    zoom->UpdateInput({INPUT_EVENT::DRAG, Ray({50, 30, -5}, {0, -1, 0})});
    frames(60);
    EXPECT_AT(eye->position(), -20, 30, 5);

    down(1, {100, 100});
    down(2, {200, 100});
    frames(2);
    for (float x : {300, 400}) {
        move(2, {x, 100});
        frames(1);
    }
    EXPECT_AT(eye->position(), -20, 15, 10);
}

TEST_F(OverheadCamera, FliesToOneViewAtATime) {
    zoom->TransitionList = {{{0, 20, 0}, {45, 0, 0}}, {{0, 40, 0}, {80, 0, 0}}};
    EXPECT_EQ(zoom->SwitchCameraEx(), 1);
    EXPECT_EQ(zoom->SwitchCameraEx(), -1);
    frames(55);
    EXPECT_EQ(zoom->SwitchCameraEx(), 0);
    frames(55);
    EXPECT_AT(eye->position(), 0, 20, 0);
    zoom->SwitchCameraRotate(0);
    frames(55);
    EXPECT_NEAR(eye->euler().x, 50, 0.1f);
    EXPECT_AT(zoom->GetPos(), 0, 0, 20);
}

TEST_F(WorldTest, TheOrbitCameraSwingsOnAndKeepsItsDistance) {
    auto eye = SceneObject::create("orbit");
    eye->add<RTSCameraHandler>();
    down(1, {100, 100});
    frames(1);
    EXPECT_EQ(eye->localPosition().z, -3);
    move(1, {108, 100});
    frames(2);
    const float yaw = eye->euler().y;
    up(1, {108, 100});
    input().mouseWheel(-1000);
    frames(50);
    EXPECT_GT(eye->euler().y, yaw + 10);
    EXPECT_EQ(eye->localPosition().z, -30);
}

}  // namespace
}  // namespace halvard
