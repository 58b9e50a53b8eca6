#pragma once

// On a camera: tints the picture around a target, to draw the eye there. It keeps the values of its material
// up to date; like all work on the finished picture, drawing with it is the engine's business.

#include <optional>

#include "engine/objects/Action.h"
#include "engine/objects/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"

namespace halvard {

enum class FocusShapeType { SQUARE, CIRCLE };
enum class ScreenFocuserStatus { NONE, FOCUSING_IN, FOCUSED, FOCUSING_OUT };

class ScreenFocuser : public Component, public CameraWatcher {
public:
    struct ScreenFocusSettings {
        FocusShapeType shape = FocusShapeType::SQUARE;
        float intensity = 0;
        float smoothness = 0;  // of the edge, which swings up to this
        Vec2 shapeWeight{1};
        Vec2 offset{0};  // from the target, in parts of the view
        Ref<SceneObject> target;
        Action<const Ref<SceneObject>&, ScreenFocuserStatus> callback;  // at the end of each animation
    };

    Color color;
    Ref<Camera> targetCamera;  // without one, that on its object
    FIELDS(ScreenFocuser, color, targetCamera)

    static const Ref<ScreenFocuser>& instance() { return mFocus; }  // the last one that woke

    void SetSettings(ScreenFocusSettings settings);
    void PlayFocusIn();
    void PlayFocusOut() { enter(ScreenFocuserStatus::FOCUSING_OUT); }
    ScreenFocuserStatus currentStatus() const { return nowStatus; }
    const Ref<Material>& material() const { return mMaterial; }  // none without the shader

    void onWake() override { mFocus = this; }
    void onEnable() override;
    void onDisable() override { mMaterial = nullptr; }
    void onFrame() override;
    void afterRender() override;

private:
    static constexpr float miniumSmoothness = 0.01f, animationDuration = 0.5f;
    void enter(ScreenFocuserStatus status);

    inline static Ref<ScreenFocuser> mFocus;
    std::optional<ScreenFocusSettings> targetSettings;
    ScreenFocuserStatus nowStatus = ScreenFocuserStatus::NONE;
    double startTime = 0;
    float intensity = 0, smoothness = miniumSmoothness;
    Ref<Material> mMaterial;
};

}  // namespace halvard
