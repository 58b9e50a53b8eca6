#pragma once

// Sends the use of an item. Screens begin with UseItem of ItemActions.h, which checks more.

#include "client/world/hero/UseItemRequests.h"

namespace halvard::UILogic {

// With its sound, and after a stop or a question if its type needs one.
void ServerUseItem(const ItemUse& use, Action<bool> successCallback = {});
// At once.
void OnServerUseItem(bool isShowIndicator, const ItemUse& use, Action<bool> successCallback = {});

}  // namespace halvard::UILogic
