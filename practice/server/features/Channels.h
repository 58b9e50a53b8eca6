#pragma once

// The village has several channels, whose people do not see each other. Everybody comes to the first.

#include "practice/server/Stage.h"

namespace halvard::practice {

// Where a character goes that has loaded its stage.
Stage& destinationOf(Character& me);

}  // namespace halvard::practice
