#pragma once

// Models among the widgets of a screen. A camera far from the field draws them into a texture, in a light of
// their own; the screen's pictures show it:
//
//     UIRenderTextureRenderingHelper::SetupRenderTarget(CharacterTexture);      // whenever it is shown

#include "engine/world/Camera.h"
#include "engine/world/Environment.h"

namespace halvard {

class Picture;

inline constexpr int playerPreviewLayer = 29;

// On a camera that sees by a light and an air of its own.
class OwnLight : public Component, public CameraWatcher {
public:
    Ref<Light> DirectionalLight;  // off but while this camera draws, when it is the only one
    Environment Air;              // in place of the scene's
    FIELDS(OwnLight, DirectionalLight, Air)

    void beforeRender() override;
    void afterRender() override;

private:
    Environment sceneAir_;
    std::vector<Ref<Light>> sceneLights_;
};

// On the preview's camera. Its texture ends when the camera is hidden.
class UIRenderTextureRenderingHelper : public OwnLight {
public:
    // Shows what the latest preview sees. The picture keeps its height and takes the shape of the screen.
    static void SetupRenderTarget(const Ref<Picture>& picture);
    static void SetupRenderTarget(const std::vector<Ref<Picture>>& pictures);

    void onEnable() override;
    void onDisable() override;

private:
    inline static Ref<UIRenderTextureRenderingHelper> staticRef;
};

// Turns a model with a finger on some area, a degree for each pixel.
class RenderTextureSettingDrag : public Component {
public:
    Ref<SceneObject> CharacterDrag;  // the area
    Ref<SceneObject> Model;          // without it the first model in one of these
    Ref<SceneObject> Character, Polymorph, Pet;
    FIELDS(RenderTextureSettingDrag, CharacterDrag, Model, Character, Polymorph, Pet)

    void onWake() override;
};

}  // namespace halvard
