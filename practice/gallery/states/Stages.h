#pragma once

// The sample stages without a server and without units.

#include "engine/core/Math.h"
#include "engine/objects/Routine.h"

namespace halvard::gallery {

// Loads a scene, and its scenery as the field's camera sees it from behind a place. The bundle must be there.
Routine showStage(std::string scene, Vec3 place, float zoomOut = 0.5f, float rotation = -180);

}  // namespace halvard::gallery
