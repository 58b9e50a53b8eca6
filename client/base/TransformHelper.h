#pragma once

// Places objects in the tree of the scene, and finds them there.

#include <string_view>
#include <vector>

#include "engine/objects/SceneObject.h"

namespace halvard {

namespace TransformHelper {

void InitializeLocalTransform(SceneObject& target);  // exactly where its parent is
void InitializeWorldTransform(SceneObject& target);  // in the middle of the world

// Makes an object a child that lies exactly where its parent is. A missing one is told in the log.
void Attach(const Ref<SceneObject>& targetTransform, const Ref<SceneObject>& gobject);

// Children become top-level objects where they stand. The child, or none with an error in the log.
Ref<SceneObject> DetachChild(const Ref<SceneObject>& targetTransform, const Ref<SceneObject>& child);
Ref<SceneObject> DetachChild(const Ref<SceneObject>& targetTransform, std::string_view childName);
void DetachAllChildren(const Ref<SceneObject>& targetTransform);

// By name or path; none if there is none.
Ref<SceneObject> FindChild(const Ref<SceneObject>& targetTransform, std::string_view childName);

// The first active object with this name, ignoring case, among the root and all below it.
Ref<SceneObject> FindTransform(const Ref<SceneObject>& root, std::string_view name);
Ref<SceneObject> FindTransform(const std::vector<Ref<SceneObject>>& allTransforms, std::string_view name);

}  // namespace TransformHelper

namespace TransformExtension {

// Below an object, at any depth, inactive ones too. A child goes before all that lie deeper. The name may be
// a path.
Ref<SceneObject> FindTransform(const Ref<SceneObject>& t, std::string_view name);

void DestroyChildren(SceneObject& t);  // at once

void AttachTo(SceneObject& t, const Ref<SceneObject>& parent, bool doInit);  // as Attach, if asked for
void AttachTo(SceneObject& t, const Ref<SceneObject>& parent, Vec3 newLocalPos, Vec3 newLocalScale,
              Quat newLocalRot);

// Change one coordinate, and give the object.
template <int axis, Vec3 (SceneObject::*get)() const, void (SceneObject::*set)(Vec3)>
SceneObject& SetAxis(SceneObject& t, float value) {
    Vec3 vector = (t.*get)();
    vector[axis] = value;
    (t.*set)(vector);
    return t;
}
template <int axis>
inline constexpr auto SetWorld = SetAxis<axis, &SceneObject::position, &SceneObject::setPosition>;
template <int axis>
inline constexpr auto SetLocal = SetAxis<axis, &SceneObject::localPosition, &SceneObject::setLocalPosition>;
template <int axis>
inline constexpr auto SetScale = SetAxis<axis, &SceneObject::localScale, &SceneObject::setLocalScale>;
inline constexpr auto SetX = SetWorld<0>, SetY = SetWorld<1>, SetZ = SetWorld<2>;
inline constexpr auto SetLocalX = SetLocal<0>, SetLocalY = SetLocal<1>, SetLocalZ = SetLocal<2>;
inline constexpr auto SetLocalScaleX = SetScale<0>, SetLocalScaleY = SetScale<1>,
                      SetLocalScaleZ = SetScale<2>;

}  // namespace TransformExtension
}  // namespace halvard
