#pragma once

// For a network that lets no TCP connection through: MClient::useSessions(openHttpSession).

#include "client/game/connection/GameSession.h"

namespace halvard {

// Unencrypted, whatever the boot configuration says.
std::unique_ptr<GameSession> openHttpSession(const HostAddr&, std::weak_ptr<GameSession::Listener>);

}  // namespace halvard
