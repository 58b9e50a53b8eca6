/*
 * Drives a client session against a fake server, on a clock that moves only when a test says so. A
 * test changes the server's side or calls the session, lets run() advance the clock and call
 * OrvexMono::Update, and then compares the events from heard() and the envelopes from received().
 * Both empty what they return, so each check covers what came since the one before. The redirect
 * tests use the same fixture and add the orders and answers by which a server moves the session to
 * another one.
 */
#include <cmath>
#include <thread>

#include "client/net/protocol/MessageType.h"
#include "client/net/session/Transport.h"
#include "tests/session/FakeServer.h"
#include "tests/session/SessionEvents.h"
#include "tests/support/ExpectLog.h"

namespace halvard {
namespace {

const std::string kSessionId(16, '\x5a');

// An envelope of the server; without a number it is none that the client checks.
OrvMessage message(std::string type, std::optional<uint32_t> seq = {}, std::optional<uint32_t> ack = {}) {
    // A field that is left out stays unset, which differs from zero: 0 is a valid number after the
    // wrap, and an envelope without a type can carry a number or an ack alone.
    OrvMessage envelope;
    if (!type.empty()) envelope.msgtype = type;
    if (seq) envelope.seq = *seq;
    if (ack) envelope.ack = *ack;
    return envelope;
}

// A session with a fake server, a clock of its own, and all that the game hears of it as one text.
struct SessionTest : testing::Test {
    FakeServer server;
    std::shared_ptr<OrvexSession> session;
    TransportOption option;
    int64_t now = 1;

    SessionTest() {
        OrvexMono::setClock([this] { return now; });
        option.AutoReconnect = true;
        option.ConnectionTimeout = 5;
    }
    ~SessionTest() override {
        OrvexSession::Destroy(session);
        // Destroy leaves the rest to the next Update, and the clock's function points into this
        // fixture. So the update comes before setClock({}), and both come before the members go.
        OrvexMono::Update();
        OrvexMono::setClock({});
    }

    void create(const SessionOption& sessionOption = {}) {
        OrvexSession::Destroy(session);
        OrvexMono::Update();
        heard();
        session = std::make_shared<OrvexSession>("first", sessionOption, server.opener());
        OrvexMono::add(session);
        events_.listen(*session);
        session->ReceivedMessageCallback.add(
            [this](const std::string& type, const SessionMessage&) { events_.add("<" + type); });
        session->DroppedMessageCallback.add(
            [this](const std::string& type, const SessionMessage&) { events_.add("dropped:" + type); });
    }

    void connect() { session->Connect(TransportProtocol::kTcp, OrvEncoding::kProtobuf, 1000, option); }

    void open(const SessionOption& sessionOption = {}) {
        create(sessionOption);
        connect();
        run();
        accept();
        ASSERT_EQ(heard(), "kOpened tcp.kStarted kConnected");
        // Takes away what the client sent while opening, so that received() later counts from the
        // test's own first message.
        server.received();
    }

    // The server's part until the client has a session.
    void accept(const std::string& id = kSessionId) {
        server.accept();
        run();
        OrvMessage opened = message("_session_opened");
        opened.sid = id;
        server.send(opened);
        run(0.2f);
    }

    void run(float seconds = 0.1f) {
        // The clock counts 10'000'000 to the second, so a step is 0.1 s. Rounding matters because
        // 2.9f * 10 may come out just below 29 and would lose a step if it were cut off. Less than
        // 0.05 s makes no step at all.
        for (long step = std::lround(seconds * 10); step > 0; --step) {
            now += 1'000'000;
            OrvexMono::Update();
        }
    }

    void send(const std::string& type) { session->SendMessage(type, makeEmpty(OrvEncoding::kProtobuf)); }

    std::string heard() { return std::exchange(events_.text, {}); }

    // What the server has received, each as type, its number counted from the session's first, and its ack.
    std::string received() {
        std::string text;
        for (const OrvMessage& message : server.received()) {
            text += (text.empty() ? "" : " ") + *message.msgtype;
            if (message.seq.has()) {
                // The first numbered envelope read here counts as zero for the rest of the test,
                // also across reconnects. If that number were 500, a message c with 502 would read
                // as c2. An ack alone has no type and reads as /1.
                if (!firstSeq_) firstSeq_ = message.seq;
                text += std::to_string(message.seq - *firstSeq_);
            }
            if (message.ack.has()) text += "/" + std::to_string(message.ack);
        }
        return text;
    }

