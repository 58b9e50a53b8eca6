#include "practice/host/GameHost.h"

#include "client/net/protocol/MessageTable.h"
#include "engine/core/Log.h"
#include "practice/server/Server.h"

namespace halvard::practice {

GameHost::GameHost(Server& rules) {
    rules.port = sessions_.port();
    sessions_.onMessage = [this, &rules](server::Session& session, const server::Message& message) {
        if (message.type.starts_with('_')) return;  // the session's own
        auto& client = clients_[&session];
        if (!client) client = rules.connect();
        client->receive(Packet{MessageType(message.kind), message.body});
    };
}

void GameHost::poll() {
    sessions_.poll();
    for (const std::string& fault : std::exchange(sessions_.faults, {}))
        logWarning("A connection is ended: " + fault);
    std::vector<server::Session*> lost;
    for (server::Session& session : sessions_.sessions)
        if (!session.connection) lost.push_back(&session);
    for (server::Session* session : lost) {
        if (const auto known = clients_.extract(session)) known.mapped()->close();
        sessions_.end(*session);
    }
    for (const auto& [session, client] : clients_) {
        for (const auto& [kind, bytes] : std::exchange(client->outbox, {}))
            sessions_.send(
                *session,
                {.type = std::string(MessageTable::Lookup(kind)), .kind = int32_t(kind), .body = bytes});
        if (!client->closed()) continue;
        session->connection->exchange();
        session->connection->close();
    }
}

}  // namespace halvard::practice
