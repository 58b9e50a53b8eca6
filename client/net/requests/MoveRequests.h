#pragma once

// Where the main character goes.

#include "engine/core/Math.h"

namespace halvard::MClient {

// Starts the walk and tells the server; false if the character cannot move now.
bool SetMoveTarget(Vec3 pos, bool isNpcMove);

}  // namespace halvard::MClient
