/*
 * Plays the server for the client under test by putting a scripted session in place of a real
 * connection. What the client sends is decoded and kept in a list, and what the test sends is
 * wrapped in an envelope and handed to the client's listener. The constructor starts the client
 * and opens the session, so a derived test begins connected.
 */
#include "tests/client/game/NetTest.h"

#include "client/game/boot/Auth.h"
#include "client/game/connection/MClient.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/errors.h"

namespace halvard {

struct NetTest::Session : GameSession {
    explicit Session(NetTest& test) : test(test) {}

    bool Send(MessageType kind, const Rec<OrvMessage>& envelope) override {
        // Decoding the envelope again lets a test see what survived encoding, not the object that
        // the client passed in.
        if (test.isOpen_) test.sent.push_back(OrvexMessage::GetMessage(*envelope, kind));
        return test.isOpen_;
    }
    void Reconnect() override { ++test.restarts; }

    NetTest& test;
};

NetTest::NetTest() {
    // With no path set, the errors that tests provoke are not uploaded.
    Auth::instance().ServerErrorCodeLogPath.clear();
    // The factory has to be in place before StartGame, which asks for the session that openSession
    // then needs.
    MClient::useSessions([this](const HostAddr& to, std::weak_ptr<GameSession::Listener> listener) {
        ++sessions;
        address = to;
        client_ = std::move(listener);
        isOpen_ = false;
        return std::make_unique<Session>(*this);
    });
    MClient::StartGame("game", 1, EServerType::eST_Game, {});
    openSession();
}

NetTest::~NetTest() {
    // The session and the factory refer to this fixture, so the client is cleared while the
    // members still exist.
    MClient::ClearClient();
}

void NetTest::openSession() {
    const auto listener = client();
    ASSERT_TRUE(listener);
    // Set before the events, so that whatever the client sends in answer to them is accepted and
    // recorded.
    isOpen_ = true;
    listener->OnSessionEvent(SessionEventType::kOpened);
    listener->OnTransportEvent(TransportEventType::kStarted);
    listener->OnSessionEvent(SessionEventType::kConnected);
}

void NetTest::loseSession() {
    const auto listener = client();
    ASSERT_TRUE(listener);
    isOpen_ = false;
    listener->OnTransportEvent(TransportEventType::kStopped);
    listener->OnSessionEvent(SessionEventType::kStopped);
}

void NetTest::receive(const Message& message, MessageType kind) {
    if (const auto listener = client())
        listener->OnMessage(MessageTable::Lookup(kind), *OrvexMessage::CreateOrvMessage(message, kind));
}

void NetTest::refuse(MessageType awaited, int32_t code) {
    // The error names the reply it replaces, which tells the client which request has failed.
    receive(ResError{.Code = code, .PacketName = MessageTable::Lookup(awaited)});
}

Action<const AnyOutcome&> NetTest::notes(std::string name) {
    return [this, name](const AnyOutcome& outcome) {
        called += name + (outcome ? ":ok " : outcome.error ? ":refused " : ":failed ");
    };
}

}  // namespace halvard
