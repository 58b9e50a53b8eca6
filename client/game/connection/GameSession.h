#pragma once

// What the game connection needs of a session with a server. Tests and the practice server bring their own.

#include <functional>
#include <memory>
#include <string>

#include "client/net/protocol/forward/session.h"
#include "client/net/session/SessionTypes.h"
#include "engine/core/Rec.h"

namespace halvard {

enum class MessageType : int32_t;

// Destroying it closes it.
class GameSession {
public:
    // A session calls it from the frame loop, never from inside its own making or one of its operations. Any
    // call may destroy the session.
    class Listener {
    public:
        virtual ~Listener() = default;
        // A connection begins with kOpened, the transport's kStarted and kConnected. It is lost with the
        // transport's kStopped and then the session's.
        virtual void OnSessionEvent(SessionEventType) = 0;
        virtual void OnTransportEvent(TransportEventType) = 0;
        virtual void OnMessage(std::string_view wireName, const OrvMessage& envelope) = 0;
    };
    using Open = std::function<std::unique_ptr<GameSession>(const HostAddr&, std::weak_ptr<Listener>)>;

    virtual ~GameSession() = default;
    virtual bool Send(MessageType kind, const Rec<OrvMessage>& envelope) = 0;  // false if it was dropped
    virtual void Reconnect() = 0;                                              // after it has stopped
};

// Over TCP, as the boot configuration wants it.
std::unique_ptr<GameSession> openNetworkSession(const HostAddr&, std::weak_ptr<GameSession::Listener>);

namespace MClient {
// From now until the engine ends, StartGame opens its sessions in this way.
void useSessions(GameSession::Open open);
}  // namespace MClient

}  // namespace halvard
