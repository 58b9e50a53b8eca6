#include "tests/session/EndToEnd.h"

namespace halvard {
namespace {

TEST_F(EndToEnd, ResumesTheSessionAfterAStop) {
    sessionOption.sessionReliability = true;
    json = true;
    server = serve({.offer = "105"});
    open();
    const std::string id = session->GetSessionId();
    const std::string large(100'000, '.');
    for (int i = 0; i < 50; ++i) sendFromClient(large);
    session->Stop();
    runUntil("kStopped");
    run([&] { return atServer.size() == 50; });

    const SessionMessage message = makeMessage("meanwhile");
    session->SendMessage("pbuf_echo", message);
    (*message.json)["msg"] = "changed after sending";
    sendFromServer("meanwhile");
    session->Connect(TransportProtocol::kTcp);
    run([&] { return atServer.size() == 51 && atClient.size() == 1; });
    EXPECT_EQ(atServer.back(), "meanwhile");
    EXPECT_EQ(session->GetSessionId(), id);
    EXPECT_EQ(events.text, "tcp.kStopped kStopped tcp.kStarted kConnected");
}

TEST_F(EndToEnd, BeginsANewSessionWhenTheServerHasLostTheOldOne) {
    for (bool reliable : {false, true}) {
        SCOPED_TRACE(reliable);
        sessionOption.sessionReliability = reliable;
        server = serve();
        open();
        sendFromClient("one");
        sendFromServer("one");
        runUntilArrived(1);

        server->connections.clear();
        server->sessions.clear();
        if (!reliable) {  // the server hears of the old session only with the next message
            runUntil("kConnected");
            sendFromClient("two");
        }
        runUntil("kClosed");
        session->Connect(TransportProtocol::kTcp);
        runUntil("kConnected");
        sendFromClient("three");
        sendFromServer("three");
        runUntilArrived(2);
        EXPECT_EQ(atServer, (Texts{"one", "three"}));
        EXPECT_EQ(atClient, (Texts{"one", "three"}));
        close();
    }
}

TEST_F(EndToEnd, GivesUpWhenTheServerIsSilentOrHasAnotherKey) {
    option.ConnectionTimeout = 5;
    server = serve({.offer = "104"});
    second = serve();
    for (bool silent : {true, false}) {
        server->trouble.silent = silent;
        create(silent ? server->publicKey() : second->publicKey());
        connect();
        runUntil("kStopped kStopped");
        EXPECT_TRUE(events.text.ends_with("!kConnectionTimeout tcp.kStopped kStopped")) << events.text;
        EXPECT_EQ(events.text.find("kOpened"), events.text.npos) << events.text;
        close();
    }
}

TEST_F(EndToEnd, GoesOnAtAnotherServer) {
    for (bool welcome : {true, false}) {
        for (bool each : {true, false}) {
            json = each;
            sessionOption.sessionReliability = each;
            sessionOption.useRedirectQueue = true;
            server = serve({.offer = "104"});
            second = serve({.offer = "105", .token = welcome ? "token" : "another"});
            open();
            session->SessionOptionCallback = [&](const std::string&) {
                SessionOption changed = sessionOption;
                changed.encryptionPublicKey = second->publicKey();
                return changed;
            };
            server->redirect(server->sessions.back(), 70'000, "token");
            server->redirect(server->sessions.back(), second->port(), "token");
            sendFromClient("before");
            runUntil("kRedirectStarted");
            sendFromClient("meanwhile");
            if (!welcome) {
                runUntil("kRedirectFailed");
                EXPECT_EQ(events.text,
                          "kRedirectStarted dropped:meanwhile tcp.kStopped kStopped kRedirectFailed");
            } else {
                runUntil("kRedirectSucceeded");
                sendFromClient("after");
                run([&] { return atServer.size() == 3; });
                EXPECT_EQ(atServer, (Texts{"before", "meanwhile", "after"}));
                EXPECT_EQ(events.text, "kRedirectStarted kRedirectSucceeded");
                EXPECT_TRUE(server->connections.empty());
            }
            EXPECT_EQ(second->faults, Texts());
            close();
        }
    }
}

TEST_F(EndToEnd, PingsBothWays) {
    for (bool each : {true, false}) {
        json = each;
        option.SetPing(1, 5);
        server = serve();
        open();
        run([&] { return session->PingTime() > 0; });

        server::Message answer;
        server->onMessage = [&](server::Session&, const server::Message& message) { answer = message; };
        server->ping(server->sessions.back(), 5, "data");
        run([&] { return !answer.type.empty(); });
        EXPECT_EQ(answer.type, "_ping_s");
        EXPECT_EQ(answer.body, server::writeBody({{1, "timestamp", 5}, {2, "data", "data"}}, json));

        server->trouble.silent = true;
        runUntil("kReconnecting");
        server->trouble.silent = false;
        runUntil("kConnected");
        EXPECT_EQ(events.text, "!kDisconnected tcp.kReconnecting tcp.kStarted kConnected");
        close();
    }
}

}  // namespace
}  // namespace halvard
