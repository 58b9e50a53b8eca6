#pragma once

// The player's own character on a screen, at ease: texture("CharacterTexture").with<CharacterPicture>().

#include "client/data/Codes.h"
#include "client/ui/login/characters/CharacterPreview.h"

namespace halvard {

// The model, in front of a camera of its own (ModelPreview.h).
class UIRenderCamera_Character : public Component {
public:
    enum class eClassObject { Default, Paladin, Warrior, Archer, WarRock, Sorceress };

    std::vector<Ref<SceneObject>> CameraPositionArr;  // where the camera stands, by eClassObject
    Ref<SceneObject> CameraTransform, ModelPosition;
    FIELDS(UIRenderCamera_Character, CameraPositionArr, CameraTransform, ModelPosition)

    static Ref<UIRenderCamera_Character> Make();  // it lasts until its scene ends, or Close
    static eClassObject ConvertClassEnum(eClassType inClassType);

    void Init();          // with the looks that the character has now
    void DestroyModel();  // gives it back
    void Close();
    // Of the model, if there is one.
    void SetRotation(Quat inQuat);
    void SetPosition(Vec3 inPos);

private:
    CharacterPreview model_;
};

// Lets the picture on its object show that. Nothing is drawn while it is hidden.
class CharacterPicture : public Component {
public:
    void onEnable() override;
    void onDisable() override;
    void onDestroy() override;

private:
    Ref<UIRenderCamera_Character> RenderCamera;
};

}  // namespace halvard
