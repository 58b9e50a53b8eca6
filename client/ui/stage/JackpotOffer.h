#pragma once

// A jackpot that the player has won and not yet played to its end.

#include <string>

#include "engine/objects/Action.h"
#include "engine/objects/Routine.h"

namespace halvard {

// Asks with this text whether to go on with it. Without one, nothing shows and neither action runs.
Routine offerOpenJackpot(float delay, std::string text, Action<> onSuccess, Action<> onCancel,
                         bool showCancelBtn);

}  // namespace halvard
