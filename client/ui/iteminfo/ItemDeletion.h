#pragma once

// Deleting an owned thing, with its questions: of a stack how many, and whether the player is sure.

#include "client/game/rules/items/LowMainObject.h"
#include "engine/objects/Action.h"

namespace halvard::UIItemInfoHelper {

// What goes is this thing, whatever is shown by then, and only if it still may. The player is told of a
// refusal; the callback runs only after a success.
void askToDelete(const ItemObject& thing, Action<> deleted);

}  // namespace halvard::UIItemInfoHelper
