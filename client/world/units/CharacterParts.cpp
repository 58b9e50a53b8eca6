/*
 * Finds named objects in a model's tree and hangs weapons, parts and effects on them. A weapon is
 * attached whole and replaces what hung there, while a part gives its skinned meshes to the
 * character, whose skeleton they then follow. A tracker remembers what it has attached, so that
 * all of it can be shown or destroyed together.
 */
#include "client/world/units/CharacterParts.h"

#include "client/base/TransformHelper.h"
#include "engine/core/Log.h"
#include "engine/world/Collider.h"

namespace halvard {

COMPONENT(AttachableObject)
COMPONENT(CharacterParts)
COMPONENT(BoneAttachmentPoint)
COMPONENT(LinkTopOffset)

static Ref<SceneObject> firstInTree(SceneObject& root, auto matches) {
    Ref<SceneObject> found;
    root.eachInTree([&](SceneObject& object) {
        // The walk goes on after a match, so testing `found` is what keeps the first one.
        if (!found && matches(object.name())) found = &object;
    });
    return found;
}

Ref<SceneObject> CharacterParts::FindTransform(SceneObject& model, std::string_view name) {
    return firstInTree(model, [name](std::string_view own) { return equalIgnoringCase(own, name); });
}

Ref<SceneObject> CharacterParts::FindChild(SceneObject& parent, std::string_view name) {
    return firstInTree(parent, [name](std::string_view own) { return own == name; });
}

void CharacterParts::AttachWeapon(const Ref<SceneObject>& weapon, const Ref<SceneObject>& parent) {
    if (!weapon) return logError("[CustomMsg] [CharacterParts::AttachWeapon] Model is null.");
    if (!parent) return logError("[CustomMsg] [CharacterParts::AttachWeapon] Parent is null.");
    // Released first, since the weapon may already hang on this very parent and would be destroyed
    // with the other children.
    weapon->setParent(nullptr);
    TransformExtension::DestroyChildren(*parent);
    TransformHelper::Attach(parent, weapon);
}

void CharacterParts::AttachWeapon(SceneObject& root, std::string_view parentName,
                                  const Ref<SceneObject>& weapon) {
    AttachWeapon(weapon, FindTransform(root, parentName));
}

void CharacterParts::AttachParts(SceneObject& parent, const Ref<SceneObject>& part) {
    const auto skeleton = FindChild(parent, skeletonName);
    const auto meshes = part->allInChildren<SkinnedMeshRenderer>();
    // Without a skeleton or a mesh the part is left as it is, neither glued nor destroyed.
    if (!skeleton || meshes.empty()) return;
    for (const auto& mesh : meshes) {
        mesh->follow(*skeleton);
        mesh->object()->setParent(&parent);
    }
    // A part that bears a mesh itself was moved to the character in the loop, and destroying it
    // would take that mesh along. Otherwise only the holder of the meshes is left.
    if (!part->get<SkinnedMeshRenderer>()) destroyNow(part);
}

void CharacterParts::DetachParts(SceneObject& part) {
    for (const auto& mesh : part.allInChildren<SkinnedMeshRenderer>()) {
        mesh->object()->setParent(nullptr);
        // The mesh lets go of the skeleton it followed, which may be destroyed before it.
        mesh->bones.clear();
        mesh->rootBone = nullptr;
    }
}

void CharacterParts::CleanAllParts(SceneObject& character) {
    if (const auto hand = FindTransform(character, "link_righthand"))
        TransformHelper::DetachAllChildren(hand);
}

void AttachedObjectTracker::AttachObject(std::string_view transformPath,
                                         const Ref<SceneObject>& attachObject) {
    if (transformPath.empty())
        return logError("[CustomMsg]  [AttachedObjectTracker::AttachObject] transformPath is null or empty.");
    if (!attachObject)
        return logError("[CustomMsg]  [AttachedObjectTracker::AttachObject] attachObject is null.");
    AttachObject(mRootTransform->child(transformPath), attachObject);
}

void AttachedObjectTracker::AttachObject(const Ref<SceneObject>& targetTransform,
                                         const Ref<SceneObject>& attachObject) {
    if (!targetTransform)
        return logError("[CustomMsg] [AttachedObjectTracker::AttachObject] targetTransform is null.");
    if (!attachObject)
        return logError("[CustomMsg] [AttachedObjectTracker::AttachObject] attachObject is null.");
    TransformHelper::Attach(targetTransform, attachObject);
    mAttachedObjects.push_back(attachObject);
}

void AttachedObjectTracker::SetActiveAll() {
    // Objects are tested when they are attached, but may have been destroyed by others since.
    for (const auto& object : mAttachedObjects)
        if (object) object->setActive(true);
}

void AttachedObjectTracker::Destroy() {
    for (const auto& object : std::exchange(mAttachedObjects, {}))
        if (object) destroyNow(object);
}

void LinkTopOffset::SetPosition() {
    const auto box = object()->inParents<BoxCollider>();
    if (!box) return;
    const Vec3 owner = box->object()->position();
    // The height comes from the top of the box and not from the owner's position: a top at 2.5 and
    // an offsetY of 0.5 give 3.
    object()->setPosition({owner.x, box->worldBounds().max.y + offsetY, owner.z});
}

}  // namespace halvard
