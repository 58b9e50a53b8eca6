#pragma once

// Shows the motions of the first TimelineMotionPlayer of the scene against a field of dummies, without a
// server: `halvard-gallery previewer`. The arrow keys turn and lift the camera, with shift they move it;
// space resets it.

#include <array>

#include "client/assets/AssetSetting.h"
#include "engine/objects/SceneObject.h"
#include "engine/world/Geometry.h"

namespace halvard {

class Camera;
class RTSCameraHandler;
class TimelineMotionPlayer;

class CharacterPreviewer : public Component {
public:
    static constexpr std::string_view HitTargetName = "HitTarget";

    Ref<TimelineMotionPlayer> mCharacterController;  // none if the scene has none
    Ref<SceneObject> mHitObject;                     // at which motions aim
    Ref<RTSCameraHandler> mCameraHandler;
    float mPlaybackSpeed = 1;

    void ChangeMotion(std::string_view name);
    void ChangeCharacter(const Ref<SceneObject>& character);  // destroys the last one

    // Slots, whose motions can be played in turn, over and over.
    std::array<std::string, 8> mMotionBanks;
    void cycleSlot(size_t slot);
    void playSlots();
    void resetSlots();

    void ChangeGraphicQuality(int index);  // 0 is the best, 2 the plainest
    virtual void InitializeBackground();   // a floor

    void ResetCamera();
    void ZoomIn() { zoom(1); }
    void ZoomOut() { zoom(-1); }
    void UpdateLookAtPosition();  // to where the middle of the view meets the character

    static void Destroy();  // all pools and bundles

    void onWake() override;
    void onFrame() override;

private:
    void InitializeTarget();
    void setUpCamera();
    void steerCamera();
    void moveCamera(Vec3 offset);
    void zoom(float distance);
    Box bounds() const;

    Ref<Camera> camera_;
    Vec3 mLookAtPosition{0};
    std::vector<std::string> mMotionPlayQueue;
    size_t mNowPlayingQueueIndex = 0;
};

class EffectPreviewer : public CharacterPreviewer {
public:
    void InitializeBackground() override {}
};

struct EffectPreviewData {
    std::string AssetBundleName, AssetName;
    Vec3 AssetPosition{0};
    FIELDS(EffectPreviewData, AssetBundleName, AssetName, AssetPosition)
};

namespace CharacterLoader {
Ref<CharacterPreviewer> Load();
}

}  // namespace halvard
