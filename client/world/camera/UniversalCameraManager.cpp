/*
 * Keeps one camera for each CameraType and decides who may switch between them. ChangeCamera is
 * the guarded way in: it checks type and priority, lets ChangeCameraWithType do the switch, then
 * records requester, API name and level, against which the next request is measured. Cameras are
 * made on first use and start switched off. While TextureToRender exists, the world cameras draw
 * into it. Initialize registers the main camera, and Clear forgets cameras and owners but leaves
 * the texture and the callbacks. The clip builders at the end only return data; playing it is up
 * to the caller.
 */
#include "client/world/camera/UniversalCameraManager.h"

#include <glm/geometric.hpp>

#include "client/base/Logger.h"
#include "client/base/TransformHelper.h"
#include "engine/services/Random.h"
#include "engine/world/ClipPlayer.h"

namespace halvard {
namespace {

bool showsWorld(CameraType type) {
    using enum CameraType;
    return type == MAIN || type == DIRECTING_01 || type == DIRECTING_02 || type == NEAR_VIEW;
}

bool CheckSupportCameraType(CameraType type) {
    if (showsWorld(type) || type == CameraType::MINI_MAP) return true;
    Logger::ErrorFormat("[CameraManager::CheckSupportCameraType] {0} is not supported yet.", nameOf(type));
    return false;
}

void copyPlace(const SceneObject& from, SceneObject& to) {
    to.setPosition(from.position());
    to.setRotation(from.rotation());
    to.setLocalScale(from.localScale());
}

// Draws from the cube around the sphere until a point falls inside, which keeps the points evenly
// spread. About half of the draws pass.
Vec3 randomInUnitSphere() {
    for (;;) {
        const Vec3 point{randomFloat(-1, 1), randomFloat(-1, 1), randomFloat(-1, 1)};
        if (glm::length(point) <= 1) return point;
    }
}

}  // namespace

void UniversalCameraManager::Initialize() {
    auto camera = mainCamera();
    // The object of that name may have no camera either; then one is created below.
    if (auto named = camera ? nullptr : findObject("Main Camera")) camera = named->get<Camera>();
    AddCamera(camera ? camera : CreateCameraWith(CameraType::MAIN), CameraType::MAIN);
    mNowActiveCameraType = CameraType::MAIN;
}

void UniversalCameraManager::Clear() {
    mCameraContainer.clear();
    mOwners.clear();
    mNowOwner = nullptr;
    mNowAPIName.clear();
    mOwnerLevel = PriorityLevel::LOWEST;
    mNowActiveCameraType = CameraType::NONE;
}

Ref<Camera> UniversalCameraManager::GetCamera(CameraType type) const {
    const auto found = mCameraContainer.find(type);
    // An entry can hold null, because SetCamera stores what it is given.
    return found != mCameraContainer.end() && found->second ? found->second : nullptr;
}

bool UniversalCameraManager::IsActive(CameraType type) const {
    const auto camera = GetCamera(type);
    return camera && camera->enabled();
}

void UniversalCameraManager::SetActive(const Ref<Camera>& camera, bool isActive) {
    if (!camera) return Logger::Error("[CameraManager::SetActive] camera is null.");
    camera->setEnabled(isActive);
}

Ref<Camera> UniversalCameraManager::CreateCamera(std::string name) {
    auto camera = SceneObject::create(std::move(name))->add<Camera>();
    camera->hdr = camera->occlusionCulling = false;
    return camera;
}

// It ends with each scene, and so do the cameras below it.
const Ref<SceneObject>& UniversalCameraManager::directingRoot() {
    if (!mDirectingCameraRoot) mDirectingCameraRoot = SceneObject::create("DirectingCamera");
    return mDirectingCameraRoot;
}

Ref<Camera> UniversalCameraManager::CreateCameraWith(CameraType type) {
    using enum CameraType;
    if (auto known = GetCamera(type)) return known;
    auto camera = CreateCamera(std::string(nameOf(type)));
    if (type == DIRECTING_01 || type == DIRECTING_02)
        TransformHelper::Attach(directingRoot(), camera->object());
    if (type == DIRECTING_01) camera->object()->add<ClipPlayer>();
    if (showsWorld(type) && MainCamera()) camera->order = MainCamera()->order;
    // Stays off until ChangeCameraWithType picks it, so that it does not draw beside the active
    // one.
    camera->setEnabled(false);
    AddCamera(camera, type);
    return camera;
}

void UniversalCameraManager::AddCamera(const Ref<Camera>& camera, CameraType type) {
    // A living camera is not replaced here; that takes SetCamera. An entry that holds null is
    // filled.
    if (!camera || GetCamera(type)) return;
    if (TextureToRender) InitCameraForPostEffect(*camera, type);
    mCameraContainer[type] = camera;
}

void UniversalCameraManager::SetCamera(const Ref<Camera>& camera, CameraType type) {
    // Replaces a type that has an entry and ignores others. The new camera does not get
    // TextureToRender here.
    if (mCameraContainer.contains(type)) mCameraContainer[type] = camera;
}

void UniversalCameraManager::CopyFromMain() const {
    const auto main = MainCamera(), active = ActiveCamera();
    if (!main || !active || active == main) return;
    active->copyFrom(*main);
    copyPlace(*main->object(), *active->object());
}

void UniversalCameraManager::RegisterOwner(const Ref<SceneObject>& owner) {
    // Also drops owners that are gone, and moves a known one to the end instead of listing it
    // twice.
    std::erase_if(mOwners, [&](const auto& known) { return !known || known == owner; });
    mOwners.push_back(owner);
}

bool UniversalCameraManager::IsOwner(const Ref<SceneObject>& owner) const {
    // Measured with the main camera, even while another one is active.
    return owner && std::ranges::count(mOwners, owner) && MainCamera() &&
           MainCamera()->frustum().sees(Box::around(owner->position(), Vec3(1)));
}

bool UniversalCameraManager::holdsCamera(const Ref<SceneObject>& requester, std::string_view apiName) const {
    return requester == mNowOwner && apiName == mNowAPIName;
}

bool UniversalCameraManager::CheckPriorityLevel(const Ref<SceneObject>& requester, std::string_view apiName,
                                                PriorityLevel level) const {
    // A request without a requester skips the list; a named one must have registered first.
    if (requester && !std::ranges::count(mOwners, requester)) return false;
    // An equal level is enough to take over, so the latest of two equals wins. The holder may also
    // ask with a lower level, which then becomes the one to beat.
    return level >= mOwnerLevel || holdsCamera(requester, apiName);
}

bool UniversalCameraManager::CheckMyOwnership(CameraType type, std::string_view apiName,
                                              const Ref<SceneObject>& requester) const {
    return type == mNowActiveCameraType && holdsCamera(requester, apiName);
}

bool UniversalCameraManager::ChangeCamera(CameraType type, std::string_view apiName, PriorityLevel level,
                                          const Ref<SceneObject>& requester) {
    // Both checks come before any change, so a refused request leaves camera and owner as they
    // were.
    if (!CheckSupportCameraType(type) || !CheckPriorityLevel(requester, apiName, level)) return false;
    ChangeCameraWithType(type);
    mNowOwner = requester;
    mNowAPIName = apiName;
    mOwnerLevel = level;
    return true;
}

void UniversalCameraManager::ChangeCameraWithType(CameraType type) {
    // No callback fires when the type stays the same, though ChangeCamera still records the new
    // owner.
    if (type == mNowActiveCameraType) return;
    const auto old = ActiveCamera(), camera = CreateCameraWith(type);
    // Only a switch away from the main camera copies its view. Between two other cameras, the new
    // one keeps the lens and place it had.
    if (old && mNowActiveCameraType == CameraType::MAIN) {
        camera->copyFrom(*old);
        // Its clips move it from where its parent stands.
        const bool hasClips = type == CameraType::DIRECTING_01;
        // For a camera with clips the parent takes the main camera's place and the camera's local
        // transform is reset, so a clip that moves it locally starts from the main view.
        copyPlace(*old->object(), hasClips ? *directingRoot() : *camera->object());
        if (hasClips) TransformHelper::InitializeLocalTransform(*camera->object());
    }
    if (old) old->setEnabled(false);
    camera->setEnabled(true);
    mNowActiveCameraType = type;
    // Runs over a copy, since a callback may add or remove entries.
    for (const auto& callback : std::vector(CameraChangedCallback)) callback(camera);
}

void UniversalCameraManager::InitCameraForPostEffect(Camera& camera, CameraType type) const {
    // Without a texture this clears the target of whichever camera it gets; with one, cameras that
    // do not show the world keep theirs.
    if (!TextureToRender || showsWorld(type)) camera.target = TextureToRender;
}

void UniversalCameraManager::SetPostImageEffect(bool isOn) {
    if (!GetCamera(CameraType::UI_01))
        return Logger::Error("[CameraManager::SetPostImageEffect] There is no UI Camera.");
    // Switching on twice keeps the first texture, with the screen size of that moment. The loop
    // below then brings the cameras in line, also after switching off.
    if (!isOn)
        TextureToRender = nullptr;
    else if (!TextureToRender)
        TextureToRender = new RenderTexture("PostImage", engine().screenWidth, engine().screenHeight);
    for (const auto& [type, camera] : mCameraContainer)
        if (camera) InitCameraForPostEffect(*camera, type);
}

AnimationClip UniversalCameraManager::CreateFovClip(float from, float to, float duration) {
    AnimationClip clip;
    clip.length = duration;
    clip.tracks.push_back({"", "field of view", straightCurve(from, to, duration)});
    return clip;
}

AnimationClip UniversalCameraManager::CreateZoomInClip(float strength, float duration) {
    const float view = CreateCameraWith(CameraType::MAIN)->fieldOfView;
    // With a view of 20 and a strength of 5 this runs from 20 to 15. CreateZoomOutClip runs from
    // 15 back to 20, so it can follow this clip without a jump.
    return CreateFovClip(view, view - strength, duration);
}

AnimationClip UniversalCameraManager::CreateZoomOutClip(float strength, float duration) {
    const float view = CreateCameraWith(CameraType::MAIN)->fieldOfView;
    return CreateFovClip(view - strength, view, duration);
}

AnimationClip UniversalCameraManager::CreateShakingClip(float strength, float duration) {
    constexpr float step = 0.02f;
    // A duration of 0.11 gives 5 keys, at 0 to 0.08 seconds, and a length of 0.08. A duration
    // below one step still gets one key, which has no offset.
    const int keys = std::max(1, int(duration / step));
    AnimationClip clip;
    clip.length = float(keys - 1) * step;
    for (const char* axis : {"localPosition.x", "localPosition.y", "localPosition.z"})
        clip.tracks.push_back({"", axis, {}});
    for (int key = 0; key < keys; ++key) {
        // The shaking fades out: with 5 keys and a strength of 0.1, the offsets reach up to 0.5,
        // 0.4, 0.3 and 0.2. The last key is zero, so the camera ends at its local origin.
        const Vec3 offset = key < keys - 1 ? randomInUnitSphere() * strength * float(keys - key) : Vec3(0);
        for (int axis = 0; axis < 3; ++axis)
            clip.tracks[size_t(axis)].curve.keys.push_back({float(key) * step, offset[axis]});
    }
    return clip;
}

}  // namespace halvard
