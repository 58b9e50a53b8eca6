/*
 * Puts a copy of the player's character in front of a camera and shows the result in a picture on
 * a screen. CharacterPicture makes the camera object when it is first enabled, switches the camera
 * on and off with its own visibility, and closes it at the end. A loaded model is moved to the
 * preview layer, and it has to be put back before it is released, since other scenes use the same
 * models.
 */
#include "client/ui/character/UIRenderCamera_Character.h"

#include <bit>

#include "client/base/TransformHelper.h"
#include "client/game/store/MyCharacter.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/characters.h"
#include "client/ui/character/ModelPreview.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/effects/RenderingUtils.h"
#include "client/world/units/UnitBody.h"
#include "engine/ui/Sprite.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

namespace halvard {

COMPONENT(UIRenderCamera_Character)
COMPONENT(CharacterPicture)

Ref<UIRenderCamera_Character> UIRenderCamera_Character::Make() {
    return UIMgr::MakeObject("UIRenderCamera_Character")->get<UIRenderCamera_Character>();
}

// Turns a class bit into its place in eClassObject, counted from 1: bit value 1 gives 1, Paladin,
// and bit value 4 has a width of 3, Archer. Zero, several bits at once or a bit outside allClasses
// give Default.
UIRenderCamera_Character::eClassObject UIRenderCamera_Character::ConvertClassEnum(eClassType inClassType) {
    const auto bits = uint32_t(inClassType);
    const bool isClass = std::has_single_bit(bits) && UILogic::ContainsClass(UILogic::allClasses, bits);
    return isClass ? eClassObject(std::bit_width(bits)) : eClassObject::Default;
}

// Hair is recognised by the name of its shader; one such material is enough. Empty material places
// and materials without a shader are passed over.
static bool isHair(const Renderer& renderer) {
    return std::ranges::any_of(renderer.sharedMaterials(), [](const auto& material) {
        return material && material->shader && material->shader->name() == RenderingUtils::HAIR_SHADER_NAME;
    });
}

// The field and the login scene use the same models afterwards.
static void setPreviewed(SceneObject& model, bool isPreviewed) {
    setLayerOfTree(model, isPreviewed ? playerPreviewLayer : 0);
    for (const auto& renderer : model.allInChildren<Renderer>())
        if (isHair(*renderer)) renderer->receivesShadows = !isPreviewed;
}

void UIRenderCamera_Character::Init() {
    // CameraPositionArr needs an entry for each eClassObject, Default included, as the index is
    // not checked. The local transform is then cleared, so that the camera stands exactly on that
    // spot.
    CameraTransform->setParent(CameraPositionArr[size_t(ConvertClassEnum(UILogic::GetMyClassType()))], false);
    TransformHelper::InitializeLocalTransform(*CameraTransform);

    const auto user = NetData::instance()->MainUserInfo;
    const auto looks = user->PlayerCustominfo;
    // Init may run again: the earlier model is restored and released before the next one is
    // loaded. A character without stored looks is loaded with 0 for hair and face.
    DestroyModel();
    if (model_.LoadModel(ModelPosition, user->CharacterTid, looks ? *looks->HairId : 0,
                         looks ? *looks->FaceId : 0))
        setPreviewed(*model_.body(), true);
}

void UIRenderCamera_Character::DestroyModel() {
    // Has to come before Release, while the body can still be reached.
    if (model_.body()) setPreviewed(*model_.body(), false);
    model_.Release();
}

void UIRenderCamera_Character::Close() {
    DestroyModel();
    destroyNow(object());
}

void UIRenderCamera_Character::SetRotation(Quat inQuat) {
    if (model_.body()) model_.body()->setLocalRotation(inQuat);
}

void UIRenderCamera_Character::SetPosition(Vec3 inPos) {
    if (model_.body()) model_.body()->setLocalPosition(inPos);
}

void CharacterPicture::onEnable() {
    // The model is loaded at the first showing; later ones switch the same camera on again.
    if (!RenderCamera) {
        RenderCamera = UIRenderCamera_Character::Make();
        RenderCamera->Init();
    }
    RenderCamera->CameraTransform->setActive(true);
    UIRenderTextureRenderingHelper::SetupRenderTarget(object()->get<Picture>());
}

void CharacterPicture::onDisable() {
    // The model stays, or it would forget its pose.
    if (RenderCamera) RenderCamera->CameraTransform->setActive(false);
}

void CharacterPicture::onDestroy() {
    if (RenderCamera) RenderCamera->Close();
}

}  // namespace halvard
