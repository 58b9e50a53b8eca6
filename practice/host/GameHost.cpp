/*
 * Passes messages between encrypted sessions and the clients of the rules. What arrives goes to
 * the client's receive(), and what the rules leave in its outbox is sent at the next poll().
 * players_ ties the two together by the session's address, so an entry must go before its session
 * does.
 */
#include "practice/host/GameHost.h"

#include "client/net/protocol/MessageTable.h"
#include "engine/core/Log.h"
#include "practice/server/Server.h"

namespace halvard::practice {

GameHost::GameHost(Server& rules) : rules_(rules) {
    rules.port = sessions_.port();
    sessions_.onMessage = [this](server::Session& session, const server::Message& message) {
        if (message.type.starts_with('_')) return;  // the session's own
        auto& client = players_[&session].client;
        // A client is made only with the first message that is not the session's own, so a session
        // that has merely connected takes no part in the rules.
        if (!client) client = rules_.connect();
        client->receive(Packet{MessageType(message.kind), message.body});
    };
}

void GameHost::poll() {
    sessions_.poll();
    for (const std::string& fault : std::exchange(sessions_.faults, {}))
        logWarning("A connection is ended: " + fault);
    // Comes before the loop below, so that no ended session is still in players_ when messages are
    // sent.
    endLostSessions();
    for (const auto& [session, player] : players_) {
        if (!player.client) continue;
        // Emptying the outbox in the same step keeps a message from being sent twice.
        for (const auto& [kind, bytes] : std::exchange(player.client->outbox, {}))
            sessions_.send(
                *session,
                {.type = std::string(MessageTable::Lookup(kind)), .kind = int32_t(kind), .body = bytes});
        if (!player.client->closed() || !session->connection) continue;
        // One more exchange before the close gives the last messages sent above a chance to go
        // out.
        session->connection->exchange();
        session->connection->close();
    }
}

void GameHost::endLostSessions() {
    constexpr double keptFor = 15;  // seconds
    // Collected first and ended afterwards, as ending a session while walking the list of sessions
    // could upset the walk.
    std::vector<server::Session*> lost;
    for (server::Session& session : sessions_.sessions) {
        Player& player = players_[&session];
        if (session.connection) player.lastSeen = rules_.time();
        const bool isOver = player.client && player.client->closed();
        // A session last seen at 100 is kept up to 115 and ended after that. If its client is
        // closed, it ends as soon as the connection is gone.
        if (!session.connection && (isOver || rules_.time() > player.lastSeen + keptFor))
            lost.push_back(&session);
    }
    for (server::Session* session : lost) {
        // The loop above has made an entry for each session, so extract() finds one. It takes the
        // entry out before the session ends, and the copied pointer keeps the client alive for
        // close().
        if (const auto client = players_.extract(session).mapped().client) client->close();
        sessions_.end(*session);
    }
}

}  // namespace halvard::practice
