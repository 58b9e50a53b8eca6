#pragma once

// Moves its object, and so the camera below it, after a target. Anybody may set the wanted distance, turn and
// tilt (degrees); the rig eases towards them after each frame's updates.

#include <functional>
#include <optional>

#include "client/world/camera/ObstacleTransparentMaker.h"
#include "engine/core/Layers.h"
#include "engine/objects/Action.h"

namespace halvard {

class FollowRig : public Component {
public:
    Vec3 LookAt{0};
    Vec3 LookAtOffset{0, 1, 0};  // from the target's feet
    float Distance = 16, Rotation = 0, Tilt = 45;
    float MinDistance = 5, MaxDistance = 16, MinTilt = 0, MaxTilt = 85;
    float ZoomDampening = 3;

    // Keeps the target in sight: walls pull the camera in, trees and props fade.
    bool TargetVisbilityViaPhysics = false;
    float CameraRadius = 1;
    float fSphereCastMaximumTime = 0.3f;  // seconds between two looks for what is no longer in the way

    bool FollowBehind = false;  // turns with the target
    float FollowRotationOffset = 0;

    // For GetHeightAt
    std::function<float(float x, float z)> GetTerrainHeight;
    bool TerrainHeightViaPhysics = false;
    uint32_t TerrainPhysicsLayerMask = allLayers;
    Vec3 MinBounds{-300}, MaxBounds{300};

    bool ShowDebugCameraTarget = false;
    Ref<Renderer> _targetRenderer;

    FIELDS(FollowRig, LookAt, LookAtOffset, Distance, Rotation, Tilt, MinDistance, MaxDistance, MinTilt,
           MaxTilt, ZoomDampening, TargetVisbilityViaPhysics, CameraRadius, fSphereCastMaximumTime,
           FollowBehind, FollowRotationOffset, TerrainHeightViaPhysics, TerrainPhysicsLayerMask, MinBounds,
           MaxBounds, ShowDebugCameraTarget, _targetRenderer)

    Action<const Ref<SceneObject>&> OnBeginFollow, OnEndFollow;

    void Follow(const Ref<SceneObject>& target, bool snap = false);
    void EndFollow() { Follow(nullptr); }
    // Ends the following. With snap the camera does not travel there once it follows again.
    void JumpTo(Vec3 position, bool snap);
    bool IsFollowing() const { return bool(_followTarget); }
    const Ref<SceneObject>& FollowTarget() const { return _followTarget; }
    Vec3 GetFollowTargetPosition() const;  // with the offset; zero without a target

    void ResetToInitialValues(bool includePosition, bool snap);
    // With save another distance holds until a call without it.
    void SetDistance(bool save, float distance = 0);
    float GetHeightAt(float x, float z) const;
    void ClearOldData() { mTransparentMaker.ClearAll(); }

    void onWake() override;
    void onStart() override;
    void onFrame() override;
    void onLateFrame() override;

private:
    struct View {
        float distance = 0, rotation = 0, tilt = 0;
    };
    void keepTargetInSight();
    void fadeWhatHidesTarget();
    void UpdateCamera();

    Ref<SceneObject> _followTarget;
    Vec3 _initialLookAt{0}, mCurrentFollowPosition{0};
    View initial_, eased_;
    std::optional<float> SaveDistance;
    ObstacleTransparentMaker mTransparentMaker;
    float fSphereCastTime = 0;
    bool _lastDebugCamera = false;
};

}  // namespace halvard
