#pragma once

#include "client/net/protocol/forward/settings.h"
#include "practice/server/Character.h"

namespace halvard::practice {

// Whether a character's settings let it pick up loot of this kind, a DropItemLimit option.
bool picksUp(const Character& me, eGameOptionType kind);

}  // namespace halvard::practice
