#pragma once

// From the login screens into the world, and back.

#include <cstdint>

#include "client/net/protocol/forward/account.h"
#include "client/ui/login/Entrance.h"

namespace halvard::UILogic {

// Through the queue, which the player can leave, and behind the wait indicator.
void ConnectToServer(uint32_t channel, EServerType type, uint64_t character, Action<ConnectResult> callback);
void showConnectFailure(ConnectResult result);  // unless the player knows already

// With the character that has logged in: into the stage where it was, or else home. The loading screen takes
// the place of the login screens. After a failure they are still there, and the player has been told.
void EnterLastStage(uint32_t channel, Action<bool> callback = {});

// From the world to the choice of a character, unless this one fights.
void CharacterLogOut(Action<bool> callback = {});

}  // namespace halvard::UILogic
