#pragma once

// The player's character for a screen, at ease and in front of a camera of its own (ModelPreview.h):
//
//     RenderCamera = UIRenderCamera_Character::Make();
//     RenderCamera->Init();

#include "client/data/Codes.h"
#include "client/ui/login/characters/CharacterPreview.h"

namespace halvard {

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

}  // namespace halvard