    // Valid only after received() has seen a numbered envelope; before that there is no value to
    // return.
    uint32_t firstSeq() const { return *firstSeq_; }

private:
    SessionEvents events_;
    std::optional<uint32_t> firstSeq_;
};

TEST_F(SessionTest, OpensSendsAndStops) {
    option.SequenceValidation = true;
    create();
    send("early");
    connect();
    EXPECT_TRUE(server.connections.empty()) << "connecting waits for the update";
    run();
    server.accept();
    run();
    OrvMessage first = message("notice");
    first.sid = kSessionId;
    server.send(first);
    run(0.2f);
    EXPECT_EQ(heard(), "dropped:early <notice kOpened tcp.kStarted kConnected");
    EXPECT_EQ(session->GetSessionId(), "5a5a5a5a-5a5a-5a5a-5a5a-5a5a5a5a5a5a");

    server.received();
    send("a");
    session->SendMessage(MessageType::req_UseItem, makeEmpty(OrvEncoding::kProtobuf));
    session->SendMessage(1207, makeEmpty(OrvEncoding::kProtobuf));
    const std::vector<OrvMessage> sent = server.received();
    ASSERT_EQ(sent.size(), 3u);
    EXPECT_EQ(sent[0].sid, kSessionId);
    EXPECT_EQ(sent[1].msgtype, "req_UseItem");
    EXPECT_EQ(sent[1].seq, sent[0].seq + 1);
    EXPECT_EQ(sent[2].msgtype2, 1207);
    EXPECT_FALSE(sent[2].msgtype.has() || sent[2].ack.has());

    session->Stop();
    run(0.2f);
    EXPECT_EQ(heard(), "tcp.kStopped kStopped");
    EXPECT_FALSE(server.last().open);
}

TEST_F(SessionTest, MessagesNameTheirTypeByTextOrNumber) {
    open();
    auto numbered = [](int32_t number) {
        OrvMessage envelope;
        envelope.msgtype2 = number;
        return envelope;
    };
    for (int32_t number : {1020, 7}) server.send(numbered(number));
    server.send(message("res_Any"));
    run();
    EXPECT_EQ(heard(), "<res_UseItem <_int#7 <res_Any");
}

TEST_F(SessionTest, ReconnectsAfterGrowingWaitsUntilTheTimeIsOver) {
    open();
    std::vector<float> attempts;
    server.drop();
    run();
    EXPECT_EQ(heard(), "");
    // Each new attempt is dropped at once, so the waits grow: 1 s, then 2 s, which puts the
    // attempts at 1 and 3. The 5 s of ConnectionTimeout are over before a third. Rounding takes
    // out the error that adding 0.1f builds up.
    for (float passed = 0; passed < 6; passed += 0.1f) {
        const size_t before = server.connections.size();
        run();
        if (server.connections.size() == before) continue;
        attempts.push_back(std::round(passed));
        server.drop();
    }
    EXPECT_EQ(attempts, (std::vector<float>{1, 3}));
    // kReconnecting is heard once, for the loss of a working connection; the failed attempts after
    // it add only their error.
    EXPECT_EQ(
        heard(),
        "!kDisconnected tcp.kReconnecting !kDisconnected !kDisconnected !kConnectionTimeout tcp.kStopped "
        "kStopped");

    session->Connect(TransportProtocol::kTcp);
    run();
    server.accept();
    run(0.2f);
    EXPECT_EQ(heard(), "tcp.kStarted kConnected") << "the session goes on";
}

TEST_F(SessionTest, EachStepHasItsTimeOnASlowLine) {
    create();
    connect();
    // The 5 s limit holds for each step alone: 4 s until the line is up and 4 s until the greeting
    // are accepted, though together they are 8.
    run(4);
    server.last().toClient.connected = true;
    run(4);
    accept();
    run(4);
    EXPECT_EQ(heard(), "kOpened tcp.kStarted kConnected");
}

TEST_F(SessionTest, AServerThatOnlyGreetsIsNotTriedForEver) {
    create();
    connect();
    run(2);
    // Each greeting makes the next wait short again, so 1.5 s are enough for a new attempt each
    // time. The 5 s are not renewed: they run from the first greeting at about 2.1 s to about 7.1
    // s, and the last run covers 6.8 to 7.3.
    for (int i = 0; i < 3; ++i) {
        server.accept();
        run();
        server.drop();
        run(1.5f);
    }
    EXPECT_EQ(heard(),
              "!kDisconnected tcp.kReconnecting !kDisconnected tcp.kReconnecting !kDisconnected "
              "tcp.kReconnecting");
    server.accept();
    run(0.5f);
    EXPECT_EQ(heard(), "!kConnectionTimeout tcp.kStopped kStopped") << "5 s after the first greeting";
}

TEST_F(SessionTest, ALongFrameUsesUpNoWaitThatBeginsAfterIt) {
    auto stall = [&] {
        // The product, 6'000'000'000, needs 64 bits. run() adds its own step before its one
        // Update, so the session sees 600.1 s go by in a single frame.
        now += 600 * int64_t(10'000'000);
        run();
    };
    create();
    run();
    connect();
    stall();
    accept();
    EXPECT_EQ(heard(), "kOpened tcp.kStarted kConnected");

    server.drop();  // while the game was in the background
    stall();
    // The drop is noticed in the long frame itself, and the 1 s before the next attempt still has
    // to pass in full afterwards.
    run(1.1f);
    server.accept();
    run(0.2f);
    EXPECT_EQ(heard(), "!kDisconnected tcp.kReconnecting tcp.kStarted kConnected");

    server.last().stuck = true;
    session->Stop();
    stall();
    EXPECT_TRUE(server.last().open);
}

TEST_F(SessionTest, ConnectsOnlyWithTheLatestUsableSettings) {
    create();
    session->Connect(TransportProtocol::kDefault, OrvEncoding::kProtobuf, 1);
    session->Connect(TransportProtocol(9), OrvEncoding::kProtobuf, 1);
    session->Connect(TransportProtocol::kTcp, OrvEncoding::kNone, 1);
    session->Connect(TransportProtocol(9));
    EXPECT_FALSE(session->HasTransport());

    // Three connects before one update: each replaces the one before, so port 999 is not tried and
    // the repeated 1000 gives a single connection.
    session->Connect(TransportProtocol::kTcp, OrvEncoding::kProtobuf, 999, option);
    connect();
    connect();
    run();
    accept();
    EXPECT_EQ(heard(), "kOpened tcp.kStarted kConnected");
    ASSERT_EQ(server.connections.size(), 1u);
    EXPECT_EQ(server.last().address.port, 1000);

    session->Connect(TransportProtocol::kTcp, OrvEncoding::kProtobuf, 1001, option);
    run(6);
    EXPECT_FALSE(server.connections[0]->open);
    EXPECT_EQ(session->GetTransport()->LastErrorMessage(),
              "[TCP] Connection waiting time has been exceeded.");
}

TEST_F(SessionTest, StopsAlsoATransportThatWasJustReplaced) {
    open();
    session->Connect(TransportProtocol::kTcp, OrvEncoding::kProtobuf, 1001, option);
    // No update lies between the replacement and the end, so the old transport and the new one
    // must both stop here, while tcp.kStopped is heard once.
    OrvexSession::Destroy(session);
    run();
    EXPECT_EQ(heard(), "tcp.kStopped kStopped");
    EXPECT_FALSE(session->Started());
}

// It stops behind a connect that hangs, and may still have something to tell.
TEST_F(SessionTest, AReplacedTransportIsNotHeardAfterTheSession) {
    open();
    session->ReceivedMessageCallback.add([this](const std::string&, const SessionMessage&) {
        session->SendMessage("answer", makeEmpty(OrvEncoding::kProtobuf), TransportProtocol::kWebsocket);
    });
    session->Connect(TransportProtocol::kWebsocket, OrvEncoding::kProtobuf, 1000, option);
    run();
    server.accept();
    run(0.2f);
    EXPECT_EQ(heard(), "websocket.kStarted");
    session->Connect(TransportProtocol::kHttp, OrvEncoding::kProtobuf, 1000, option);
    session->Connect(TransportProtocol::kTcp, OrvEncoding::kProtobuf, 1001, option);
    server.send(message("_session_closed"));
    // The close went over the websocket, the newest connection. The swap lets the TCP connection,
    // which is already replaced, send next, so its message comes when the session has ended and
    // must not show up as <late, nor set off an answer.
    std::swap(server.connections[0], server.connections[1]);
    server.send(message("late"));
    run(0.2f);
    EXPECT_EQ(heard(), "tcp.kStopped http.kStopped websocket.kStopped kStopped kClosed");
}

TEST_F(SessionTest, StopEndsBehindAConnectThatHangs) {
    // Without a limit on connecting, only the limit on stopping can end this; it falls between 2.9
    // and 3.4 s.
    option.ConnectionTimeout = 0;
    create();
    connect();
    session->Stop();
    run(2.9f);
    EXPECT_EQ(heard(), "");
    run(0.5f);
    EXPECT_EQ(heard(), "tcp.kStopped kStopped");
}

TEST_F(SessionTest, StopWaitsForMessagesOnTheirWay) {
    open();
    server.last().stuck = true;
    session->Stop();
    run(2);
    EXPECT_EQ(heard(), "");
    // Once the data can leave, the stop ends quickly instead of using up its limit. In the second
    // half the data stays stuck, and the session stops anyway within 3.4 s.
    server.last().stuck = false;
    run(0.2f);
    EXPECT_EQ(heard(), "tcp.kStopped kStopped");

    connect();
    run();
    server.accept();
    run();
    server.last().stuck = true;
    session->Stop();
    run(3.4f);
    EXPECT_EQ(heard(), "tcp.kStarted kConnected tcp.kStopped kStopped");
}

TEST_F(SessionTest, ReliableMessagesArriveOnceAcrossReconnects) {
    SessionOption reliable;
    reliable.sessionReliability = true;
    open(reliable);
    for (const char* type : {"a", "b", "c"}) send(type);
    EXPECT_EQ(received(), "a0 b1 c2") << "no acknowledgement before anything was received";

    // Numbers wrap; what came twice is not delivered again.
    server.send(message("x", 4294967295u));
    server.send(message("y", 0));
    server.send(message("y", 0));
    server.send(message("x", 4294967295u));
    run();
    EXPECT_EQ(heard(), "<x <y");
    // An ack names the next number that is expected: after 4294967295 that is 0, and after 0 it is
    // 1. The two repeats lie behind that, so they are neither delivered nor answered.
    EXPECT_EQ(received(), "/0 /1");
    send("d");
    EXPECT_EQ(received(), "d3");

    // The server has missed all from the third on.
    server.drop();
    run(1.2f);
    send("e");
    server.accept();
    run();
    // On the new connection the client first says what it expects and holds its data until the
    // server has done the same. The server's ack of first + 2 confirms a and b, so c and d are
    // repeated and e, sent without a connection, follows them.
    EXPECT_EQ(received(), "/1");
    server.send(message("", {}, firstSeq() + 2));
    run();
    EXPECT_EQ(received(), "c2 d3 e4");
    server.send(message("", {}, firstSeq() + 5));
    run();
    EXPECT_EQ(heard(), "!kDisconnected tcp.kReconnecting <_ack tcp.kStarted kConnected <_ack");

    // A gap in what the server sends ends the connection; the next one goes on before it.
    server.send(message("z", 2));
    run(0.2f);
    // Although AutoReconnect is on, a gap stops the session without an error or a new attempt; the
    // game has to connect again.
    EXPECT_EQ(heard(), "tcp.kStopped kStopped");
    session->Connect(TransportProtocol::kTcp);
    run();
    server.accept();
    run();
    EXPECT_EQ(received(), "/1");
    // Fills the gap without a type: it moves the expected number to 2 and is acknowledged, but the
    // game hears nothing of it.
    server.send(message("", 1));
    server.send(message("z", 2));
    run(0.2f);
    EXPECT_EQ(received(), "/2 /3");
    EXPECT_EQ(heard(), "<z tcp.kStarted kConnected");
}

TEST_F(SessionTest, ANumberedOpeningIsAcknowledgedWithTheId) {
    SessionOption reliable;
    reliable.sessionReliability = true;
    create(reliable);
    connect();
    run();
    server.accept();
    run();
    server.received();
    OrvMessage opened = message("_session_opened", 7);
    opened.sid = kSessionId;
    server.send(opened);
    run(0.2f);
    const auto answers = server.received();
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].ack, 8u);
    EXPECT_TRUE(answers[0].sid.has());
}

