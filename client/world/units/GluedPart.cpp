/*
 * Makes the skinned meshes of one object follow the skeleton of another, and keeps each renderer's
 * own root bone and bones so that takeOff can put them back.
 */
#include "client/world/units/GluedPart.h"

#include "client/world/units/CharacterParts.h"
#include "engine/objects/SceneObject.h"

namespace halvard {

void GluedPart::glue(SceneObject& body, SceneObject& part) {
    const auto skeleton = CharacterParts::FindChild(body, CharacterParts::skeletonName);
    if (!skeleton) return;
    for (const auto& renderer : part.allInChildren<SkinnedMeshRenderer>()) {
        // Kept before follow, which ties the renderer to the other skeleton.
        meshes_.push_back({renderer, renderer->rootBone, renderer->bones});
        renderer->follow(*skeleton);
    }
}

void GluedPart::takeOff() {
    // The list is emptied first, so a second takeOff finds nothing to restore.
    for (Mesh& mesh : std::exchange(meshes_, {})) {
        if (!mesh.renderer) continue;
        mesh.renderer->rootBone = mesh.rootBone;
        mesh.renderer->bones = std::move(mesh.bones);
    }
}

}  // namespace halvard
