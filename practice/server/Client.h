#pragma once

// The server's end of one connection.

#include <deque>

#include "client/net/protocol/errors.h"

namespace halvard::practice {

struct Account;
class Character;
class Server;

struct Packet {
    MessageType kind;
    std::string bytes;

    static Packet of(const Message& message, MessageType kind);
    Rec<Message> open() const;  // none if the bytes are not of this kind
};

class Client {
public:
    explicit Client(Server& server) : server(server) {}

    Server& server;
    Account* account = nullptr;  // once it has shown its key
    Character* character = nullptr;

    // The reply is in the outbox when this returns. What no client may send closes the connection.
    void receive(const Packet& packet);
    template <class T>
    void receive(const T& request) {
        receive(Packet::of(request, T::kind));
    }

    std::deque<Packet> outbox;  // for whoever carries the connection to empty
    template <class T>
    void send(const T& message) {
        send(message, T::kind);
    }
    void send(const Message& message, MessageType kind);
    // In place of the reply to the request that is being handled.
    void refuse(NetError code = NetError::NotData);

    void logOut();  // its character leaves the game
    void close();   // from either side; what is in the outbox still goes
    bool closed() const { return closed_; }

private:
    void handle(const Packet& packet);
    void answerUnknown();

    MessageType handled_{};
    bool closed_ = false;
};

}  // namespace halvard::practice