TEST_F(SessionTest, AcknowledgesLaterWhereAskedTo) {
    SessionOption reliable;
    reliable.sessionReliability = true;
    reliable.delayedAckInterval = 0.5f;
    open(reliable);
    server.send(message("x", 7));
    server.send(message("y", 8));
    run(0.2f);
    EXPECT_EQ(received(), "");
    run(0.4f);
    // One ack covers both messages: 9 is the number after 8. For z the ack rides on a, and
    // afterwards none is sent on its own.
    EXPECT_EQ(received(), "/9");
    server.send(message("z", 9));
    run();
    send("a");
    EXPECT_EQ(received(), "a0/10");
    run(1);
    EXPECT_EQ(received(), "");
}

TEST_F(SessionTest, RenewsADamagedConnection) {
    // The first has a length that is no number, the second a complete frame whose body does not
    // decode, and the last names a cipher that was never agreed. Only the second counts as a
    // failure to deserialize.
    const std::vector<std::pair<std::string, std::string>> cases = {
        {"VER:1\nLEN:x\n\n", "!kReceivingFailed"},
        {"VER:1\nLEN:3\n\n\x1a\xff\xff", "!kDeserializeFailed"},
        {"VER:1\nLEN:3\nC:30\n\nabc", "!kReceivingFailed"},
        {"VER:1\nLEN:3\nENC:104-\n\nabc", "!kReceivingFailed"},
    };
    open();
    for (const auto& [bytes, error] : cases) {
        server.sendBytes(bytes);
        server.send(message("behind"));
        run(1.2f);
        EXPECT_EQ(heard(), error + " tcp.kReconnecting") << bytes;
        server.accept();
        run(0.2f);
        EXPECT_EQ(heard(), "tcp.kStarted kConnected");
    }
}

