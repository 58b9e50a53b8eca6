#pragma once

// What sessions tell developers; players' builds stay silent. Never give it an id or a token.

#include <string_view>

#include "client/net/session/SessionTypes.h"
#include "engine/core/Log.h"
#include "engine/text/Format.h"

namespace halvard {

template <class... Values>
void sessionLog(std::string_view format, const Values&... values) {
    if (isDevelopmentBuild()) logMessage(formatText(format, values...));
}

// The name of a protocol in logs and errors.
constexpr std::string_view convertString(TransportProtocol protocol) {
    switch (protocol) {
        case TransportProtocol::kTcp:
            return "TCP";
        case TransportProtocol::kUdp:
            return "UDP";
        case TransportProtocol::kHttp:
            return "HTTP";
        case TransportProtocol::kWebsocket:
            return "Websocket";
        default:
            return "Protocol-required";
    }
}

}  // namespace halvard
