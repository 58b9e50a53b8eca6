#pragma once

// A server that a test plays by hand, behind links without sockets.

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <vector>

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/session.h"
#include "client/net/session/Frame.h"
#include "client/net/session/Link.h"

namespace halvard {

class FakeServer {
public:
    struct Connection {
        HostAddr address;
        Link::News toClient;
        FrameReader fromClient;
        bool open = true;
        bool stuck = false;  // what the client sends stays on its way
    };

    std::vector<std::shared_ptr<Connection>> connections;  // one per attempt, oldest first
    Connection& last() { return *connections.back(); }

    OpenLink opener() {
        return [this](TransportProtocol, const HostAddr& address, const TransportOption&) {
            connections.push_back(std::make_shared<Connection>(Connection{address, {}, {}}));
            return std::make_unique<FakeLink>(connections.back());
        };
    }

    // Accepts the latest connection and greets the client.
    void accept(const std::string& offer = "") {
        last().toClient.connected = true;
        greet(offer);
    }
    void greet(const std::string& offer) { sendBytes("VER:1\nLEN:0\nENC:HELLO!-" + offer + "\n\n"); }

    void send(const OrvMessage& message) {
        std::string body;
        EXPECT_FALSE(encode(message, body));
        sendBytes("VER:1\nLEN:" + std::to_string(body.size()) + "\n\n" + body);
    }
    void sendBytes(const std::string& bytes) { last().toClient.bytes += bytes; }
    void drop() { last().toClient.error = TransportError{TransportError::kDisconnected, "dropped"}; }

    // What has come on the latest connection since the last call.
    std::vector<OrvMessage> received() {
        std::vector<OrvMessage> messages;
        for (Frame frame; last().fromClient.next(frame);)
            EXPECT_FALSE(decode(messages.emplace_back(), {frame.body.data(), frame.body.size()}));
        return messages;
    }

private:
    struct FakeLink : Link {
        explicit FakeLink(std::shared_ptr<Connection> to) : connection(std::move(to)) {}
        ~FakeLink() override { connection->open = false; }

        News poll() override { return std::exchange(connection->toClient, {}); }
        void send(std::string frame) override { connection->fromClient.append(frame); }
        bool sending() const override { return connection->stuck; }

        std::shared_ptr<Connection> connection;
    };
};

}  // namespace halvard
