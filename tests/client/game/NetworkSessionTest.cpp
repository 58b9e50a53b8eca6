/*
 * Sends one request through real sockets to a server in the same process and waits for the reply,
 * over the plain network session with and without encryption and over HTTP. Client and server take
 * turns in one loop, so neither may block while it waits for the other.
 */
#include "client/game/connection/NetworkSession.h"

#include <chrono>

#include "client/game/boot/Auth.h"
#include "client/game/connection/MClient.h"
#include "client/game/requests/StageRequests.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/stage.h"
#include "client/net/session/OrvexMono.h"
#include "practice/wire/SessionServer.h"
#include "tests/client/game/NetTest.h"

namespace halvard {
namespace {

// The client's time stands still, so that a busy machine causes no time-out.
struct OverSockets : NetTest {
    OverSockets() {
        // The tick count is taken once, when the lambda is made, and returned from then on.
        OrvexMono::setClock([now = OrvexMono::ticks()] { return now; });
    }
    ~OverSockets() override { OrvexMono::setClock({}); }

    void serveUntil(server::SessionServer& host, auto isDone) {
        // The limit needs real time, because the client's own clock is frozen. When the 30 seconds
        // run out the loop just ends, and the caller's expectations report the failure.
        const auto patience = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (!isDone() && std::chrono::steady_clock::now() < patience) {
            host.poll();
            OrvexMono::Update();
        }
    }
};

TEST_F(OverSockets, RequestGetsItsReply) {
    const struct {
        GameSession::Open open;
        server::Upgrade protocol;
        std::string ciphers;
    } cases[] = {{openNetworkSession, nullptr, "104"},
                 {openNetworkSession, nullptr, ""},
                 {openHttpSession, server::speakHttp, ""}};
    for (const auto& [open, protocol, ciphers] : cases) {
        server::SessionServer host({.offer = ciphers}, server::listenTcp(protocol));
        host.onMessage = [&](server::Session& session, const server::Message& request) {
            // Other messages that the client sends while connecting get no answer here.
            if (request.kind != int32_t(ReqGetStageChannelInfos::kind)) return;
            host.send(session,
                      {.type = "res_GetStageChannelInfos", .kind = int32_t(ResGetStageChannelInfos::kind)});
        };
        // Encryption and the key of this case's host are set before StartGame, which begins the
        // connection. Just the first case has ciphers and so turns encryption on.
        Auth::instance().ServerEncryption = !ciphers.empty();
        Auth::instance().ServerPublicKey = host.publicKey();
        // The base fixture has already started a client on its scripted session, which must go
        // before real sessions are used.
        MClient::ClearClient();
        MClient::useSessions(open);
        MClient::StartGame("127.0.0.1", host.port(), EServerType::eST_Game,
                           [&](SessionEventType) { MClient::GetStageChannelInfos(7, notes("channels")); });
        serveUntil(host, [&] { return !called.empty(); });
        // Emptying the text matters: otherwise the next case's wait would end at once.
        EXPECT_EQ(std::exchange(called, {}), "channels:ok ");
        EXPECT_TRUE(MClient::isConnect() && host.faults.empty());
        // The host dies at the end of this pass, so the client is closed and updated once more
        // before that.
        MClient::ClearClient();
        OrvexMono::Update();
    }
}

}  // namespace
}  // namespace halvard
