/*
 * Sets up a stage with light, dummies and camera, then puts a character on it and plays its
 * motions. Slots hold motion names; playSlots copies the filled ones into a queue, and onFrame
 * starts the next whenever none is playing. ChangeCharacter ties the parts together: it swaps the
 * character, gives it to the cameras and empties the slots. onFrame also drives the projectiles
 * and the asset pool, and does nothing at all without a character.
 */
#include "client/tools/preview/CharacterPreviewer.h"

#include <glm/geometric.hpp>

#include "client/assets/ObjectPoolManager.h"
#include "client/assets/SimpleAssetPool.h"
#include "client/world/camera/UniversalCameraManager.h"
#include "client/world/hits/ProjectileManager.h"
#include "client/world/input/CECharacterController.h"
#include "client/world/input/ToolCameras.h"
#include "client/world/motion/ActorExtensionProvider.h"
#include "client/world/motion/TimelineMotionPlayer.h"
#include "engine/content/Assets.h"
#include "engine/input/Input.h"
#include "engine/objects/Time.h"
#include "engine/world/Environment.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {
namespace {

Ref<Material> plainMaterial(Color color) {
    const Ref<Material> material = new Material("Plain", findShader("HLSL/Environment/Props Lit"));
    material->set("_BaseColor", color);
    return material;
}

}  // namespace

COMPONENT(CharacterPreviewer)
COMPONENT(EffectPreviewer)

Ref<CharacterPreviewer> CharacterLoader::Load() {
    return SceneObject::create("CharacterPreviewer")->add<CharacterPreviewer>();
}

void CharacterPreviewer::onWake() {
    if (!findObject("Directional Light")) {
        const auto sun = SceneObject::create("Directional light")->add<Light>();
        sun->kind = Light::Kind::Directional;
        sun->intensity = 0.7f;
        sun->object()->setEuler({45, 230, 0});
    }
    InitializeTarget();
    // The camera has to exist before the character comes, because ChangeCharacter uses
    // mCameraHandler at once.
    setUpCamera();
    if (const auto player = findOne<TimelineMotionPlayer>()) ChangeCharacter(player->object());
    ObjectPoolManager::Start(this);
    quality().targetFrameRate = 60;
    ChangeGraphicQuality(0);
}

void CharacterPreviewer::InitializeTarget() {
    constexpr Vec2 allies[] = {{6, 5}, {-6, 5}, {0, 8}, {3, 12}, {-3, 12}};
    if (const auto old = findObject(HitTargetName)) destroyNow(old);
    const auto dummy = resource<Template>("Previewer/HitObject");
    const auto yellow = plainMaterial({1, 0.92f, 0.02f});
    // Three rows of five make 15 dummies. The first, at x 0 and z 5, becomes the aim of the
    // motions if there is none yet.
    for (float z : {5.f, 8.f, 12.f})
        for (float x : {0.f, 3.f, -3.f, 6.f, -6.f}) {
            const auto target = clone(dummy->root());
            target->setName(std::string(HitTargetName));
            target->setPosition({x, 1.2f, z});
            if (!mHitObject) mHitObject = target;
            // Comparing floats exactly works here, since both sides are the same small whole
            // numbers. The five that match become allies and turn yellow.
            if (!std::ranges::count(allies, Vec2(x, z))) continue;
            target->get<PreviewHitObject>()->CollisionScope = CollisionCheckScope::ALLY;
            target->inChildren<Renderer>()->setMaterials({yellow});
        }
}

void CharacterPreviewer::InitializeBackground() {
    const auto floor = SceneObject::create("Floor")->add<MeshRenderer>();
    floor->mesh = new Mesh("Floor", boxMesh({100, 0.001f, 100}));
    floor->setMaterials({plainMaterial({0.3f, 0.33f, 0.38f})});
    floor->castsShadows = false;
}

void CharacterPreviewer::setUpCamera() {
    camera_ = UniversalCameraManager::Instance().CreateCameraWith(CameraType::MAIN);
    camera_->setEnabled(true);
    camera_->main = true;
    camera_->fieldOfView = 30;
    camera_->object()->setPosition({0, 0.7f, 4.5f});
    camera_->object()->setEuler({0, 180, 0});
    mCameraHandler = camera_->object()->getOrAdd<RTSCameraHandler>();
}

void CharacterPreviewer::ChangeCharacter(const Ref<SceneObject>& character) {
    auto& cameras = UniversalCameraManager::Instance();
    // The cameras let go of the old character before it is destroyed. The new one must be a
    // different object, or it would be gone before its setup.
    if (mCharacterController) {
        cameras.RemoveOwner(mCharacterController->object());
        destroyNow(mCharacterController->object());
    }
    mCharacterController = character->getOrAdd<TimelineMotionPlayer>();
    cameras.RegisterOwner(character);
    mCameraHandler->SetSubject(character);
    // The names in the slots belong to the last character, so they are dropped. The camera follows
    // after that, as its look-at point comes from the new character's bounds.
    resetSlots();
    ResetCamera();
}

void CharacterPreviewer::ChangeGraphicQuality(int index) {
    if (index < 0 || index > 2) return;
    // Index 0 turns on all three keywords, 1 leaves out the normal map, and 2 turns them all off.
    // Other numbers change nothing.
    shaderGlobals().setKeyword("_USING_NORMAL_MAP", index == 0);
    shaderGlobals().setKeyword("_USING_SPECULAR_MAP", index <= 1);
    shaderGlobals().setKeyword("_USING_FRESNEL", index <= 1);
}

