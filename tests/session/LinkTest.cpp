/*
 * Checks the HTTP, websocket and UDP links against real sockets on this machine. Each test opens a
 * link to a server it controls and gathers the link's news by polling. Failures are compared by
 * type and by the start of their message. Where a link should end, the test waits for an error, as
 * even a proper close is reported as one, of type `kNone`.
 */
#include "client/net/session/Link.h"

#include <gtest/gtest.h>

#include <boost/asio/ip/udp.hpp>
#include <thread>

#include "engine/platform/Files.h"
#include "practice/wire/Wire.h"
#include "tests/support/TemporaryPackage.h"
#include "tests/support/WebServer.h"

namespace halvard {
namespace {

// Adds up what the polls bring until the condition holds or an error comes. It polls at least once
// and sets no time limit, so a condition that is always false means waiting for the link to end.
template <class Until>
Link::News wait(Link& link, Until until) {
    Link::News all;
    do {
        Link::News news = link.poll();
        all.connected |= news.connected;
        all.bytes += news.bytes;
        all.error = news.error;
        std::this_thread::yield();
    } while (!all.error && !until(all));
    return all;
}

HostAddr addressOf(const WebServer& server) {
    const std::string address = server.address("");
    return {"localhost", uint16_t(std::stoi(address.substr(address.rfind(':') + 1)))};
}

// A frame with a body becomes a POST and one without a GET, with the header fields as HTTP
// headers; answers become frames in turn, whatever the case of their header names. Each answer
// sets the cookie anew: the first request has none, and the third must carry the value from the
// second answer.
TEST(HttpLink, TurnsFramesIntoRequestsAndAnswersIntoFrames) {
    std::vector<std::string> requests;
    WebServer server([&](const std::string& request) {
        requests.push_back(request);
        const std::string headers = "Set-Cookie: visit=" + std::to_string(requests.size()) + "\r\n";
        return requests.size() == 1
                   ? webAnswer("abc", "200 OK", headers + "x-zarnik-enc: 101-\r\nX-Zarnik-C: 9\r\n")
                   : webAnswer("", "200 OK", headers);
    });
    const auto link = openHttpLink(addressOf(server), {.UseWWW = true});
    link->send("VER:1\nPVER:340\nLEN:2\nENC:101-\nC:7\n\nab");
    link->send("VER:1\nLEN:0\n\n");
    const std::string answers = "VER:1\nLEN:3\nENC:101-\nC:9\n\nabcVER:1\nLEN:0\n\n";
    EXPECT_EQ(wait(*link, [&](const Link::News& all) { return all.bytes.size() >= answers.size(); }).bytes,
              answers);
    EXPECT_FALSE(link->sending());
    link->send("VER:1\nLEN:0\n\n");
    wait(*link, [&](auto&) { return !link->sending(); });

    ASSERT_EQ(requests.size(), 3u);
    EXPECT_TRUE(requests[0].starts_with("POST /v1/ HTTP/1.1\r\n")) << requests[0];
    EXPECT_TRUE(requests[0].ends_with("\r\n\r\nab")) << requests[0];
    for (const char* line : {"VER: 1", "PVER: 340", "LEN: 2", "X-Zarnik-Enc: 101-", "X-Zarnik-C: 7"})
        EXPECT_NE(requests[0].find("\r\n" + std::string(line) + "\r\n"), std::string::npos) << requests[0];
    EXPECT_EQ(requests[0].find("Cookie"), std::string::npos);
    EXPECT_TRUE(requests[1].starts_with("GET /v1/ HTTP/1.1\r\n")) << requests[1];
    EXPECT_NE(requests[2].find("\r\nCookie: visit=2\r\n"), std::string::npos) << requests[2];
}

TEST(HttpLink, TellsWhyARequestFailed) {
    const std::string cut = "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nhalf";
    // Gives no length at all, which the link refuses in both modes.
    const std::string endless = "HTTP/1.1 200 OK\r\n\r\nhalf";
    const struct {
        bool useWWW;
        std::string answer;
        TransportError::Type type;
        // Just how it starts. A 404 reads `Not Found`, but 299 stays a number, so the words are
        // not the server's own.
        std::string message;
    } cases[] = {
        {false, "no HTTP", TransportError::kSendingFailed, "[HTTP] Failure in requestStreamCb: "},
        {false, webAnswer("", "404 Not Found"), TransportError::kReceivingFailed,
         "Failed response. status:Not Found"},
        {false, webAnswer("", "299 Odd"), TransportError::kReceivingFailed, "Failed response. status:299"},
        {false, endless, TransportError::kReceivingFailed,
         "[HTTP] Failure in readCb: [HTTP] Header is invalid."},
        {true, endless, TransportError::kRequestFailed,
         "[HTTP] Failure in uwRequest: [HTTP] Header is invalid."},
        {false, cut, TransportError::kReceivingFailed, "[HTTP] Failure in readCb: "},
        {true, cut, TransportError::kRequestFailed, "[HTTP] Failure in uwRequest: "},
        {true, webAnswer("", "404 Not Found"), TransportError::kRequestFailed,
         "[HTTP] Failure in uwRequest: "},
        {true, webAnswer("", "202 Accepted"), TransportError::kNone, ""},
    };
    for (const auto& each : cases) {
        WebServer server([&](const std::string&) { return each.answer; });
        const auto link = openHttpLink(addressOf(server), {.UseWWW = each.useWWW});
        link->send("VER:1\nLEN:0\n\n");
        // No error at all counts as `kNone`, as for 202.
        const TransportError error =
            wait(*link, [&](auto&) { return !link->sending(); }).error.value_or(TransportError());
        EXPECT_EQ(error.type, each.type) << each.answer;
        EXPECT_TRUE(error.message.starts_with(each.message)) << error.message;
    }
}

TEST(WebsocketLink, TellsHowItEnded) {
    // The TCP wire beneath the websocket, which lets the test send bytes as they are. It was given
    // away to `speakWebsocket`, so it must not be used once the websocket wire is gone. Each new
    // connection replaces it.
    static server::Wire* tcp;
    const auto listener = server::listenTcp([](std::unique_ptr<server::Wire> wire) {
        tcp = wire.get();
        return server::speakWebsocket(std::move(wire));
    });
    const struct {
        // Raw bytes. In a close, the code follows the length, high byte first: 3 and 0xe9 give 3 *
        // 256 + 233 = 1001. Texts with a zero byte are lists of characters, since a literal would
        // end there.
        std::string last;  // what the server sends; nothing: it just goes
        TransportError::Type type;
        std::string message;
    } cases[] = {
        {{'\x88', 2, 3, '\xe8'}, TransportError::kNone, ""},
        {{'\x88', 0}, TransportError::kNone, ""},
        {"\x88\5\3\xe9"
         "bye",
         TransportError::kDisconnected, "[Websocket] Failure: Away(1001) : bye"},
        {"\x88\2\x0f\xa0", TransportError::kDisconnected, "[Websocket] Failure: 4000(4000) : "},
        {{'\x82', 0}, TransportError::kDisconnected, "[Websocket] Can't receive messages."},
        {{2, 1, 'x', '\x80', 0, '\x88', 0}, TransportError::kNone, ""},  // only its last piece is empty
        {"\xf2\1x", TransportError::kWebsocketError, "[Websocket] Error: "},
        {"", TransportError::kDisconnected, "[Websocket] Failure: Abnormal(1006) : "},
    };
    for (const auto& each : cases) {
        const auto link = openWebsocketLink({"127.0.0.1", listener->port()}, {});
        std::unique_ptr<server::Wire> wire;
        while (!wire) wire = listener->accept();
        std::string ignored;
        // The condition also serves the other end: its reads and empty writes give the server's
        // side its turns until the handshake is done.
        wait(*link, [&](const Link::News& all) {
            wire->read(ignored);
            wire->write("");
            return all.connected;
        });
        // Going without a close message must be reported as 1006. The cast gives both branches the
        // same type, void.
        each.last.empty() ? wire.reset() : void(tcp->write(each.last));
        const TransportError error = *wait(*link, [](auto&) { return false; }).error;
        EXPECT_EQ(error.type, each.type) << each.message;
        EXPECT_TRUE(error.message.starts_with(each.message)) << error.message;
    }
}

// Three failures, each one step further: the port refuses, the certificate is unknown, and the
// server answers the request with 404. The first and the last give the same code, so the request
// that arrived proves that the last got past TLS.
TEST(WebsocketLink, TellsWhyItDidNotStart) {
    auto failure = [](const HostAddr& address) {
        const auto link = openWebsocketLink(address, {.WSS = true});
        const TransportError error = *wait(*link, [](auto&) { return false; }).error;
        EXPECT_EQ(error.type, TransportError::kStartingFailed);
        return error.message.substr(0, error.message.find(" : "));
    };
    const auto listener = server::listenTcp();
    listener->refuse(true);
    EXPECT_EQ(failure({"127.0.0.1", listener->port()}), "[Websocket] Failure: Abnormal(1006)");

    std::string request;
    WebServer server(
        [&](const std::string& received) {
            request = received;
            return webAnswer("", "404 Not Found");
        },
        true);
    EXPECT_EQ(failure(addressOf(server)), "[Websocket] Failure: TlsHandshakeFailure(1015)");

    const TemporaryPackage package;
    writeFile(package.path / "certificates.pem", server.certificate());
    EXPECT_EQ(failure(addressOf(server)), "[Websocket] Failure: Abnormal(1006)");
    EXPECT_TRUE(request.starts_with("GET / HTTP/1.1\r\n")) << request;
}

TEST(UdpLink, TakesEachDatagramByItselfAndNoStrangers) {
    using boost::asio::ip::udp;
    boost::asio::io_context context;
    const udp::endpoint anywhere(boost::asio::ip::address_v4::loopback(), 0);
    udp::socket server(context, anywhere), stranger(context, anywhere);
    const auto link = openUdpLink({"127.0.0.1", server.local_endpoint().port()}, {});
    wait(*link, [](const Link::News& all) { return all.connected; });
    // Tells the server where the client listens, as `receive_from` notes the sender.
    link->send("hello");
    char hello[5];
    udp::endpoint client;
    server.receive_from(boost::asio::buffer(hello), client);

    const std::string frame = "VER:1\nLEN:1\n\na";
    stranger.send_to(boost::asio::buffer(frame), client);
    // A frame cut short by the end of its datagram is dropped; were it kept, the next datagram
    // would be taken for the rest of its nine bytes. The empty datagram ends the link. Three
    // frames are left: two from the first datagram, one from the second, none from the stranger.
    for (const std::string& datagram : {frame + frame + "VER:1\nLEN:9\n\nb", frame, std::string()})
        server.send_to(boost::asio::buffer(datagram), client);
    const Link::News news = wait(*link, [](auto&) { return false; });
    EXPECT_EQ(news.bytes, frame + frame + frame);
    EXPECT_EQ(news.error->type, TransportError::kDisconnected);
}

}  // namespace
}  // namespace halvard
