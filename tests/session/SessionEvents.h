/*
 * Subscribes to a session's callbacks and appends each call to one text, so that a test can check
 * what happened, and in which order, with a single comparison.
 */
#pragma once

// What a game hears of its session, as one text: "kOpened tcp.kStarted kConnected !kDisconnected".

#include <array>
#include <string>
#include <string_view>

#include "client/net/session/OrvexSession.h"

namespace halvard {

struct SessionEvents {
    std::string text;

    void add(std::string_view event) { text.append(text.empty() ? "" : " ").append(event); }

    void listen(OrvexSession& session) {
        // The three handlers keep a pointer to this object, so it must stay in place for as long
        // as the session can call them.
        session.SessionEventCallback.add(
            [this](SessionEventType type, const std::string&) { add(nameOf(type)); });
        session.TransportEventCallback.add([this](TransportProtocol protocol, TransportEventType type) {
            // The protocol's number is the index, so names must keep the enum's order.
            constexpr std::array names = {"", "tcp.", "udp.", "http.", "websocket."};
            add(names[size_t(protocol)] + std::string(nameOf(type)));
        });
        session.TransportErrorCallback.add([this](TransportProtocol, const TransportError& error) {
            add("!" + std::string(nameOf(error.type)));
        });
    }
};

}  // namespace halvard