TEST(SessionMessage, JsonMayNotNestWithoutEnd) {
    const std::string deep = std::string(100'000, '[') + std::string(100'000, ']');
    EXPECT_FALSE(decodeMessage(R"({"ports":)" + deep + "}", OrvEncoding::kJson));
    // The same brackets inside a text are no nesting. The text begins with an escaped quote, so a
    // check that took this quote for the end of the text would count them and refuse it.
    EXPECT_TRUE(decodeMessage(R"({"text":"\")" + deep + R"("})", OrvEncoding::kJson));
}

TEST_F(SessionTest, KeepsToTheCipherOnceAgreed) {
    SessionOption withKey;
    withKey.encryptionPublicKey = "0900000000000000000000000000000000000000000000000000000000000000";
    create(withKey);
    connect();
    run();
    server.accept("104");
    run();
    Frame key, empty;
    ASSERT_TRUE(server.last().fromClient.next(key) && server.last().fromClient.next(empty));
    // The first frame carries 104- and 64 characters of key, the next one 104- alone.
    EXPECT_EQ(key.header.encryption.size(), 4u + 64);
    EXPECT_EQ(empty.header.encryption, "104-") << "also with an empty body";

    server.send(message("plain"));
    run(1.2f);
    EXPECT_EQ(heard(), "!kReceivingFailed tcp.kReconnecting");
    // A greeting without ciphers is refused after 104 was agreed. It counts as a failed attempt,
    // so the next wait is longer than 1 s, which the 2.2 s allow for, and kReconnecting is not
    // repeated.
    server.accept("");
    run(2.2f);
    EXPECT_EQ(heard(), "!kEncryptionFailed");
    server.accept("104");
    run();
    server.greet("101");
    run(1.2f);
    EXPECT_EQ(heard(), "!kEncryptionFailed tcp.kReconnecting");
    server.accept("101");
    run(0.2f);
    EXPECT_EQ(heard(), "!kEncryptionFailed");
}

TEST_F(SessionTest, FailsTheHandshakeWithoutAUsableKey) {
    option.AutoReconnect = false;
    SessionOption withKey;
    withKey.encryptionPublicKey = std::string(64, '0');
    create(withKey);
    connect();
    run();
    server.accept("104");
    run(0.2f);
    EXPECT_EQ(heard(), "!kEncryptionFailed tcp.kStopped kStopped");
    EXPECT_TRUE(server.received().empty());
}

TEST_F(SessionTest, MessageThatCannotBeSentBlocksNoOther) {
    open();
    // Asks for a cipher that this connection has not agreed on, which comes out only when it is to
    // be sent. The next two, with the wrong encoding and with no content, are dropped earlier, so
    // their events come first.
    session->SendMessage("a", makeEmpty(OrvEncoding::kProtobuf), TransportProtocol::kDefault,
                         EncryptionType::kAes128Encryption);
    session->SendMessage("b", makeEmpty(OrvEncoding::kJson));
    session->SendMessage("c", SessionMessage());
    send("d");
    run();
    EXPECT_EQ(received(), "d");
    EXPECT_EQ(heard(), "dropped:b dropped:c !kEncryptionFailed");
}

TEST_F(SessionTest, PingsAndNoticesASilentServer) {
    option.SetPing(10, 20);
    open();
    run(1.2f);
    EXPECT_EQ(received(), "");
    run(0.2f);
    std::vector<OrvMessage> pings = server.received();
    ASSERT_EQ(pings.size(), 1u);
    EXPECT_EQ(pings[0].msgtype, "_ping_c");
    // 1'234'567 ticks are 123 ms, and the step of run() adds 100 ms before the answer is handled,
    // which gives 223 with the rest cut off.
    now += 1'234'567;
    server.send(pings[0]);
    run();
    EXPECT_EQ(session->PingTime(), 223);

    run(9.9f);
    EXPECT_EQ(received(), "_ping_c");
    // While a ping is unanswered no other is sent; its 20 s are up within the 0.3 s that follow.
    run(19.8f);
    EXPECT_EQ(received() + heard(), "");
    run(0.3f);
    EXPECT_EQ(heard(), "!kDisconnected tcp.kReconnecting");
}

TEST_F(SessionTest, ImpossiblePingAnswersGiveNoTime) {
    open();
    // The first would overflow when taken from the clock and the last lies in the future. All
    // three must yield 0 instead of a nonsensical time.
    for (int64_t timestamp : {INT64_MIN, int64_t(0), INT64_MAX}) {
        OrvMessage answer = *makePing(OrvEncoding::kProtobuf, timestamp).envelope;
        answer.msgtype = "_ping_c";
        server.send(answer);
        run();
        EXPECT_EQ(session->PingTime(), 0) << timestamp;
    }
}

TEST_F(SessionTest, AnswersTheServersPing) {
    open();
    OrvPingMessage body;
    body.timestamp = 5;
    body.data = "data";
    OrvMessage ping = message("_ping_s");
    // The body is put in as a raw field, and the answer must hold the same bytes, data included,
    // not just the timestamp.
    EXPECT_FALSE(encodeField(uint32_t(OrvPingMessage::kind), body, ping.unknownFields));
    server.send(ping);
    run();
    const std::vector<OrvMessage> answers = server.received();
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(answers[0].msgtype, "_ping_s");
    EXPECT_EQ(std::string_view(answers[0].unknownFields), std::string_view(ping.unknownFields));
    EXPECT_EQ(heard(), "");
}

TEST_F(SessionTest, SendsNothingWhilePaused) {
    option.SetPing(3, 0);
    open();
    session->OnPause(true);
    send("a");
    run(5);
    EXPECT_EQ(received(), "");
    session->OnPause(false);
    // The end of the pause itself sends what was held, without an update. The ping comes only some
    // time later, although its 3 s passed during the pause.
    EXPECT_EQ(received(), "a");
    run(1.6f);
    EXPECT_EQ(received(), "_ping_c");
}

TEST_F(SessionTest, EndsWhenTheServerClosesOrReplacesIt) {
    OrvMessage closed = message("_session_closed");
    OrvMessage replaced = message("notice");
    replaced.sid = std::string(16, '\1');
    for (const OrvMessage& end : {closed, replaced}) {
        open();
        server.send(end);
        // The second copy finds the session already ended, so kClosed is heard once.
        server.send(end);
        run(0.2f);
        EXPECT_EQ(heard(), "tcp.kStopped kStopped kClosed");
        EXPECT_EQ(session->GetSessionId(), "");

        session->Connect(TransportProtocol::kTcp);
        run();
        accept(kSessionId);
        EXPECT_EQ(heard(), "") << "a late message of the old session opens none";
        accept(std::string(16, '\2'));
        EXPECT_EQ(heard(), "kOpened tcp.kStarted kConnected");
    }
}

TEST_F(SessionTest, ReportsMissingResponses) {
    open();
    std::string missing;
    session->ResponseTimeoutCallback.add([&](const std::string& type) { missing += type + " "; });
    session->ResponseTimeoutIntCallback.add(
        [&](int32_t type) { missing += "#" + std::to_string(type) + " "; });
    EXPECT_TRUE(session->SetResponseTimeout(MessageType::res_UseItem, 1));
    // A second wait for the same type is refused, and the first keeps its 1 s. MessageType links
    // the name res_UseItem to its number, so the numbered answer below ends this wait, while 1207
    // and "1207" are two separate ones.
    EXPECT_FALSE(session->SetResponseTimeout("res_UseItem", 9));
    EXPECT_TRUE(session->SetResponseTimeout(1207, 1));
    EXPECT_TRUE(session->SetResponseTimeout("1207", 2));
    EXPECT_TRUE(session->SetResponseTimeout("res_Other", 1));
    EXPECT_TRUE(session->RemoveResponseTimeout("res_Other"));
    server.send(OrvMessage{.msgtype2 = int32_t(MessageType::res_UseItem)});
    run(1.1f);
    EXPECT_EQ(missing, "#1207 ");
    run(1);
    EXPECT_EQ(missing, "#1207 1207 ");
}

TEST_F(SessionTest, FailingHandlerHarmsNobodyElse) {
    open();
    expectLog("a session's handler failed: use of a missing record");
    // Fails for both messages, because there is no JSON record in them. The handler registered
    // before it and the one after it still run, as <a, <b and the two answers show.
    session->ReceivedMessageCallback.add(
        [](const std::string&, const SessionMessage& message) { message.json.operator*(); });
    session->ReceivedMessageCallback.add([&](const std::string&, const SessionMessage&) { send("answer"); });
    server.send(message("a"));
    server.send(message("b"));
    run();
    EXPECT_EQ(heard(), "<a <b");
    EXPECT_EQ(received(), "answer answer");
}

TEST_F(SessionTest, HandlerMayDestroyTheSession) {
    open();
    // Runs inside the session's own delivery, and for both messages: b is still handed over after
    // the first Destroy, and the second one changes nothing.
    session->ReceivedMessageCallback.add(
        [&](const std::string&, const SessionMessage&) { OrvexSession::Destroy(session); });
    server.send(message("a"));
    server.send(message("b"));
    run(0.2f);
    EXPECT_EQ(heard(), "<a <b tcp.kStopped kStopped");
    // After the stop nothing else may own the session, neither OrvexMono nor a callback, so giving
    // up the fixture's pointer must free it.
    std::weak_ptr<OrvexSession> last = session;
    session = nullptr;
    EXPECT_TRUE(last.expired());
}

TEST_F(SessionTest, NothingConnectsADestroyedSession) {
    open();
    // Asks for a new connection on every event, also on the kStopped at the end; after Quit none
    // of this may open one.
    session->SessionEventCallback.add([&](SessionEventType, const std::string&) { session->Reconnect(); });
    OrvexMono::Quit();
    run();
    EXPECT_EQ(heard(), "tcp.kStopped kStopped");
    EXPECT_FALSE(server.last().open);
}

TEST_F(SessionTest, HandsNoticesOfTheLibraryToTheirOwnHandlers) {
    open();
    std::string notices;
    session->MaintenanceCallback.add([&](OrvEncoding, const SessionMessage&) { notices += "maintenance "; });
    session->MulticastMessageCallback.add(
        [&](const std::string&, const SessionMessage&) { notices += "multicast "; });
    for (const char* type : {"_maintenance", "_multicast"}) server.send(message(type));
    for (MessageType kind : {MessageType::pbuf_maintenance, MessageType::multicast}) {
        server.send(OrvMessage{.msgtype2 = int32_t(kind)});
    }
    run();
    EXPECT_EQ(notices, "maintenance multicast maintenance multicast ");
    EXPECT_EQ(heard(), "");
}

TEST_F(SessionTest, TakesItsIdAsTextAndThenAsBytes) {
    const std::string text = "5a5a5a5a-5a5a-5a5a-5a5a-5a5a5a5a5a5a";
    create();
    connect();
    run();
    accept("twenty bytes: no id.");
    EXPECT_EQ(heard(), "");
    accept(text);
    EXPECT_EQ(session->Id().bytes(), text);
    OrvMessage notice = message("notice");
    notice.sid = kSessionId;
    // The same id in its 16-byte form. It must not count as another session, which would close
    // this one, but it does replace the stored text.
    server.send(notice);
    run();
    EXPECT_EQ(session->Id().bytes(), kSessionId);
    EXPECT_EQ(heard(), "kOpened tcp.kStarted kConnected <notice");
}

TEST_F(SessionTest, AnyThreadMaySend) {
    open();
    std::vector<std::jthread> threads;
    for (int i = 0; i < 4; ++i)
        threads.emplace_back([this] {
            for (int j = 0; j < 100; ++j) send("a");
        });
    // Updates run here while the threads may still be sending. The count is taken after the join
    // and needs no further update for what was sent last.
    run(1);
    for (std::jthread& thread : threads) thread.join();
    EXPECT_EQ(server.received().size(), 400u);
}

TEST_F(SessionTest, UdpJoinsTheSessionOnceTheServerAnswers) {
    SessionOption once;
    once.sendSessionIdOnlyOnce = true;
    open(once);
    session->Connect(TransportProtocol::kUdp, OrvEncoding::kProtobuf, 1001);
    run();
    server.last().toClient.connected = true;
    // The gaps of 0.1, 0.2, 0.4 and 0.8 s add up to 1.5, so the fifth introduction still falls
    // into this time. The handshake id stays the same in them, and the server's answer is matched
    // by it.
    run(1.7f);
    const std::vector<OrvMessage> introductions = server.received();
    ASSERT_EQ(introductions.size(), 5u) << "after 0.1, 0.2, 0.4 and 0.8 s";
    const OrvMessage& introduction = introductions.back();
    EXPECT_EQ(introduction.sid, kSessionId);
    EXPECT_EQ(introduction.udp_handshake_id, introductions.front().udp_handshake_id);

    OrvMessage attached = message("_udp_attached");
    attached.udp_handshake_id = std::string(16, '\1');
    server.send(attached);
    run();
    EXPECT_EQ(heard(), "") << "meant for an earlier connection";
    attached.udp_handshake_id = introduction.udp_handshake_id;
    server.send(attached);
    server.send(attached);
    run(0.2f);
    EXPECT_EQ(heard(), "udp.kStarted");

    // Damaged datagrams count as lost, and a server that has lost the id is told it again.
    auto sendOverUdp = [&](const std::string& type) {
        session->SendMessage(type, makeEmpty(OrvEncoding::kProtobuf), TransportProtocol::kUdp);
    };
    auto idOfNextMessage = [&] {
        sendOverUdp("a");
        return server.received().back().sid;
    };
    EXPECT_EQ(idOfNextMessage(), kSessionId);
    server.sendBytes("VER:1\nLEN:3\n\n\x1a\xff\xff");
    // An undamaged message from the server lets the client leave out the id from then on. The
    // damaged one before it causes no error and no reconnect, unlike over TCP.
    server.send(message("notice"));
    run();
    EXPECT_EQ(idOfNextMessage(), "");
    OrvMessage wrong = message("notice");
    // Over TCP another id would end the session. Over UDP it only makes the client send its own id
    // again, and the message is not delivered.
    wrong.sid = std::string(16, '\2');
    server.send(wrong);
    run();
    EXPECT_EQ(idOfNextMessage(), kSessionId);
    EXPECT_EQ(heard(), "<notice");

    sendOverUdp(std::string(65'479, 'x'));
    sendOverUdp("b");
    EXPECT_EQ(received(), "b") << "the other is too long for a datagram";
    run();
    EXPECT_EQ(heard(), "!kSendingFailed");
}

TEST_F(SessionTest, EndsInSilenceWhenTheConnectionDoes) {
    create();
    session->Connect(TransportProtocol::kWebsocket, OrvEncoding::kProtobuf, 1000, option);
    run();
    accept();
    // A default error marks an end without a failure: no error is heard, and no new attempt
    // follows although AutoReconnect is on.
    server.last().toClient.error = TransportError();
    run(0.2f);
    EXPECT_EQ(heard(), "kOpened websocket.kStarted kConnected websocket.kStopped kStopped");
}

TEST_F(SessionTest, SendsNothingPlainWhereACipherIsWantedButCannotBe) {
    option.Encryption = EncryptionType::kChaCha20Encryption;
    for (auto [protocol, name] :
         {std::pair(TransportProtocol::kUdp, "udp"), {TransportProtocol::kHttp, "http"}}) {
        create();
        session->Connect(protocol, OrvEncoding::kProtobuf, 1000, option);
        run();
        server.last().toClient.connected = true;
        run(0.2f);
        EXPECT_EQ(heard(), std::string("!kEncryptionFailed ") + name + ".kStopped kStopped");
        EXPECT_EQ(received(), "");
    }
}

// Plays the server's part in a move to another server. Its send hides the one of SessionTest, so a
// test that means the client's must write SessionTest::send.
struct RedirectTest : SessionTest {
    void order(const std::string& token, int32_t port) {
        OrvRedirectMessage body;
        body.host = "second";
        body.token = token;
        body.current_tags = {"old"};
        body.ports = {makeRec<OrvRedirectMessage::ServerPort>()};
        body.ports[0]->port = port;
        body.ports[0]->protocol = OrvRedirectMessage::Protocol::PROTO_TCP;
        body.ports[0]->encoding = OrvRedirectMessage::Encoding::ENCODING_PROTOBUF;
        send(body, "_sc_redirect");
    }

    void answer(OrvRedirectConnectMessage::Result result) {
        OrvRedirectConnectMessage body;
        body.result = result;
        send(body, "_cs_redirect_connect");
        run();
    }

    template <class Body>
    void send(const Body& body, const char* type) {
        OrvMessage envelope = message(type);
        EXPECT_FALSE(encodeField(uint32_t(Body::kind), body, envelope.unknownFields));
        server.send(envelope);
    }

    // From the order until the new server has the token.
    void move() {
        order("token", 2000);
        run();
        // Both are sent between the order and the new server's answer, when they cannot go out
        // yet; useRedirectQueue decides whether they are held or dropped.
        SessionTest::send("meanwhile");
        SessionTest::send("unwanted");
        run();
        ASSERT_EQ(server.last().address, (HostAddr{"second", 2000}));
        accept(std::string(16, '\2'));
        const std::vector<OrvMessage> sent = server.received();
        ASSERT_EQ(sent.size(), 2u);
        EXPECT_EQ(sent[1].msgtype, "_cs_redirect_connect");
        EXPECT_EQ(std::string_view(sent[1].unknownFields), "\x5a\7\xa\5token");
    }
};

TEST_F(RedirectTest, GoesOnAtTheNewServer) {
    // Hides the fixture's option, which connect() still uses for the transport.
    SessionOption option;
    option.useRedirectQueue = true;
    open(option);
    session->RedirectQueueCallback.add([&](TransportProtocol, const std::vector<std::string>& tags,
                                           const std::vector<std::string>&,
                                           std::deque<UnsentMessage>& messages) {
        EXPECT_EQ(tags, std::vector<std::string>{"old"});
        // Marks unwanted, the later of the two, so that only meanwhile reaches the new server; no
        // drop is reported for it.
        messages.back().discard = true;
    });
    move();
    answer(OrvRedirectConnectMessage::Result::OK);
    EXPECT_EQ(received(), "meanwhile");
    EXPECT_EQ(heard(), "kRedirectStarted kRedirectSucceeded");
    EXPECT_TRUE(session->Connected());
}

TEST_F(RedirectTest, FailureStopsTheSessionAndGivesHeldMessagesBack) {
    SessionOption option;
    option.useRedirectQueue = true;
    open(option);
    move();
    // The refusal hands the held messages back in the order they were sent, before the session
    // stops; kRedirectFailed comes last.
    answer(OrvRedirectConnectMessage::Result::EXPIRED);
    run();
    EXPECT_EQ(heard(),
              "kRedirectStarted dropped:meanwhile dropped:unwanted tcp.kStopped kStopped kRedirectFailed");
}

TEST_F(RedirectTest, DoesNotWaitForEver) {
    open();
    move();
    // Without the queue both messages are dropped. The new server has the token but does not
    // answer, and the move is given up between 9 and 11 s from here.
    run(9);
    EXPECT_EQ(heard(), "kRedirectStarted dropped:meanwhile dropped:unwanted");
    run(2);
    EXPECT_EQ(heard(), "tcp.kStopped kStopped kRedirectFailed");

    open();
    order("token", 2000);
    run(7);  // the new server cannot be reached
    session->Stop();
    run(0.2f);
    EXPECT_EQ(heard(), "kRedirectStarted tcp.kStopped kStopped kRedirectFailed");
}

TEST_F(RedirectTest, AsksTheNewServerAgainAfterALostConnection) {
    open();
    order("token", 2000);
    run(0.2f);
    server.accept();
    run();
    server.drop();
    run(1.2f);
    server.accept();
    run();
    EXPECT_EQ(server.received().size(), 1u) << "the request for an id";
}

TEST_F(RedirectTest, AnOrderThatCrossesAStopIsNotFollowed) {
    open();
    session->Stop();
    // The order arrives while the session is stopping. Following it would open a second connection
    // and report kRedirectStarted.
    order("token", 2000);
    run(0.3f);
    EXPECT_EQ(heard(), "tcp.kStopped kStopped");
    EXPECT_EQ(server.connections.size(), 1u);
}

TEST_F(RedirectTest, RefusesImpossibleOrders) {
    open();
    // Ports 0 and 65536 lie just outside the range of 1 to 65535, and the third order has no
    // token. None of them starts a move, so the OK that follows belongs to nothing and is ignored.
    order("token", 0);
    order("token", 65536);
    order("", 2000);
    answer(OrvRedirectConnectMessage::Result::OK);
    SessionTest::send("a");
    EXPECT_EQ(received(), "a");
    EXPECT_EQ(heard(), "");
}

}  // namespace
}  // namespace halvard
