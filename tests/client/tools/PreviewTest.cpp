/*
 * Runs character previews, walking and camera cuts for measured stretches of time and checks the
 * state in between. One test plays motions from slots against a hit object, one walks a controller
 * to its target past an obstacle, and one decides whose motion may switch the camera. They share
 * the fixture ShowTest.
 */
#include "client/spare/world/CameraItems.h"
#include "client/tools/preview/CharacterPreviewer.h"
#include "client/world/input/CECharacterController.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "tests/client/world/skills/ShowTest.h"

namespace halvard {
namespace {

using Previews = ShowTest;

TEST_F(Previews, PlayTheirSlotsInTurnAgainstTheDummy) {
    const auto player = pool.Allocate("pc_all", "PC_Warrior_lod0")->add<TimelineMotionPlayer>();
    player->CachedMotionNames = {"Blow_01", "Arrow_01"};
    const auto previewer = CharacterLoader::Load();
    EXPECT_EQ(findAll<PreviewHitObject>().size(), 15u);
    // Each call moves a slot on by one motion and wraps around: three calls bring slot 0 through
    // Blow_01 and Arrow_01 back to Blow_01, two bring slot 2 to Arrow_01. Slot 1 stays empty and
    // is passed over, and after slot 2 the round starts again.
    for (size_t slot : {0, 0, 0, 2, 2}) previewer->cycleSlot(slot);
    previewer->playSlots();
    pass(0.5f);
    EXPECT_NE(previewer->mHitObject->position(), Vec3(0, 1.2f, 5));
    for (const char* name : {"Blow_01", "Arrow_01", "Blow_01"}) {
        EXPECT_TRUE(player->IsMotionPlaying(name)) << name;
        pass(0.8f);
    }
    // Resetting must both stop the motion and put the hit object back where it stood before
    // playing.
    previewer->resetSlots();
    pass(0.5f);
    EXPECT_FALSE(player->IsMotionPlaying());
    EXPECT_EQ(previewer->mHitObject->position(), Vec3(0, 1.2f, 5));
}

TEST_F(Previews, ACharacterWalksTurnsAndIsHeldUp) {
    using enum CECharacterController::MovementResult;
    const auto walker = SceneObject::create("walker")->add<CECharacterController>();
    std::vector<CECharacterController::MovementResult> results;
    walker->MovementListener = [&](auto result) { results.push_back(result); };
    walker->MovePosition({4, 0, 0}, 2, true);
    pass(1);
    EXPECT_CLOSE(walker->object()->position(), 2, 0, 0);
    EXPECT_CLOSE(walker->object()->forward(), 1, 0, 0);

    walker->DetailPositionCheckEnabled = true;
    // Finds no walkable place, so each of the two frames reports an obstacle. The walk is held up,
    // not cancelled.
    walker->DelegationToFindWalkablePosition = [](Vec3, Vec3, Vec3&, Vec3&) { return false; };
    frames(2);
    walker->DelegationToFindWalkablePosition = nullptr;
    // At speed 2 the remaining 2 units take one second. Arrival is reported once, lands exactly on
    // the target and disables the controller.
    pass(1.1f);
    EXPECT_EQ(results, (std::vector{STOP_BY_OBSTACLE, STOP_BY_OBSTACLE, ARRIVAL}));
    EXPECT_EQ(walker->object()->position(), Vec3(4, 0, 0));
    EXPECT_FALSE(walker->enabled());
}

TEST_F(Previews, OnlyTheirCharacterCutsToAnotherCamera) {
    const auto zoom = item<CinemaZoomIn>(0);
    zoom->duration = 0.5f, zoom->Strength = 10, zoom->ShotCameraType = CameraType::DIRECTING_01;
    auto& cameras = UniversalCameraManager::Instance();
    cameras.MainCamera()->object()->setPosition({0, 0, -5});
    cameras.RegisterOwner(actor);
    // The actor is the registered owner here, but not yet below a character with a controller, so
    // the shot leaves the main camera active.
    motion->Play();
    EXPECT_EQ(cameras.ActiveCameraType(), CameraType::MAIN);
    motion->Stop();

    const auto character = SceneObject::create("character");
    cameras.RegisterOwner(character->add<CECharacterController>()->object());
    actor->setParent(character);
    motion->Play();
    pass(0.26f);
    // About half of the 0.5 seconds has passed, which fits 5 of the 10 degrees taken from a view
    // of 60. Once the duration is over, the main camera is active again.
    EXPECT_NEAR(cameras.ActiveCamera()->fieldOfView, 55, 0.5f);
    pass(0.3f);
    EXPECT_EQ(cameras.ActiveCameraType(), CameraType::MAIN);
}

}  // namespace
}  // namespace halvard
