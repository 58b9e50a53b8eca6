/*
 * Gives the picture to another camera while a timeline item runs, and may play a generated clip on
 * it. Trigger asks UniversalCameraManager for the camera and notes the owner once the change has
 * succeeded. End stops the clip and goes back to the main camera if an owner was noted. The
 * derived classes differ in the clip that movement returns.
 */
#include "client/spare/world/CameraItems.h"

#include "client/world/input/CECharacterController.h"
#include "engine/world/ClipPlayer.h"

namespace halvard {
namespace {

// Passed both when the camera is taken and when it is given back, so that the manager sees the
// same user.
constexpr std::string_view cameraUser = "CinemaShot";

AnimationClip namedClip(AnimationClip clip, std::string_view name) {
    clip.name = name;
    return clip;
}

}  // namespace

COMPONENT(CinemaShot)
COMPONENT(CinemaShake)
COMPONENT(CinemaZoomIn)
COMPONENT(CinemaZoomOut)

void CinemaShot::Trigger() {
    const auto controller = object()->inParents<CECharacterController>();
    auto& cameras = UniversalCameraManager::Instance();
    if (!controller || ShotCameraType == CameraType::NONE || !cameras.IsOwner(controller->object())) return;
    const auto camera = cameras.CreateCameraWith(ShotCameraType);
    if (!camera ||
        !cameras.ChangeCamera(ShotCameraType, cameraUser, PriorityLevel::LOW, controller->object()))
        return;
    // Set after the change has gone through, so that End leaves the cameras alone when Trigger
    // gave up.
    owner_ = controller->object();
    if (const auto clip = movement()) {
        mCameraAnimation = camera->object()->getOrAdd<ClipPlayer>();
        mCameraAnimation->add(*clip, clip->name);
        mCameraAnimation->play(clip->name);
    }
}

void CinemaShot::End() {
    // The exchanges empty both members, so a second End does nothing.
    if (const auto animation = std::exchange(mCameraAnimation, nullptr)) animation->stop();
    if (const auto owner = std::exchange(owner_, nullptr))
        UniversalCameraManager::Instance().ChangeCamera(CameraType::MAIN, cameraUser, PriorityLevel::LOWEST,
                                                        owner);
}

std::optional<AnimationClip> CinemaShake::movement() const {
    return namedClip(UniversalCameraManager::CreateShakingClip(Strength, duration),
                     UniversalCameraManager::CameraShakeClipName);
}

std::optional<AnimationClip> CinemaZoomIn::movement() const {
    return namedClip(UniversalCameraManager::Instance().CreateZoomInClip(Strength, duration),
                     UniversalCameraManager::CameraZoomInClipName);
}

std::optional<AnimationClip> CinemaZoomOut::movement() const {
    return namedClip(UniversalCameraManager::Instance().CreateZoomOutClip(Strength, duration),
                     UniversalCameraManager::CameraZoomOutClipName);
}

}  // namespace halvard
