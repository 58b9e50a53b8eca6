#pragma once

// What input, camera, scenery and sound tell and hear.

#include "client/base/Event.h"

namespace halvard {

EVENT(CameraRotationUpdate)  // the player has turned the camera
EVENT(StageAreaChangeUpdateEvent)
EVENT(SetNaturalEventOption, bool /*isShown*/)  // scenery makes way for a presentation, and comes back

}  // namespace halvard
