#pragma once

// What happens when the player acts on something that the character owns. The server decides; these rules
// spare the player a refusal, and open the screen that a thing needs.

#include "client/data/ItemObject.h"
#include "client/game/rules/items/UseRules.h"
#include "engine/objects/Action.h"

namespace halvard {

namespace UILogic {

// False if a rule refuses; the player is told why, but of most reasons not with AutoUse. The callback learns
// whether it worked, unless a screen is opened instead.
bool UseItem(eActionType CurrentActionType, const ItemObject& MainObject, Action<bool> CB = {},
             bool AutoUse = false);

}  // namespace UILogic
}  // namespace halvard
