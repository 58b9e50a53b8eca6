#pragma once

// How the library addresses web servers.

#include <string>

#include "client/net/session/SessionTypes.h"
#include "engine/services/WebRequest.h"

namespace halvard {

// "example.com:80", or "[::1]:80"
inline std::string hostAndPort(const HostAddr& address) {
    const bool ipv6 = address.host.find(':') != std::string::npos && !address.host.starts_with('[');
    return (ipv6 ? "[" + address.host + "]" : address.host) + ":" + std::to_string(address.port);
}

inline std::string webAddress(const HostAddr& address, bool https) {
    return (https ? "https://" : "http://") + hostAndPort(address);
}

// A GET that may take as long as it needs, but fails when the server is silent for half a minute.
inline WebQuery patientQuery(std::string address) {
    return {.address = std::move(address), .connectTimeout = 30, .idleTimeout = 30};
}

}  // namespace halvard
