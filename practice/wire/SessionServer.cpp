/*
 * Carries sessions over connections that come and go. poll() takes in new wires and hands decoded
 * messages to handle(), which opens, finds or resumes the session, checks acknowledgement and
 * number, and passes the message to answer(). On the way out, send() numbers and keeps a message
 * in reliable mode, while transmit() adds the session's id and acknowledgement and keeps nothing.
 * Sessions and connections point at each other, which works because std::list leaves the other
 * elements in place when one is added or removed.
 */
#include "practice/wire/SessionServer.h"

#include <sodium.h>

namespace halvard::server {
namespace {

const std::string kClosed = "_session_closed";
const std::string kRedirected = "_cs_redirect_connect";

// 16 bytes, or in JSON their digits in groups.
std::string makeId(bool json) {
    std::string id(16, '\0');
    randombytes_buf(id.data(), id.size());
    if (!json) return id;
    id = toHex(id);
    // Each position counts the dashes put in before it, so 32 digits fall into groups of 8, 4, 4,
    // 4 and 12.
    for (size_t at : {8, 13, 18, 23}) id.insert(at, "-");
    return id;
}

}  // namespace

SessionServer::SessionServer(Settings settings, std::unique_ptr<Listener> listener)
    : settings(std::move(settings)), listener_(std::move(listener)) {}

void SessionServer::poll() {
    listener_->wait();
    while (auto wire = listener_->accept())
        connections.emplace_back(std::move(wire), settings, trouble, key_);
    for (Connection& connection : connections) {
        try {
            connection.exchange();
            Frame frame;
            Message message;
            while (connection.next(frame, message)) {
                if (onFrame) onFrame(frame, message);
                handle(connection, message);
            }
        } catch (const Fault& fault) {
            faults.push_back(fault.what());
            connection.close();
        }
    }
    // Must come before the removal below, or sessions would point at destroyed connections. The
    // session itself stays and can be resumed by its id.
    for (Session& session : sessions)
        if (session.connection && session.connection->closed()) session.connection = nullptr;
    connections.remove_if([](const Connection& connection) { return connection.closed(); });
}

void SessionServer::handle(Connection& connection, const Message& message) {
    if (message.session.empty() && !connection.session) {
        if (!message.type.empty() || message.number) throw Fault("a message before there is a session");
        sessions.push_back({.id = makeId(settings.json), .connection = &connection});
        connection.session = &sessions.back();
        send(sessions.back(), {.type = "_session_opened", .udpHandshake = message.udpHandshake});
        return;
    }
    // An unknown id is answered with a closing message, and the connection stays open.
    Session* session = message.session.empty() ? connection.session : find(message.session);
    if (!session) {
        connection.send({.type = kClosed, .session = message.session});
        return;
    }
    // Comes before resume(), which sends again whatever is still unacknowledged; the other order
    // would repeat messages that the client has just confirmed.
    if (message.ack && !trouble.forgetful) takeAck(*session, *message.ack);
    if (connection.session != session) resume(*session, connection);
    if (!message.udpHandshake.empty()) {
        const bool known = !message.session.empty();
        return transmit(*session, {.type = known ? "_udp_attached" : "_session_opened",
                                   .udpHandshake = message.udpHandshake});
    }
    if (!message.seq || accept(*session, *message.seq)) answer(*session, message);
}

Session* SessionServer::find(const std::string& id) {
    for (Session& session : sessions)
        if (session.id == id) return &session;
    return nullptr;
}

// The new connection displaces the old one. In reliable mode the kept messages go out again in
// order under their old numbers, because transmit() does not number them.
void SessionServer::resume(Session& session, Connection& connection) {
    if (session.connection) session.connection->close();
    session.connection = &connection;
    connection.session = &session;
    session.resumed = true;
    if (!settings.reliable) return;
    acknowledge(session);
    for (const Message& message : session.unacknowledged) transmit(session, message);
}

// The acknowledgement is the next number that the client expects, so at most sent + 1. Signed
// differences survive the wrap: with 4294967295, 0 and 1 waiting, an ack of 1 drops the first two
// (differences 2 and 1) and keeps the last (0).
void SessionServer::takeAck(Session& session, uint32_t ack) {
    if (int32_t(ack - session.sent) > 1) throw Fault("an acknowledgement of what was never sent");
    auto& waiting = session.unacknowledged;
    while (!waiting.empty() && int32_t(ack - *waiting.front().seq) > 0) waiting.pop_front();
}

// After 7, number 8 is a step of 1 and passes. Another 7 is a step of 0: ignored in reliable mode,
// otherwise a fault. 9 is a step of 2 and a fault, unless an unreliable session has just resumed.
// The first number received may be any.
bool SessionServer::accept(Session& session, uint32_t seq) {
    const int32_t step = session.received ? int32_t(seq - *session.received) : 1;
    if (settings.reliable && step <= 0) return false;  // repeated, because we had not acknowledged it yet
    // What an unreliable session loses with its connection leaves a gap.
    if (step != 1 && (settings.reliable || !session.resumed || step <= 0))
        throw Fault("message " + std::to_string(seq) + " after " + std::to_string(*session.received));
    // Set first, since acknowledge() derives its number from it.
    session.received = seq;
    session.resumed = false;
    if (settings.reliable && !trouble.forgetful) acknowledge(session);
    return true;
}

void SessionServer::answer(Session& session, const Message& message) {
    if (message.type == "_ping_c") {
        transmit(session, {.type = message.type, .kind = message.kind, .body = message.body});
    } else if (message.type == kRedirected) {
        const bool known = readText(message.body, {1, "token", ""}, settings.json) == settings.token;
        const Field result = {2, "result", int64_t(known ? 0 : 1)};
        send(session, {.type = kRedirected, .kind = 11, .body = writeBody({result}, settings.json)});
    } else if (onMessage && (message.kind || !message.type.empty() || !message.body.empty())) {
        onMessage(session, message);
    }
}

// A new session's first number is 4294967292, and its fifth message gets 0.
void SessionServer::send(Session& session, Message message) {
    if (settings.reliable) {
        message.seq = ++session.sent;
        session.unacknowledged.push_back(message);
    }
    transmit(session, std::move(message));
}

void SessionServer::acknowledge(Session& session) {
    transmit(session, {});
}

void SessionServer::transmit(Session& session, Message message) {
    if (!session.connection) return;
    message.session = session.id;
    // One past the last accepted number, the same meaning that takeAck() reads.
    if (settings.reliable && session.received && !trouble.forgetful) message.ack = *session.received + 1;
    session.connection->send(message);
}

void SessionServer::ping(Session& session, int64_t timestamp, const std::string& data) {
    const Field::Record ping = {{1, "timestamp", timestamp}, {2, "data", data}};
    transmit(session, {.type = "_ping_s", .kind = 9, .body = writeBody(ping, settings.json)});
}

void SessionServer::redirect(Session& session, int64_t port, const std::string& token) {
    const Field::Record target = {
        {1, "port", port}, {2, "protocol", int64_t(1)}, {3, "encoding", int64_t(settings.json ? 1 : 2)}};
    const Field::Record order = {{1, "host", "127.0.0.1"},
                                 {2, "ports", std::vector<Field::Record>{target}},
                                 {3, "token", token},
                                 {4, "flavor", ""}};
    send(session, {.type = "_sc_redirect", .kind = 10, .body = writeBody(order, settings.json)});
}

// The reference dangles once this returns. onMessage may still call it, as answer() and handle()
// do not touch the session afterwards.
void SessionServer::end(Session& session) {
    send(session, {.type = kClosed});
    if (session.connection) session.connection->session = nullptr;
    sessions.remove_if([&](const Session& other) { return &other == &session; });
}

void SessionServer::drop() {
    for (Connection& connection : connections) connection.close();
}

}  // namespace halvard::server
