#pragma once

// How the client brings the player back into the world: once the line is lost (UILogic::GameReConnect), or
// by itself (SignInSoon.cpp says when).

#include <cstdint>

#include "client/net/protocol/forward/account.h"
#include "engine/core/Rec.h"

namespace halvard::UIMgr {

// None unless the channel is listed and takes players.
Rec<SServerInfo> GetLastMyServerInfo(uint32_t lastServerChanel);

// The stage still stands: makes its units anew, and then refreshes what shows them.
void ReConnectLoadUnits();
void ReconnectCompleteRefreshEvents();

void CancelReconnect();  // whichever step it has reached

}  // namespace halvard::UIMgr

namespace halvard::UILogic {

// Ends a session that goes on, for a login brings what that has lost. A player who need not notice sees a
// sign only if it takes long.
void signInAgain(bool isNoticed);

}  // namespace halvard::UILogic
