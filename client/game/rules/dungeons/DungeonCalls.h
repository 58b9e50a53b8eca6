#pragma once

#include "engine/objects/Action.h"

namespace halvard::UILogic {

// Asks the server for the dungeon times of the character.
void UnitDungeonInfoList(Action<bool> callback);
// And for the list of dungeons, unless it is held.
void ServerGetDungeonInfoList(Action<bool> SuccessCb);

}  // namespace halvard::UILogic
