/*
 * Renders models into a temporary texture and lends it to pictures. While the helper is enabled
 * its camera draws into that texture, and OwnLight swaps the scene's lights and environment for
 * its own just before each drawing and puts them back after it. SetupRenderTarget finds the camera
 * through the shared staticRef, so the helper must have been enabled first.
 */
#include "client/ui/character/ModelPreview.h"

#include "client/base/Logger.h"
#include "engine/objects/Engine.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Touch.h"
#include "engine/world/PostEffects.h"

namespace halvard {

COMPONENT(OwnLight)
COMPONENT(UIRenderTextureRenderingHelper)
COMPONENT(RenderTextureSettingDrag)

static Ref<RenderTexture> screenShapedTexture() {
    constexpr int width = std::min(2048, largestTextureSize);
    // Follows the shape of the screen: 1920 by 1080 gives 2048 by 1152. A height that comes out as
    // 0 is replaced by the screen's.
    const int height = int(float(engine().screenHeight) / float(engine().screenWidth) * float(width));
    return temporaryTexture(width, height > 0 ? height : engine().screenHeight);
}

void UIRenderTextureRenderingHelper::SetupRenderTarget(const Ref<Picture>& picture) {
    if (!picture) return;
    if (!staticRef)
        return Logger::Warning(
            "[UIRenderTextureRenderingHelper::SetupRenderTarget] "
            "UIRenderTextureRenderingHelper reference is null");
    const float aspect = float(engine().screenWidth) / float(engine().screenHeight);
    // On that screen a picture 540 high becomes 960 wide, so the image is not distorted.
    picture->setWidth(int(aspect * float(picture->height())));
    picture->texture = staticRef->object()->get<Camera>()->target;
}

void UIRenderTextureRenderingHelper::SetupRenderTarget(const std::vector<Ref<Picture>>& pictures) {
    for (const auto& picture : pictures) SetupRenderTarget(picture);
}

void OwnLight::beforeRender() {
    sceneAir_ = std::exchange(environment(), Air);
    // Keeps a copy of the running lights before switching them off, so that afterRender turns on
    // just these and not lights that were off already. DirectionalLight must be off here, or it
    // would be among them and stay on.
    sceneLights_.assign(Light::allRunning().begin(), Light::allRunning().end());
    for (const auto& light : sceneLights_) light->setEnabled(false);
    DirectionalLight->setEnabled(true);
}

void OwnLight::afterRender() {
    DirectionalLight->setEnabled(false);
    for (const auto& light : sceneLights_) light->setEnabled(true);
    environment() = sceneAir_;
}

// Takes a new texture each time, so pictures must be set up again after the camera was hidden.
void UIRenderTextureRenderingHelper::onEnable() {
    staticRef = this;
    object()->get<Camera>()->target = screenShapedTexture();
}

void UIRenderTextureRenderingHelper::onDisable() {
    if (const auto camera = object()->get<Camera>()) releaseTemporary(camera->target);
}

void RenderTextureSettingDrag::onWake() {
    // A Model already set is kept; otherwise the first holder with a child decides, in this order,
    // once on waking.
    for (const auto& holder : {Character, Polymorph, Pet})
        if (!Model && holder && holder->childCount() > 0) Model = holder->child(0);
    onDrag(CharacterDrag, bind(this, [this](const Ref<SceneObject>&, Vec2 moved) {
               // Subtracts the sideways movement from the angle about the vertical axis: 30 pixels
               // change it by 30 degrees.
               if (Model) Model->setEuler(Model->euler() - Vec3(0, moved.x, 0));
           }));
}

}  // namespace halvard
