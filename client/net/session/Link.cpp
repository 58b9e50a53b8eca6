/*
 * Picks the function that opens a link for the given protocol and returns its new link to the
 * caller, who owns it.
 */
#include "client/net/session/Link.h"

namespace halvard {

std::unique_ptr<Link> openLink(TransportProtocol protocol, const HostAddr& address,
                               const TransportOption& option) {
    switch (protocol) {
        case TransportProtocol::kUdp:
            return openUdpLink(address, option);
        case TransportProtocol::kHttp:
            return openHttpLink(address, option);
        case TransportProtocol::kWebsocket:
            return openWebsocketLink(address, option);
        // TCP also serves as the choice for any value not listed above.
        default:
            return openTcpLink(address, option);
    }
}

}  // namespace halvard
