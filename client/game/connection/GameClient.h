#pragma once

// One connection to a game server. MClient owns it.

#include <cmath>

#include "client/game/connection/GameSession.h"
#include "client/net/protocol/forward/account.h"
#include "engine/objects/Action.h"

namespace halvard {

class GameClient : public GameSession::Listener, public std::enable_shared_from_this<GameClient> {
public:
    GameClient(EServerType type, Action<SessionEventType> firstConnect)
        : CurrentEServerType(type), FirstConnectCB(std::move(firstConnect)) {}

    void Open(const GameSession::Open& open, const HostAddr& address);
    // For good, whatever the session is doing. Nobody hears of it any more.
    void Close();
    void GiveUp() { OnTransportEvent(TransportEventType::kStopped); }  // as if the line had gone
    bool isConnect() const { return isConnected_; }
    bool isInterrupted() const { return hasLostAnswer_.has_value(); }
    bool isClosed() const { return !session_; }
    bool Send(MessageType kind, const Rec<OrvMessage>& envelope);

    const EServerType CurrentEServerType;

private:
    void OnSessionEvent(SessionEventType) override;
    void OnTransportEvent(TransportEventType) override;
    void OnMessage(std::string_view wireName, const OrvMessage& envelope) override;

    std::unique_ptr<GameSession> session_;
    Action<SessionEventType> FirstConnectCB;
    bool isConnected_ = false;
    bool wasConnected_ = false;
    std::optional<bool> hasLostAnswer_;  // while the line is broken
    double resumedAt_ = -INFINITY;       // when it last was back
    bool mayRestart_ = false;            // once after each opening, unless the server has closed the session
};

}  // namespace halvard
