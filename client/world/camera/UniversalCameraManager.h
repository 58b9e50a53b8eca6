#pragma once

// The cameras by their purpose, and who may cut from one to another. Whoever made the last cut keeps the
// camera against lower levels, and may cut again at any level under the same name:
//
//     cameras.RegisterOwner(actor);
//     cameras.ChangeCamera(CameraType::DIRECTING_01, "CinemaShot", PriorityLevel::LOW, actor);
//     cameras.ChangeCamera(CameraType::MAIN, "CinemaShot", PriorityLevel::LOWEST, actor);

#include <map>

#include "client/base/Singletons.h"
#include "engine/content/Texture.h"
#include "engine/world/Animation.h"
#include "engine/world/Camera.h"

namespace halvard {

enum class CameraType {
    NONE,
    UI_01,
    UI_02,
    MAIN,
    DIRECTING_01,
    DIRECTING_02,
    DIRECTING_03,
    MINI_MAP,
    CLOUD_VIEW,
    FAR_VIEW,
    MIDDLE_VIEW,
    NEAR_VIEW
};
NAMES(CameraType, NONE, UI_01, UI_02, MAIN, DIRECTING_01, DIRECTING_02, DIRECTING_03, MINI_MAP, CLOUD_VIEW,
      FAR_VIEW, MIDDLE_VIEW, NEAR_VIEW)

enum class PriorityLevel { LOWEST, LOWER, LOW, NORMAL, HIGH, HIGHER, HIGHEST };

class UniversalCameraManager : public LazySingleton<UniversalCameraManager> {
public:
    static constexpr std::string_view CameraShakeClipName = "Shake", CameraZoomInClipName = "ZoomIn",
                                      CameraZoomOutClipName = "ZoomOut";

    void Initialize();
    void Clear();

    Ref<Camera> GetCamera(CameraType) const;  // none if there is none, or no more
    Ref<Camera> MainCamera() const { return GetCamera(CameraType::MAIN); }
    Ref<Camera> ActiveCamera() const { return GetCamera(mNowActiveCameraType); }
    CameraType ActiveCameraType() const { return mNowActiveCameraType; }
    bool IsActive(CameraType) const;
    static void SetActive(const Ref<Camera>&, bool isActive);
    void SetActive(CameraType type, bool isActive) const { SetActive(GetCamera(type), isActive); }

    static Ref<Camera> CreateCamera(std::string name);
    Ref<Camera> CreateCameraWith(CameraType);        // the one that is there, or a new one, switched off
    void AddCamera(const Ref<Camera>&, CameraType);  // if there is none of the type
    void SetCamera(const Ref<Camera>&, CameraType);  // in place of another one
    void CopyFromMain() const;                       // into the active one

    void RegisterOwner(const Ref<SceneObject>&);
    void RemoveOwner(const Ref<SceneObject>& owner) { std::erase(mOwners, owner); }
    bool IsOwner(const Ref<SceneObject>&) const;  // and seen by the main camera

    // Without a requester it is the client itself, which is always an owner.
    bool ChangeCamera(CameraType, std::string_view apiName, PriorityLevel,
                      const Ref<SceneObject>& requester = nullptr);
    bool CheckMyOwnership(CameraType, std::string_view apiName,
                          const Ref<SceneObject>& requester = nullptr) const;
    std::vector<Action<const Ref<Camera>&>> CameraChangedCallback;

    // While it is on, the world's cameras draw into this texture.
    void SetPostImageEffect(bool isOn);
    Ref<RenderTexture> TextureToRender;

    // For the ClipPlayer of a camera.
    static AnimationClip CreateFovClip(float from, float to, float duration);
    AnimationClip CreateZoomInClip(float strength, float duration);
    AnimationClip CreateZoomOutClip(float strength, float duration);
    static AnimationClip CreateShakingClip(float strength, float duration);

private:
    bool holdsCamera(const Ref<SceneObject>& requester, std::string_view apiName) const;
    bool CheckPriorityLevel(const Ref<SceneObject>& requester, std::string_view apiName, PriorityLevel) const;
    void ChangeCameraWithType(CameraType);
    void InitCameraForPostEffect(Camera&, CameraType) const;
    const Ref<SceneObject>& directingRoot();

    std::map<CameraType, Ref<Camera>> mCameraContainer;
    CameraType mNowActiveCameraType = CameraType::NONE;
    Ref<SceneObject> mDirectingCameraRoot;
    std::vector<Ref<SceneObject>> mOwners;
    Ref<SceneObject> mNowOwner;
    std::string mNowAPIName;
    PriorityLevel mOwnerLevel = PriorityLevel::LOWEST;
};

}  // namespace halvard
