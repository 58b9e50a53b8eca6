/*
 * Runs exchanges between a client session and a test server through a shared fixture, to show that
 * the session behaves alike whatever carries it. The first test goes through a table of protocols
 * and ciphers, each with and without compressed JSON, and takes one session from opening through a
 * stop and a second connect to the server's end. The second finds the longest text that fits one
 * datagram and then sends one byte more.
 */
#include "tests/session/EndToEnd.h"

namespace halvard {
namespace {

struct Protocols : EndToEnd {};

// The same exchange over every protocol, in each of its forms.
TEST_F(Protocols, CarryTheSameSession) {
    using enum TransportProtocol;
    struct Case {
        TransportProtocol protocol;
        const char* name;
        const char* offer;
        EncryptionType encryption;
        const char* label;  // of what the client sends
        size_t longest;
    };
    const Case cases[] = {
        {kTcp, "tcp", "104", EncryptionType::kDefaultEncryption, "104-", 200'000},
        {kWebsocket, "websocket", "", EncryptionType::kDefaultEncryption, "", 200'000},
        {kWebsocket, "websocket", "104,105", EncryptionType::kAes128Encryption, "105-", 200'000},
        {kHttp, "http", "", EncryptionType::kDefaultEncryption, "", 200'000},
        {kHttp, "http", "", EncryptionType::kDummyEncryption, "101-", 200'000},
        {kUdp, "udp", "", EncryptionType::kDefaultEncryption, "", 65'000},
        {kUdp, "udp", "", EncryptionType::kDummyEncryption, "101-", 65'000},
    };
    for (const Case& each : cases) {
        // Seven cases in two forms make fourteen rounds. Each round sets these options again,
        // since the fixture's members still hold those of the last.
        for (const bool compressed : {true, false}) {
            SCOPED_TRACE(each.name + std::string(each.label) + (compressed ? " compressed JSON" : ""));
            protocol = each.protocol;
            json = compressed;
            option.Encryption = each.encryption;
            option.CompressionType = compressed ? OrvCompressionType::kDeflate : OrvCompressionType::kNone;
            sessionOption.sendSessionIdOnlyOnce = compressed;
            server =
                serve({.offer = each.offer,
                       .compression = compressed ? server::Compression::Deflate : server::Compression::None});
            server->trouble.slice = 30'000;
            server->onFrame = [&](const server::Frame& frame, const server::Message&) {
                EXPECT_EQ(frame.encryption, each.label);
            };
            create(server->publicKey());
            connect();
            const std::string started = std::string(each.name) + ".kStarted kConnected";
            const std::string stopped = std::string(each.name) + ".kStopped kStopped";
            runUntil("kConnected");

            auto exchange = [&](const Texts& texts) {
                for (const std::string& text : texts) {
                    sendFromClient(text);
                    sendFromServer(text);
                }
                // Both sides must have everything before the comparison. std::exchange then leaves
                // the lists empty, so the next call counts from zero again.
                runUntilArrived(texts.size());
                EXPECT_EQ(std::exchange(atServer, {}), texts);
                EXPECT_EQ(std::exchange(atClient, {}), texts);
            };
            exchange({std::string(each.longest, 'x')});
            exchange({"short", "", std::string(20'000, 'a'), std::string(20'000, 'b'), "the last"});

            const std::string id = session->GetSessionId();
            session->Stop();
            // The first kStopped is the transport's and the second the session's, so the next
            // Connect comes only after both.
            runUntil("kStopped kStopped");
            session->Connect(protocol);
            runUntil("kConnected");
            sendFromClient("again");
            run([&] { return atServer == Texts{"again"}; });
            EXPECT_EQ(session->GetSessionId(), id);

            server->end(server->sessions.back());
            sendFromClient("late");
            runUntil("kClosed");
            EXPECT_EQ(events.text,
                      "kOpened " + started + " " + stopped + " " + started + " " + stopped + " kClosed");
            close();
        }
    }
}

TEST_F(Protocols, UdpCarriesWhatFitsADatagramAndPassesOverTheRest) {
    protocol = TransportProtocol::kUdp;
    server = serve();
    open();
    size_t last = 0;
    server->onFrame = [&](const server::Frame& frame, const server::Message&) {
        last = server::writeFrame(frame).size();
    };
    sendFromClient(std::string(65'000, 'x'));
    // Smaller frames may set last too, so the wait goes on until the one with the 65'000 bytes of
    // text has come.
    run([&] { return last > 65'000; });
    // What the frame adds to its text is last - 65'000. If last were 65'100, that would be 100
    // bytes, and a text of 65'379 would fill the 65'479 exactly.
    const std::string longest(65'000 + 65'479 - last, 'x');

    atServer.clear();
    sendFromClient(longest + "x");
    sendFromClient(longest);
    run([&] { return !atServer.empty() && !events.text.empty(); });
    EXPECT_EQ(last, 65'479u);
    EXPECT_EQ(events.text, "!kSendingFailed");
}

}  // namespace
}  // namespace halvard
