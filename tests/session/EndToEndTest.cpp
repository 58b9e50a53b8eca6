/*
 * Puts whole sessions through stops, lost servers, redirects and pings, and checks both the texts
 * that arrive and the exact run of events. The tests set options before they call serve() and
 * open(), because the server and the connection take them over at that point. Several loop over
 * encodings or kinds of failure and close the session at the end of a round, which also checks
 * that the server found no fault. Helpers that wait for an event advance the session's clock, so
 * the pace decides how soon timeouts fall due.
 */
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
    // Ten messages of 100,000 bytes make it likely that some are still unsent when the stop comes.
    // All ten must arrive nevertheless.
    for (int i = 0; i < 10; ++i) sendFromClient(large);
    pace = 0;  // the stop may wait for them as long as it takes
    session->Stop();
    runUntil("kStopped");
    run([&] { return atServer.size() == 10; });

    const SessionMessage message = makeMessage("meanwhile");
    // Sent while the session is stopped, this has to wait for the next connection. The change
    // below must not reach the server, so the session may not go on sharing the caller's JSON.
    session->SendMessage("pbuf_echo", message);
    (*message.json)["msg"] = "changed after sending";
    sendFromServer("meanwhile");
    session->Connect(TransportProtocol::kTcp);
    run([&] { return atServer.size() == 11 && atClient.size() == 1; });
    EXPECT_EQ(atServer.back(), "meanwhile");
    EXPECT_EQ(session->GetSessionId(), id);
    // There is no "kOpened" among the events: the old session was resumed under the same id and
    // not replaced.
    EXPECT_EQ(events.text, "tcp.kStopped kStopped tcp.kStarted kConnected");
}

TEST_F(EndToEnd, BeginsANewSessionAfterTheOldOneHasEnded) {
    const std::vector<std::function<void()>> endings = {
        [&] { server->end(server->sessions.back()); },
        [&] {  // the server starts anew, and hears of the old session only with the next message
            // With its sessions gone the server does not know the client, which reconnects by
            // itself. "lost" is the message that makes the server reject the old session.
            server->connections.clear();
            server->sessions.clear();
            runUntil("kConnected");
            sendFromClient("lost");
        },
    };
    for (const auto& end : endings) {
        server = serve();
        open();
        sendFromClient("one");
        sendFromServer("one");
        runUntilArrived(1);
        end();
        runUntil("tcp.kStopped kStopped kClosed");

        session->Connect(TransportProtocol::kTcp);
        // "kOpened" marks a new session, in contrast to a resumed one.
        runUntil("kOpened tcp.kStarted kConnected");
        sendFromClient("two");
        sendFromServer("two");
        runUntilArrived(2);
        // The texts run on across both sessions. "one" must not be sent again, and "lost" must not
        // turn up in the new session.
        EXPECT_EQ(atServer, (Texts{"one", "two"}));
        EXPECT_EQ(atClient, (Texts{"one", "two"}));
        close();
    }
}

TEST_F(EndToEnd, NamesMessagesByNumberToo) {
    server = serve();
    open();
    server::Message received;
    // This replaces the handler that fills atServer, so the raw message can be examined.
    server->onMessage = [&](server::Session&, const server::Message& message) { received = message; };
    session->SendMessage(kEcho, makeMessage("up"));
    std::string type;
    session->ReceivedMessageCallback.add(
        [&](const std::string& name, const SessionMessage&) { type = name; });
    server->send(server->sessions.back(), {.number = kEcho, .kind = kEcho});
    run([&] { return received.number && !type.empty(); });
    EXPECT_EQ(received.number, kEcho);
    EXPECT_EQ(received.type, "");
    // The server sent just the number, yet the client's handler is given the name that belongs to
    // it.
    EXPECT_EQ(type, "pbuf_echo");
}

TEST_F(EndToEnd, GivesUpWhenTheServerIsSilentOrHasAnotherKey) {
    option.ConnectionTimeout = 5;
    server = serve({.offer = "104"});
    second = serve();
    for (bool silent : {true, false}) {
        server->trouble.silent = silent;
        // In the second round the server does answer, but the client expects the key of another
        // one. Both rounds must end in the same timeout, without a session having opened.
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
        // The inner loop switches encoding and reliability together, so the two outcomes are tried
        // in two combinations, four runs in all.
        for (bool each : {true, false}) {
            json = each;
            sessionOption.sessionReliability = each;
            sessionOption.useRedirectQueue = true;
            server = serve({.offer = "104"});
            // The redirect hands the client "token". A second server that expects "another" turns
            // it away.
            second = serve({.offer = "105", .token = welcome ? "token" : "another"});
            open();
            session->SessionOptionCallback = [&](const std::string&) {
                SessionOption changed = sessionOption;
                // The second server has its own key, and the handshake there would fail with the
                // first one's.
                changed.encryptionPublicKey = second->publicKey();
                return changed;
            };
            // 70,000 is above 65,535 and cannot be a port. This redirect must leave no trace, so
            // the events below show a single start.
            server->redirect(server->sessions.back(), 70'000, "token");
            server->redirect(server->sessions.back(), second->port(), "token");
            sendFromClient("before");
            runUntil("kRedirectStarted");
            // Sent in the middle of the move, this text is held back. It goes to the new server on
            // success and is reported as dropped on failure.
            sendFromClient("meanwhile");
            if (!welcome) {
                runUntil("kRedirectFailed");
                EXPECT_EQ(events.text,
                          "kRedirectStarted dropped:meanwhile tcp.kStopped kStopped kRedirectFailed");
            } else {
                runUntil("kRedirectSucceeded");
                sendFromClient("after");
                run([&] { return atServer.size() == 3; });
                // Both servers add to the same list, so it shows the order across the move.
                EXPECT_EQ(atServer, (Texts{"before", "meanwhile", "after"}));
                EXPECT_EQ(events.text, "kRedirectStarted kRedirectSucceeded");
                EXPECT_TRUE(server->connections.empty());
            }
            // close() looks at the faults of the first server alone.
            EXPECT_EQ(second->faults, Texts());
            close();
        }
    }
}

TEST_F(EndToEnd, PingsBothWays) {
    for (bool each : {true, false}) {
        json = each;
        sessionOption.sessionReliability = true;
        option.SetPing(1, 60);
        server = serve();
        open();
        run([&] { return session->PingTime() > 0; });

        sendFromClient("up");  // so that the server's ping carries an acknowledgement
        run([&] { return atServer.size() == 1; });
        server::Message answer;
        // The handler is exchanged after "up" has been counted, so the answer to the ping is
        // caught whole.
        server->onMessage = [&](server::Session&, const server::Message& message) { answer = message; };
        server->ping(server->sessions.back(), 5, "data");
        run([&] { return !answer.type.empty(); });
        EXPECT_EQ(answer.type, "_ping_s");
        EXPECT_FALSE(answer.ack) << "the server would take it for the client's";
        // The answer must return the timestamp and the data just as the server sent them.
        EXPECT_EQ(answer.body, server::writeBody({{1, "timestamp", 5}, {2, "data", "data"}}, json));

        // Unanswered pings are what makes the client give up this connection. The server has to
        // speak again before the new one can succeed.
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
