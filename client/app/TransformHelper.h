#pragma once

// Places objects in the tree of the scene, and finds them there.

#include <string_view>

#include "engine/core/SceneObject.h"

namespace halvard {

namespace TransformHelper {

void InitializeLocalTransform(SceneObject& target);  // exactly where its parent is
void InitializeWorldTransform(SceneObject& target);  // in the middle of the world

// Makes an object a child that lies exactly where its parent is. A missing one is told in the log.
void Attach(const Ref<SceneObject>& targetTransform, const Ref<SceneObject>& gobject);

// The first active object with this name, ignoring case, among the root and all below it.
Ref<SceneObject> FindTransform(const Ref<SceneObject>& root, std::string_view name);

}  // namespace TransformHelper

namespace TransformExtension {

// Below an object, at any depth, inactive ones too. A child goes before all that lie deeper.
Ref<SceneObject> FindTransform(const Ref<SceneObject>& t, std::string_view name);

void DestroyChildren(SceneObject& t);  // at once

}  // namespace TransformExtension
}  // namespace halvard