void CharacterPreviewer::Destroy() {
    ObjectPoolManager::Instance().Destory();
    SimpleAssetPool::Instance().Destroy();
}

void CharacterPreviewer::ChangeMotion(std::string_view name) {
    if (!mCharacterController) return;
    // Stopping comes before the search, so an unknown name leaves the character without a motion.
    // If a queue is playing, onFrame then goes on to its next entry.
    mCharacterController->StopMotion();
    const auto motion = mCharacterController->FindMotion(name);
    if (!motion) return;
    motion->SetTarget(mHitObject);
    // Replaces the list of callbacks, so only the current hit object hears of the hits of this
    // motion.
    if (ActorExtensionProvider* spec = motion->GetExtensionSpec(); spec && mHitObject)
        spec->hitCallbacks = {mHitObject->get<CollisionHitCallback>()};
    mCharacterController->PlaybackSpeed = mPlaybackSpeed;
    mCharacterController->PlayMotion(motion);
}

void CharacterPreviewer::cycleSlot(size_t slot) {
    // An empty list has to be turned away here, because the search below steps back from its end.
    if (!mCharacterController || mCharacterController->CachedMotionNames.empty()) return;
    const auto& names = mCharacterController->CachedMotionNames;
    // The search leaves out the last name, so both that name and an unknown one end at the same
    // place and lead to the first. With A, B and C, an empty slot becomes A, then B, then C, then
    // A again. A slot never gets empty this way; resetSlots does that. A slot number of 8 or more
    // throws.
    const auto present = std::find(names.begin(), names.end() - 1, mMotionBanks.at(slot));
    mMotionBanks[slot] = present == names.end() - 1 ? names.front() : present[1];
}

void CharacterPreviewer::playSlots() {
    // The queue is a copy, so cycling a slot has no effect on what plays until the next call.
    // Slots with A, nothing and B give a queue of A and B.
    mMotionPlayQueue.assign(mMotionBanks.begin(), mMotionBanks.end());
    std::erase(mMotionPlayQueue, "");
    mNowPlayingQueueIndex = 0;
    if (mCharacterController) mCharacterController->StopMotion();
    if (!mMotionPlayQueue.empty()) ChangeMotion(mMotionPlayQueue.front());
}

void CharacterPreviewer::resetSlots() {
    mMotionBanks = {};
    // With all slots empty this just clears the queue and stops the motion.
    playSlots();
}

Box CharacterPreviewer::bounds() const {
    if (!mCharacterController) return {};
    return CollisionHelper::MergeBounds(mCharacterController->object()->allInChildren<MeshRenderer>());
}

void CharacterPreviewer::ResetCamera() {
    mLookAtPosition = bounds().center();
    mCameraHandler->ResetCamera();
}

void CharacterPreviewer::UpdateLookAtPosition() {
    const Ray sight = camera_->viewRay(Vec2(0.5f));
    // If the sight misses the character, the last point stays.
    if (const auto distance = bounds().hitBy(sight)) mLookAtPosition = sight.at(*distance);
}

// The handler keeps the camera on the axis of its parent, so that is what moves.
void CharacterPreviewer::moveCamera(Vec3 offset) {
    const auto rig = camera_->object()->parent();
    rig->setPosition(rig->position() + offset);
}

void CharacterPreviewer::zoom(float distance) {
    if (!mCharacterController) return;
    // The direction has length 1, so a zoom step covers the same distance from near and far; a
    // negative one leads away.
    moveCamera(glm::normalize(mCharacterController->object()->position() - camera_->object()->position()) *
               distance);
}

void CharacterPreviewer::steerCamera() {
    constexpr float step = 0.05f, degreesPerSecond = 110;
    const Input& keys = input();
    // While shift is held the camera slides without turning. Taking a new point on release, before
    // the lookAt below, keeps the view from jumping back to the old one.
    if (keys.released(Key::Shift)) UpdateLookAtPosition();
    if (keys.pressed(Key::Space)) ResetCamera();

    const bool slides = keys.held(Key::Shift);
    const float sideways = keys.held(Key::Left) ? -1 : keys.horizontal();
    // Lifting works only without sideways input. Its step counts per frame, so 60 frames a second
    // make 3 units, while turning goes by time, at 110 degrees a second around the origin of the
    // world.
    if (sideways == 0)
        moveCamera({0, keys.vertical() * step, 0});
    else if (slides)
        moveCamera({sideways * step, 0, 0});
    else
        camera_->object()->parent()->rotateAround(Vec3(0), {0, 1, 0},
                                                  sideways * degreesPerSecond * Time::frame());
    if (!slides) camera_->object()->lookAt(mLookAtPosition);
}

void CharacterPreviewer::onFrame() {
    if (!mCharacterController) return;
    if (mCameraHandler->enabled()) steerCamera();
    // The index rises before it is used, as playSlots has already started entry 0: three entries
    // go 1, 2, 0, and a single one repeats.
    if (!mMotionPlayQueue.empty() && !mCharacterController->IsMotionPlaying())
        ChangeMotion(mMotionPlayQueue[++mNowPlayingQueueIndex %= mMotionPlayQueue.size()]);
    ProjectileManager::Instance().Update();
    SimpleAssetPool::Instance().Update();
    // Passing the speed on every frame lets a change of mPlaybackSpeed reach a motion that is
    // already playing.
    if (mCharacterController->IsMotionPlaying())
        mCharacterController->PlayingMotion->ChangePlaybackSpeed(mPlaybackSpeed);
}

}  // namespace halvard
