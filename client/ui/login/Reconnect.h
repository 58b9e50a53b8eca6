#pragma once

// Steps of the reconnect that UILogic::GameReConnect starts.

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
