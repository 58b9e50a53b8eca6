#pragma once

// The preview and the camera of the login scene, which the three character screens share. What the scene
// lacks is left out.

#include "client/base/Singletons.h"
#include "client/ui/login/characters/CharacterPreview.h"

namespace halvard {

// The place of a class among the five, 0 for an unknown one.
size_t classIndex(uint32_t classTid);

class CharacterStage : public Singleton<CharacterStage> {
public:
    // The preview faces the camera, on the place of its class.
    void Show(uint32_t classTid, uint32_t hairTid, uint32_t faceTid);
    void DestroyCharacterModel() { preview_.Release(); }
    const Ref<SceneObject>& model() const { return preview_.body(); }
    void FaceCamera();
    static void TurnByDragging(const Ref<SceneObject>& area);

    // The full view from the middle, with the finest shadows whatever the player has chosen for the field.
    static void SetUp();
    // From the close-up of the class, at 0, to the full view, at 1.
    static void Zoom(float part, uint32_t classTid);
    // From the middle, at 0, to the view of the class choice, at 1.
    static void StepAside(float part);

private:
    CharacterPreview preview_;
};

}  // namespace halvard
