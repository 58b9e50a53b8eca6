#pragma once

// The plain layout of generated templates: everything in its own place, in the order of the tree.

#include "engine/ui/DefaultTemplate.h"

namespace halvard {

inline constexpr Color titleColor{0.97f, 0.86f, 0.62f, 1};

void layOutTemplate(SceneObject& root, const Plan& plan);
void layOutWidget(SceneObject& root, const Plan& plan);  // one whose plan has a size

// For hints of a class that knows better how its parts lie to each other, each in its parent; the outer ones
// come first.
void layOutPart(SceneObject& part, Vec2 middle, Vec2 size);

// Makes an object a sprite as large as the widest screen, behind all others.
void coverScreen(SceneObject& object);
// An object without a widget becomes a sprite.
Widget& widgetOf(SceneObject& object);

}  // namespace halvard
