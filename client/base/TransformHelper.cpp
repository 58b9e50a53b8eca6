/*
 * Moves objects between parents, resets where they stand, and searches the tree by name. Functions
 * that check their arguments report a missing one in the log and leave the tree as it is. The
 * searches differ: TransformHelper::FindTransform ignores case and, from a root, stays out of
 * inactive branches, while the one in TransformExtension compares exactly, accepts paths and
 * enters inactive objects. Attaching sets the parent before the local values, because those are
 * measured from it.
 */
#include "client/base/TransformHelper.h"

#include "engine/core/Log.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

// True, with the complaint in the log, if an argument is missing.
bool lacks(bool isMissing, std::string_view operation, std::string_view complaint) {
    if (isMissing) logError(formatText("[CustomMsg] [TransformHelper::{0}] {1}", operation, complaint));
    return isMissing;
}

bool lacksParent(const Ref<SceneObject>& targetTransform, std::string_view operation) {
    return lacks(!targetTransform, operation, "targetTransform is null.");
}

bool lacksName(std::string_view childName, std::string_view operation) {
    return lacks(childName.empty(), operation, "childName is null or empty.");
}

// As SceneObject::child, for a search in which most tries fail: those are no sign of a bad template.
Ref<SceneObject> childAt(const SceneObject& parent, std::string_view path) {
    // "a/b/c" is looked up as "a" here and as "b/c" below it. The first child with the right name
    // decides: if the rest of the path fails under it, later children of the same name are not
    // tried.
    const size_t slash = path.find('/');
    for (int i = 0; i < parent.childCount(); ++i)
        if (auto child = parent.child(i); child->name() == path.substr(0, slash))
            return slash == path.npos ? child : childAt(*child, path.substr(slash + 1));
    return nullptr;
}

}  // namespace

void TransformHelper::InitializeLocalTransform(SceneObject& target) {
    target.setLocalPosition(Vec3(0));
    target.setLocalRotation(noRotation);
    target.setLocalScale(Vec3(1));
}

void TransformHelper::InitializeWorldTransform(SceneObject& target) {
    target.setPosition(Vec3(0));
    target.setRotation(noRotation);
    // Only position and rotation are set in the world; the scale is the local one, so that of a
    // parent still applies.
    target.setLocalScale(Vec3(1));
}

void TransformHelper::Attach(const Ref<SceneObject>& targetTransform, const Ref<SceneObject>& gobject) {
    if (!targetTransform) return logError("[CustomMsg]  [TransformHelper::Attach] targetTransform is null.");
    if (!gobject) return logError("[CustomMsg]  [TransformHelper::Attach] gobject is null.");
    gobject->setParent(targetTransform, false);
    InitializeLocalTransform(*gobject);
}

Ref<SceneObject> TransformHelper::DetachChild(const Ref<SceneObject>& targetTransform,
                                              const Ref<SceneObject>& child) {
    if (lacksParent(targetTransform, "DetachChild")) return nullptr;
    if (child)
        child->setParent(nullptr);
    else
        logError("[CustomMsg] [[TransformHelper::DetachChild] Transform was not found.");
    return child;
}

Ref<SceneObject> TransformHelper::DetachChild(const Ref<SceneObject>& targetTransform,
                                              std::string_view childName) {
    if (lacksParent(targetTransform, "DetachChild") || lacksName(childName, "DetachChild")) return nullptr;
    // A name that finds nothing arrives there as a missing child, which is logged.
    return DetachChild(targetTransform, targetTransform->child(childName));
}

void TransformHelper::DetachAllChildren(const Ref<SceneObject>& targetTransform) {
    if (lacksParent(targetTransform, "DetachAllChildren")) return;
    // Each detached child leaves the list and the next moves up to index 0. An index counted
    // upwards would skip some: once A of A, B, C is gone, index 1 is C.
    for (int left = targetTransform->childCount(); left > 0; --left)
        targetTransform->child(0)->setParent(nullptr);
}

Ref<SceneObject> TransformHelper::FindChild(const Ref<SceneObject>& targetTransform,
                                            std::string_view childName) {
    if (lacksParent(targetTransform, "FindChild") || lacksName(childName, "FindChild")) return nullptr;
    return targetTransform->child(childName);
}

Ref<SceneObject> TransformHelper::FindTransform(const std::vector<Ref<SceneObject>>& allTransforms,
                                                std::string_view name) {
    // Goes by the order of the list and passes over missing entries; unlike the search from a root
    // it takes inactive objects too.
    for (const auto& object : allTransforms)
        if (object && equalIgnoringCase(object->name(), name)) return object;
    return nullptr;
}

Ref<SceneObject> TransformHelper::FindTransform(const Ref<SceneObject>& root, std::string_view name) {
    // An inactive object ends its whole branch. One child's branch is finished before the next
    // begins, so a deep match under the first child beats the second child itself.
    if (!root->activeInHierarchy()) return nullptr;
    if (equalIgnoringCase(root->name(), name)) return root;
    for (int i = 0; i < root->childCount(); ++i)
        if (auto found = FindTransform(root->child(i), name)) return found;
    return nullptr;
}

Ref<SceneObject> TransformExtension::FindTransform(const Ref<SceneObject>& t, std::string_view name) {
    // Direct children, or the path from here, are tried before going deeper; t itself is not
    // compared. The branches then follow one after the other, so a match deep in the first is
    // taken before a shallower one in the second.
    if (auto child = childAt(*t, name)) return child;
    for (int i = 0; i < t->childCount(); ++i)
        if (auto found = FindTransform(t->child(i), name)) return found;
    return nullptr;
}

void TransformExtension::DestroyChildren(SceneObject& t) {
    std::vector<Ref<SceneObject>> children;  // one that is being destroyed already stays listed for now
    // All children are noted before the first is destroyed, so the loop does not depend on indexes
    // that change meanwhile.
    for (int i = 0; i < t.childCount(); ++i) children.push_back(t.child(i));
    for (const auto& child : children) destroyNow(child);
}

void TransformExtension::AttachTo(SceneObject& t, const Ref<SceneObject>& parent, bool doInit) {
    t.setParent(parent);
    if (doInit) TransformHelper::InitializeLocalTransform(t);
}

void TransformExtension::AttachTo(SceneObject& t, const Ref<SceneObject>& parent, Vec3 newLocalPos,
                                  Vec3 newLocalScale, Quat newLocalRot) {
    t.setParent(parent, false);
    t.setLocalPosition(newLocalPos);
    t.setLocalScale(newLocalScale);
    t.setLocalRotation(newLocalRot);
}

}  // namespace halvard
