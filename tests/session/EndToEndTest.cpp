// The session over real sockets, with a server that shares no code with it.

#include <gtest/gtest.h>

#include <chrono>
#include <nlohmann/json.hpp>
#include <random>

#include "client/net/protocol/session.h"
#include "client/net/session/OrvexCompressor.h"
#include "client/net/session/OrvexSession.h"
#include "tests/session/server/SessionServer.h"
#include "tests/support/ExpectLog.h"

namespace halvard {
namespace {

using server::SessionServer;
using Texts = std::vector<std::string>;

constexpr int32_t kEcho = 99997;  // a kind of message with one text

// A session with a server. Time passes only in run().
struct EndToEnd : testing::Test {
    std::unique_ptr<SessionServer> server;
    std::shared_ptr<OrvexSession> session;
    SessionOption sessionOption;
    TransportOption option;
    bool json = false;

    Texts atServer, atClient;  // the texts of the messages that have arrived
    std::string events;

    EndToEnd() {
        OrvexMono::setClock([this] { return now_; });
        option.AutoReconnect = true;
        option.DisableNagle = true;
        option.ConnectionTimeout = 1000;
    }
    ~EndToEnd() override {
        close();
        OrvexMono::setClock({});
    }

    void serve(server::Settings settings = {}) {
        settings.json = json;
        settings.reliable = sessionOption.sessionReliability;
        server = std::make_unique<SessionServer>(settings);
        server->onMessage = [this](server::Session&, const server::Message& message) {
            atServer.push_back(textOf(message.body));
        };
    }

    void prepare() {
        events.clear();
        atServer.clear();
        atClient.clear();
        sessionOption.encryptionPublicKey = server->publicKey();
        session = OrvexSession::Create("127.0.0.1", sessionOption);
        session->SessionEventCallback.add(
            [this](SessionEventType type, const std::string&) { note(nameOf(type)); });
        session->TransportEventCallback.add(
            [this](TransportProtocol, TransportEventType type) { note("tcp." + std::string(nameOf(type))); });
        session->TransportErrorCallback.add([this](TransportProtocol, const TransportError& error) {
            note("!" + std::string(nameOf(error.type)));
        });
        session->ReceivedMessageCallback.add([this](const std::string& type, const SessionMessage& message) {
            if (type != "_ack") atClient.push_back(textOf(message));
        });
    }

    void connect() {
        session->Connect(TransportProtocol::kTcp, json ? OrvEncoding::kJson : OrvEncoding::kProtobuf,
                         server->port(), option);
    }

    void open() {
        prepare();
        connect();
        run([this] { return session->Connected(); });
    }

    void close() {
        if (!session) return;
        OrvexSession::Destroy(session);
        OrvexMono::Update();
        session.reset();
        EXPECT_EQ(server->faults, Texts());
    }

    template <class Until>
    void run(Until until) {
        const auto patience = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!until()) {
            ASSERT_LT(std::chrono::steady_clock::now(), patience) << events;
            now_ += 500'000;
            server->poll();
            OrvexMono::Update();
        }
    }

    void sendFromClient(const std::string& text) {
        const std::string body = server::writeBody({{1, "msg", text}}, json);
        SessionMessage message = makeRec<OrvMessage>();
        if (json)
            message = makeRec<nlohmann::json>(nlohmann::json::parse(body));
        else
            message.envelope->unknownFields = server::writeBody({{kEcho, "", body}}, false);
        session->SendMessage("pbuf_echo", message);
    }
    void sendFromServer(const std::string& text) {
        server->send(
            server->sessions.back(),
            {.type = "pbuf_echo", .kind = kEcho, .body = server::writeBody({{1, "msg", text}}, json)});
    }

private:
    void note(std::string_view what) { events.append(events.empty() ? "" : " ").append(what); }

    std::string textOf(const std::string& body) const { return server::readText(body, {1, "msg", ""}, json); }
    std::string textOf(const SessionMessage& message) const {
        return textOf(json ? message.json->dump()
                           : server::readText(std::string(std::string_view(message.envelope->unknownFields)),
                                              {kEcho, "", ""}, false));
    }

