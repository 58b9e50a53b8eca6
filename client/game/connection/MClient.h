#pragma once

// The connection to the game server. The requests stand by feature in client/game/requests/.

#include <cstdint>
#include <string>

#include "client/net/protocol/forward/account.h"
#include "client/net/session/SessionTypes.h"
#include "engine/objects/Action.h"

namespace halvard::MClient {

// Tells only the first event of the new connection. Does nothing while there is one.
void StartGame(const std::string& host, uint16_t port, EServerType, Action<SessionEventType> callback);
bool isConnect();
bool isInterrupted();             // the line is broken, but the session may go on
EServerType CurrentServerType();  // eST_None without a connection
// Drops the connection.
void ClearGameClient();
// And forgets all requests.
void ClearClient();
// It is of no use any more: what follows is what follows a lost one.
void GiveUpConnection();

}  // namespace halvard::MClient
