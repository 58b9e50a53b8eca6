/*
 * Gives renderers materials of their own and works out their bounds and bone matrices. By default
 * the world bounds are the local ones put through the object's matrix; a skinned mesh uses the
 * matrix of its root bone instead, and lines already in the world use none.
 */
#include "engine/world/Renderer.h"

#include <algorithm>
#include <unordered_map>

#include "engine/content/Texture.h"
#include "engine/objects/SceneObject.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"

namespace halvard {

const Renderer::Materials& Renderer::materials() {
    for (auto& material : materials_) {
        // Copies made earlier are known by own_ and kept, so repeated calls return the same ones,
        // while a shared material assigned later is copied in its turn.
        if (!material || std::find(own_.begin(), own_.end(), material) != own_.end()) continue;
        material = new Material(material->name() + " (Instance)", *material);
        own_.push_back(material);
    }
    return materials_;
}

Ref<Material> Renderer::material() {
    return materials_.empty() ? nullptr : materials().front();
}

Box Renderer::worldBounds() const {
    return localBounds().transformed(object()->toWorld());
}

COMPONENT(MeshRenderer)

Box MeshRenderer::localBounds() const {
    return mesh ? mesh->bounds() : Box();
}

COMPONENT(SkinnedMeshRenderer)

void SkinnedMeshRenderer::follow(SceneObject& skeleton) {
    std::unordered_map<std::string_view, SceneObject*> named;
    // emplace() keeps the first bone of a name if there are several.
    skeleton.eachInTree([&](SceneObject& bone) { named.emplace(bone.name(), &bone); });
    // Looking up an unknown name yields null, so such a bone is lost, not left on the old
    // skeleton.
    for (auto& bone : bones) bone = bone ? named[bone->name()] : nullptr;
    rootBone = rootBone ? named[rootBone->name()] : nullptr;
}

void SkinnedMeshRenderer::boneMatrices(std::vector<Mat4>& matrices) const {
    matrices.clear();
    if (!mesh) return;
    const std::vector<Mat4>& poses = mesh->data().bindPoses;
    // One matrix for each bind pose, whatever the number of bones; a missing bone falls back to
    // the place of the whole mesh.
    for (size_t i = 0; i < poses.size(); ++i)
        matrices.push_back(i < bones.size() && bones[i] ? bones[i]->toWorld() * poses[i] : toWorld());
}

Mat4 SkinnedMeshRenderer::toWorld() const {
    if (!rootBone) return object()->toWorld();
    // If the root is not among the bones, this equals bones.size() and fails the test below, so no
    // bind pose is applied.
    const auto place = size_t(std::find(bones.begin(), bones.end(), rootBone) - bones.begin());
    const bool bound = mesh && place < std::min(bones.size(), mesh->data().bindPoses.size());
    return bound ? rootBone->toWorld() * mesh->data().bindPoses[place] : rootBone->toWorld();
}

Box SkinnedMeshRenderer::worldBounds() const {
    return localBounds().transformed(toWorld());
}

COMPONENT(LineRenderer)

Box LineRenderer::localBounds() const {
    // Must come before points[0] is read.
    if (points.empty()) return {};
    Box box{points[0], points[0]};
    for (Vec3 point : points) box.include(point);
    return box;
}

Box LineRenderer::worldBounds() const {
    return inWorld ? localBounds() : Renderer::worldBounds();
}

COMPONENT(SpriteRenderer)

Box SpriteRenderer::localBounds() const {
    // Turned towards the camera it may reach into any direction.
    return Box::around(Vec3(0), facesCamera ? Vec3(glm::max(size.x, size.y)) : Vec3(size, 0));
}

}  // namespace halvard
