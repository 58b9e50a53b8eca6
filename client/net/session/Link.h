#pragma once

// The wire under a transport: one connection that carries frames. Framing, ciphers and delivery lie above it,
// so that a protocol is one small class here.

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "client/net/session/SessionTypes.h"

namespace halvard {

class Link {
public:
    struct News {
        bool connected = false;
        std::string bytes;  // received since the last call
        // The connection ended after these bytes; kNone: as it should.
        std::optional<TransportError> error;
    };

    // Closes the connection at once, without waiting.
    virtual ~Link() = default;

    virtual News poll() = 0;
    virtual void send(std::string frame) = 0;
    virtual bool sending() const = 0;  // frames are still on their way out
};

using OpenLink =
    std::function<std::unique_ptr<Link>(TransportProtocol, const HostAddr&, const TransportOption&)>;

// Connects in the background. Resolving and connecting have no time limit of their own.
std::unique_ptr<Link> openLink(TransportProtocol protocol, const HostAddr& address,
                               const TransportOption& option);

std::unique_ptr<Link> openTcpLink(const HostAddr& address, const TransportOption& option);
std::unique_ptr<Link> openUdpLink(const HostAddr& address, const TransportOption& option);
std::unique_ptr<Link> openHttpLink(const HostAddr& address, const TransportOption& option);
std::unique_ptr<Link> openWebsocketLink(const HostAddr& address, const TransportOption& option);

}  // namespace halvard
