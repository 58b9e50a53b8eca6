/*
 * Shows sample scenes with their scenery loaded but nobody in them. showStage loads the scene from
 * its bundle, sets a bare object where the main character would be, and lets both the camera and
 * the scenery work from that object. The gallery entries differ in scene, place, zoom and
 * rotation, which small routines without parameters pass on to showStage. The first entry puts the
 * joystick panel over the village instead of showing a stage by itself.
 */
#include "practice/gallery/states/Stages.h"

#include "client/assets/AssetHandlers.h"
#include "client/assets/UniversalAssetManager.h"
#include "client/services/LoopUpdater.h"
#include "client/services/SceneStateBase.h"
#include "client/world/camera/CameraManager.h"
#include "client/world/camera/FollowRig.h"
#include "client/world/input/JoyStickPanel.h"
#include "client/world/scenery/SceneEnvironmentManager.h"
#include "engine/content/Assets.h"
#include "practice/gallery/Gallery.h"

namespace halvard::gallery {

Routine showStage(std::string scene, Vec3 place, float zoomOut, float rotation) {
    LoopUpdater::Initialize();
    clone(resource<Template>("Camera/FieldCamera")->root());
    const auto* bundle =
        UniversalAssetManager::Instance().LookupResourceHandler(SceneStateBase::GetAssetBundleName(scene));
    const auto load = engine().loadScene(bundle->scenePath(scene));
    co_await load;

    const auto scenery = SceneEnvironmentManager::staticRef();
    // An empty object takes the main character's part. It needs its position before the camera
    // follows it and before the tree is built.
    scenery->MainPC = SceneObject::create("Place");
    scenery->MainPC->setPosition(place);
    const auto camera = CameraManager::instance();
    camera->SetCameraMode();
    camera->ZoomOutPer = zoomOut;
    camera->FollowRig->Rotation = rotation;
    camera->Follow(scenery->MainPC, true);
    co_await seconds(1);

    scenery->BuildTree();
    scenery->RequestFirstLoading();
    // A record counts as there once its request no longer equals Requested. The active objects are
    // asked for afresh each frame, so those that join during the wait are waited for too, and with
    // no active objects the wait ends at once. DoneFirstLoading may only follow after that.
    auto isThere = [](const RealizedEnvironmentObject* record) {
        return record->request != record->Requested;
    };
    while (!std::ranges::all_of(scenery->currentActiveObjects(), isThere)) co_await nextFrame();
    scenery->DoneFirstLoading();
}

namespace stages {

// The state is made for the scenery manager's class, and then its name is replaced: "cave" becomes
// "Stage cave". As show is a plain function pointer, the lambdas handed in here cannot capture
// anything.
State stage(std::string_view name, Routine (*show)()) {
    State shown = makeState(classInfo<SceneEnvironmentManager>(), {}, show);
    shown.name = "Stage " + std::string(name);
    return shown;
}

// Leaves out zoom and rotation, so the defaults of 0.5 and -180 from the header hold. It serves
// both as the world behind the joystick panel and as a stage of its own.
Routine village() {
    return showStage("Village", {0, 0, -6});
}

GALLERY(Stages, state<JoyStickPanel>("", [] { alone<JoyStickPanel>(); }).in(village),
        stage("village", village),
        stage("village from afar",
              [] {
                  return showStage("Village", {0, 0, -9}, 1);
              }),
        stage("village pond",
              [] {
                  // Here both defaults are replaced: zoom 0.7 for 0.5, and rotation -60 for -180.
                  return showStage("Village", {-6, 0, 5}, 0.7f, -60);
              }),
        stage("village garden",
              [] {
                  return showStage("Village", {8, 0, 2}, 0.8f, 30);
              }),
        stage("meadow",
              [] {
                  return showStage("Meadow", {0, 0, 30});
              }),
        stage("meadow behind a tree",
              [] {
                  return showStage("Meadow", {-6.5f, 0, 23.5f});
              }),
        stage("meadow wall",
              [] {
                  return showStage("Meadow", {-5, 0, 11}, 1);
              }),
        stage("meadow camp",
              [] {
                  return showStage("Meadow", {16, 0, -4}, 0.7f);
              }),
        stage("meadow stones",
              [] {
                  return showStage("Meadow", {0, 0, -22}, 0.7f);
              }),
        stage("cave",
              [] {
                  return showStage("Cave", {0, 0, 30});
              }),
        stage("cave grotto",
              [] {
                  return showStage("Cave", {6, 0, 10}, 1, 110);
              }),
        stage("cave depths", [] {
            return showStage("Cave", {0, 0, -18}, 0.7f);
        }))

}  // namespace stages
}  // namespace halvard::gallery
