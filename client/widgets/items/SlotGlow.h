#pragma once

#include "engine/objects/SceneObject.h"

namespace halvard {

// A flash over a slot that was chosen. The depth decides what it lies over.
void glowOn(SceneObject* slot, int depth, float seconds = 3, Vec3 place = Vec3(0));

}  // namespace halvard
