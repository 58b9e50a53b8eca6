/*
 * Provides the fixture that lets a client session talk to a test server and steers both from one
 * loop. A test sets the options, calls serve() and open(), sends texts either way and then runs
 * the loop until an event or a number of texts has come. The loop moves the session's clock, polls
 * the servers, updates the client and waits for the network thread, so session time passes there
 * alone. Events and texts pile up in members that the tests compare.
 */
#pragma once

// A session over real sockets, with a server that shares no code with it.

#include <gtest/gtest.h>

#include <boost/asio/post.hpp>
#include <chrono>
#include <future>
#include <nlohmann/json.hpp>

#include "client/net/protocol/session.h"
#include "client/net/session/IoContext.h"
#include "practice/wire/SessionServer.h"
#include "tests/session/SessionEvents.h"

namespace halvard {

using Texts = std::vector<std::string>;

struct EndToEnd : testing::Test {
    static constexpr int32_t kEcho = 99997;  // "pbuf_echo", which has one text

    std::unique_ptr<server::SessionServer> server, second;
    std::shared_ptr<OrvexSession> session;
    SessionOption sessionOption;
    TransportOption option;
    TransportProtocol protocol = TransportProtocol::kTcp;
    bool json = false;
    float pace = 0.05f;  // seconds between updates; time passes only in run()

    Texts atServer, atClient;  // the texts of the messages that have arrived
    SessionEvents events;

    EndToEnd() {
        OrvexMono::setClock([this] { return now_; });
        option.AutoReconnect = true;
        option.DisableNagle = true;
        option.ConnectionTimeout = 0;
        sessionOption.redirectTimeout = INT32_MAX;
    }
    ~EndToEnd() override {
        // Closing still runs an update that may read the clock, so the clock is given back
        // afterwards.
        close();
        OrvexMono::setClock({});
    }

    std::unique_ptr<server::SessionServer> serve(server::Settings settings = {}) {
        // The encoding, the reliability and the protocol are read here, so a test has to set them
        // before it calls serve().
        settings.json = json;
        settings.reliable = sessionOption.sessionReliability;
        auto made = std::make_unique<server::SessionServer>(settings, listen());
        made->onMessage = [this](server::Session&, const server::Message& message) {
            atServer.push_back(server::readText(message.body, {1, "msg", ""}, json));
        };
        return made;
    }

    void create(const std::string& serverKey) {
        // What an earlier session has left is cleared, so that a test can open several in a loop.
        events.text.clear();
        atServer.clear();
        atClient.clear();
        sessionOption.encryptionPublicKey = serverKey;
        session = OrvexSession::Create("127.0.0.1", sessionOption);
        // The handlers are in place before connect(), or the first events could be missed.
        events.listen(*session);
        session->DroppedMessageCallback.add([this](const std::string&, const SessionMessage& message) {
            events.add("dropped:" + textOf(message));
        });
        session->ReceivedMessageCallback.add([this](const std::string& type, const SessionMessage& message) {
            // Bare acknowledgements carry no text and would spoil the count of what has arrived.
            if (type != "_ack") atClient.push_back(textOf(message));
        });
    }

    void connect() {
        session->Connect(protocol, json ? OrvEncoding::kJson : OrvEncoding::kProtobuf, server->port(),
                         option);
    }

    void open() {
        create(server->publicKey());
        connect();
        runUntil("kConnected");
        // The events of the opening are dropped, so tests compare just what happens afterwards.
        events.text.clear();
    }

    void close() {
        // The destructor calls this too, after tests that have already closed their session.
        if (!session) return;
        OrvexSession::Destroy(session);
        OrvexMono::Update();
        session.reset();
        // The server must still exist at this point, so a test closes before it replaces the
        // server.
        EXPECT_EQ(server->faults, Texts());
    }

    // Raises an error when that never happens.
    template <class Until>
    void run(Until until) {
        // Patience is measured in real time, because the session's own clock may stand still when
        // pace is 0.
        const auto patience = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!until()) {
            if (std::chrono::steady_clock::now() > patience)
                throw std::runtime_error("waits in vain after: " + events.text);
            // At the usual pace this adds 500,000 ticks, a twentieth of a second.
            now_ += int64_t(pace * 10'000'000);
            server->poll();
            if (second) second->poll();
            OrvexMono::Update();
            // On a busy machine the session's time must not run away from the thread that moves its bytes.
            auto turn = std::make_shared<std::promise<void>>();
            const std::future<void> taken = turn->get_future();
            // The task shares ownership of the promise, because the waiting side may wake and
            // leave while set_value() is still returning.
            boost::asio::post(ioContext(), [turn] { turn->set_value(); });
            taken.wait();
        }
    }
    void runUntil(const std::string& event) {
        // The event must be the last one in the text when the loop looks. If another follows
        // within the same update, this waits on and in the end throws.
        run([&] { return events.text.ends_with(event); });
    }
    void runUntilArrived(size_t count) {
        run([&] { return atServer.size() >= count && atClient.size() >= count; });
    }

    SessionMessage makeMessage(const std::string& text) const {
        const std::string body = server::writeBody({{1, "msg", text}}, json);
        if (json) return makeRec<nlohmann::json>(nlohmann::json::parse(body));
        auto envelope = makeRec<OrvMessage>();
        // The echo message is written as raw bytes into the envelope's unknown fields: the text is
        // field 1 of a body, and that body is field 99997 of the envelope.
        envelope->unknownFields.edit() = server::writeBody({{kEcho, "", body}}, false);
        return envelope;
    }
    void sendFromClient(const std::string& text) { session->SendMessage("pbuf_echo", makeMessage(text)); }
    void sendFromServer(const std::string& text) {
        server->send(
            server->sessions.back(),
            {.type = "pbuf_echo", .kind = kEcho, .body = server::writeBody({{1, "msg", text}}, json)});
    }

private:
    std::unique_ptr<server::Listener> listen() const {
        switch (protocol) {
            case TransportProtocol::kUdp:
                return server::listenUdp();
            case TransportProtocol::kHttp:
                return server::listenTcp(server::speakHttp);
            case TransportProtocol::kWebsocket:
                return server::listenTcp(server::speakWebsocket);
            default:
                return server::listenTcp();
        }
    }

    // Undoes makeMessage(): with Protobuf it first takes the body out of the envelope and then the
    // text out of the body.
    std::string textOf(const SessionMessage& message) const {
        const std::string body =
            json ? message.json->dump()
                 : server::readText(message.envelope->unknownFields, {kEcho, "", ""}, false);
        return server::readText(body, {1, "msg", ""}, json);
    }

    int64_t now_ = 1;
};

}  // namespace halvard
