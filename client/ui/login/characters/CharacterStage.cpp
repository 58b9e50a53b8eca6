/*
 * Places a previewed character in the login scene and steers the camera there. Places are found by
 * path below the parent of Cams_Location, and where one is missing the step is skipped. The class
 * decides both where the model stands and which close-up the camera uses.
 */
#include "client/ui/login/characters/CharacterStage.h"

#include "client/data/Codes.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Touch.h"
#include "engine/world/Environment.h"

namespace halvard {
namespace {

// By its path, since screens have objects of the same names.
Ref<SceneObject> inLoginScene(std::string_view path) {
    const auto rig = findObject("Cams_Location");
    return rig && rig->parent() ? rig->parent()->child(path) : nullptr;
}

std::string placeOf(uint32_t classTid) {
    // Needs an entry for each index that classIndex can give; indexes 2 and 3 share the place of
    // the elves.
    constexpr const char* places[] = {"Human_Location", "Lykan_Location", "Elves_Location", "Elves_Location",
                                      "Diel_Location"};
    return places[classIndex(classTid)];
}

}  // namespace

size_t classIndex(uint32_t classTid) {
    using namespace eCharacterClassType;
    // Anything outside the range becomes 0, so SetUp can pass 0 as the class.
    return classTid >= PALADIN && classTid <= SORCERESS ? classTid - PALADIN : 0;
}

void CharacterStage::Show(uint32_t classTid, uint32_t hairTid, uint32_t faceTid) {
    DestroyCharacterModel();
    if (const auto place = inLoginScene("Select/Object/Position/" + placeOf(classTid)))
        preview_.LoadModel(place, classTid, hairTid, faceTid);
    FaceCamera();
}

void CharacterStage::FaceCamera() {
    if (model()) model()->setLocalEuler({0, 180, 0});
}

void CharacterStage::TurnByDragging(const Ref<SceneObject>& area) {
    onDrag(area, [](const Ref<SceneObject>&, Vec2 by) {
        // Looks the model up at each drag, so one loaded later by Show turns as well.
        if (const auto& model = instance().model()) model->setEuler(model->euler() - Vec3(0, by.x, 0));
    });
}

void CharacterStage::SetUp() {
    quality().shadowResolution = 3;
    quality().shadowDistance = 12;
    Zoom(1, 0);
    StepAside(0);
}

void CharacterStage::Zoom(float part, uint32_t classTid) {
    const auto camera = inLoginScene("Cams_Location/Camera");
    const auto far = inLoginScene("Cams_Location/Camera_Location");
    const auto near = inLoginScene("Customize_Location/Min/" + placeOf(classTid));
    if (!camera || !far || !near) return;
    // Part 1 is the far place and 0 the close-up; 0.25 lies a quarter of the way out.
    camera->setLocalPosition(glm::mix(near->localPosition(), far->localPosition(), part));
    camera->setLocalRotation(slerp(near->localRotation(), far->localRotation(), part));
}

void CharacterStage::StepAside(float part) {
    if (const auto rig = findObject("Cams_Location")) rig->setLocalPosition({-0.24f * part, 0, 0});
}

}  // namespace halvard