    int64_t now_ = 1;
};

TEST_F(EndToEnd, CarriesMessagesBothWays) {
    using enum EncryptionType;
    using enum OrvCompressionType;
    using enum server::Compression;
    struct Case {
        std::string name;
        server::Settings settings = {};
        TransportOption option = {};
        bool json = false;
        bool reliable = false;
        bool idOnce = false;
        std::string label = {};  // of what the client sends
        size_t slice = 1 << 20;
    };
    const std::string dictionary = "0123456789 a text that both sides know in advance";
    const std::vector<Case> cases = {
        {.name = "plain"},
        {.name = "JSON, byte by byte", .json = true, .slice = 1},
        {.name = "dummy", .settings = {.offer = "101"}, .label = "101-"},
        {.name = "ChaCha20", .settings = {.offer = "104"}, .label = "104-", .slice = 777},
        {.name = "AES", .settings = {.offer = "105"}, .reliable = true, .label = "105-"},
        {.name = "the client's choice",
         .settings = {.offer = "104,105"},
         .option = {.Encryption = kAes128Encryption},
         .json = true,
         .reliable = true,
         .label = "105-"},
        {.name = "the client's choice alone",
         .option = {.Encryption = kChaCha20Encryption, .SequenceValidation = true},
         .idOnce = true,
         .label = "104-"},
        {.name = "Deflate",
         .settings = {.offer = "105", .compression = Deflate},
         .option = {.CompressionType = kDeflate},
         .label = "105-"},
        {.name = "Zstd",
         .settings = {.compression = Zstd},
         .option = {.CompressionType = kZstd},
         .json = true},
        {.name = "Zstd with a dictionary",
         .settings = {.offer = "104", .compression = Zstd, .dictionary = dictionary},
         .option = {.CompressionType = kZstd},
         .reliable = true,
         .label = "104-"},
    };
    Texts texts = {"short", "", "once more", std::string(120, 'x')};
    for (size_t size : {150, 4000, 100'000}) {
        std::string& text = texts.emplace_back();
        while (text.size() < size) text += std::to_string(text.size()) + " a text ";
    }

    for (const Case& each : cases) {
        SCOPED_TRACE(each.name);
        sessionOption.sessionReliability = each.reliable;
        sessionOption.sendSessionIdOnlyOnce = each.idOnce;
        option = each.option;
        option.ConnectionTimeout = 1000;
        json = each.json;
        serve(each.settings);
        server->trouble.slice = each.slice;
        std::vector<std::pair<server::Frame, server::Message>> seen;
        server->onFrame = [&](const server::Frame& frame, const server::Message& message) {
            seen.emplace_back(frame, message);
        };
        prepare();
        if (!each.settings.dictionary.empty())
            session->CreateCompressorCallback = [&](TransportProtocol) {
                return std::make_shared<OrvexZstdCompressor>(dictionary);
            };
        connect();
        run([&] { return session->Connected(); });

        auto exchange = [&](const Texts& sent) {
            for (const std::string& text : sent) {
                sendFromClient(text);
                sendFromServer(text);
            }
            run([&] { return atServer.size() >= sent.size() && atClient.size() >= sent.size(); });
            EXPECT_EQ(std::exchange(atServer, {}), sent);
            EXPECT_EQ(std::exchange(atClient, {}), sent);
        };
        exchange({texts.begin(), texts.end() - (each.slice == 1 ? 2 : 0)});
        exchange({"the last"});
        EXPECT_EQ(events, "kOpened tcp.kStarted kConnected");

        for (const auto& [frame, message] : seen) {
            EXPECT_EQ(frame.encryption, each.label);
            if (each.settings.compression == server::Compression::None || message.body.size() < 100)
                EXPECT_EQ(frame.uncompressed, 0u);
            else
                EXPECT_GT(frame.uncompressed, frame.body.size());
        }
        EXPECT_EQ(seen.back().second.session.empty(), each.idOnce);
        EXPECT_EQ(seen.back().second.seq.has_value(), each.reliable || each.option.SequenceValidation);
        close();
    }
}

}  // namespace
}  // namespace halvard
