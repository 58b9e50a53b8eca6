/*
 * Resets the placement of scene objects, hangs one under another and searches the tree by name in
 * two ways. Attach builds on the local reset, while the two searches are separate recursions that
 * differ in order, case and treatment of inactive objects.
 */
#include "client/app/TransformHelper.h"

#include "engine/core/Log.h"

namespace halvard {

void TransformHelper::InitializeLocalTransform(SceneObject& target) {
    target.setLocalPosition(Vec3(0));
    target.setLocalRotation(noRotation);
    target.setLocalScale(Vec3(1));
}

void TransformHelper::InitializeWorldTransform(SceneObject& target) {
    target.setPosition(Vec3(0));
    target.setRotation(noRotation);
    // The scale is relative to the parent even here, so a scaled parent still shows in the size.
    target.setLocalScale(Vec3(1));
}

void TransformHelper::Attach(const Ref<SceneObject>& targetTransform, const Ref<SceneObject>& gobject) {
    if (!targetTransform) return logError("[CustomMsg]  [TransformHelper::Attach] targetTransform is null.");
    if (!gobject) return logError("[CustomMsg]  [TransformHelper::Attach] gobject is null.");
    gobject->setParent(targetTransform, false);
    InitializeLocalTransform(*gobject);
}

Ref<SceneObject> TransformHelper::FindTransform(const Ref<SceneObject>& root, std::string_view name) {
    // An inactive object ends the search of its whole branch. The root is used without a test, so
    // it must not be null.
    if (!root->activeInHierarchy()) return nullptr;
    if (equalIgnoringCase(root->name(), name)) return root;
    for (int i = 0; i < root->childCount(); ++i)
        if (auto found = FindTransform(root->child(i), name)) return found;
    return nullptr;
}

Ref<SceneObject> TransformExtension::FindTransform(const Ref<SceneObject>& t, std::string_view name) {
    // Direct children are compared before the second loop descends. Deeper down the order is by
    // branch: with children A and B, a match far inside A comes before a direct child of B.
    for (int i = 0; i < t->childCount(); ++i)
        if (t->child(i)->name() == name) return t->child(i);
    for (int i = 0; i < t->childCount(); ++i)
        if (auto found = FindTransform(t->child(i), name)) return found;
    return nullptr;
}

// Takes the first child again and again, which ends only because each destroyNow lowers the count
// at once.
void TransformExtension::DestroyChildren(SceneObject& t) {
    while (t.childCount() > 0) destroyNow(t.child(0));
}

}  // namespace halvard
