#pragma once

// The server's side of sessions, for tests and as the base of other servers. It speaks the protocol by
// itself, without any code of the client's, and does what a test asks of it: see Trouble. Whoever owns it
// calls poll().

#include <deque>
#include <functional>
#include <list>
#include <optional>
#include <string>
#include <vector>

#include "practice/wire/Connection.h"

namespace halvard::server {

struct Session {
    std::string id;  // as messages carry it
    Connection* connection = nullptr;
    uint32_t sent = uint32_t(-5);           // the number of the last message; soon begins again at 0
    std::optional<uint32_t> received = {};  // of the last one that was accepted
    bool resumed = false;                   // and nothing was accepted since
    std::deque<Message> unacknowledged = {};
};

class SessionServer {
public:
    explicit SessionServer(Settings settings = {}, std::unique_ptr<Listener> listener = listenTcp());

    uint16_t port() const { return listener_->port(); }
    std::string publicKey() const { return toHex(key_.open); }

    // Moves bytes and handles what has come. Waits for that, but only for a moment.
    void poll();

    // Over a reliable session at once or after its next connection, else only while it is connected.
    void send(Session& session, Message message);
    void acknowledge(Session& session);
    void ping(Session& session, int64_t timestamp, const std::string& data);
    // To another server on this machine.
    void redirect(Session& session, int64_t port, const std::string& token);
    // Tells the client, and forgets the session.
    void end(Session& session);

    void refuse(bool refusing) { listener_->refuse(refusing); }
    // Closes all connections.
    void drop();

    Settings settings;
    Trouble trouble;
    std::list<Session> sessions;  // the newest last
    std::list<Connection> connections;

    // Gets each message of the game's, and the answers to pings.
    std::function<void(Session&, const Message&)> onMessage;
    // Gets every frame but those with keys, before its message is handled.
    std::function<void(const Frame&, const Message&)> onFrame;
    // What clients have done wrong; their connections were closed for it.
    std::vector<std::string> faults;

private:
    void handle(Connection& connection, const Message& message);
    Session* find(const std::string& id);
    void resume(Session& session, Connection& connection);
    void takeAck(Session& session, uint32_t ack);
    bool accept(Session& session, uint32_t seq);
    void answer(Session& session, const Message& message);
    void transmit(Session& session, Message message);

    const std::unique_ptr<Listener> listener_;
    const KeyPair key_;
};

}  // namespace halvard::server
