/*
 * Holds the current GameClient and offers it to the rest of the game as plain functions. StartGame
 * creates it with the opener that useSessions set last, or the TCP one. A request goes out through
 * OnSendMesage, and ask hands its callback to RecvHandler once the session has taken the request.
 */
#include "client/game/connection/MClient.h"
#include "client/base/Singletons.h"
#include "client/game/connection/GameClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/connection/Request.h"
#include "client/game/connection/ServerCommunicationLogger.h"
#include "client/net/protocol/OrvexMessage.h"
#include "client/net/protocol/account.h"
#include "client/services/Leaving.h"

namespace halvard {
namespace {

struct CurrentConnection : Singleton<CurrentConnection> {
    GameSession::Open open = openNetworkSession;
    std::shared_ptr<GameClient> client;
};

// Treats a closed client as none. One that closed itself stays in the singleton until StartGame
// replaces it or ClearGameClient removes it.
GameClient* gameClient() {
    const auto& client = CurrentConnection::instance().client;
    return client && !client->isClosed() ? client.get() : nullptr;
}

}  // namespace

void MClient::useSessions(GameSession::Open open) {
    CurrentConnection::instance().open = std::move(open);
}

void MClient::StartGame(const std::string& host, uint16_t port, EServerType type,
                        Action<SessionEventType> callback) {
    if (gameClient()) return;
    auto& connection = CurrentConnection::instance();
    connection.client = std::make_shared<GameClient>(type, std::move(callback));
    connection.client->Open(connection.open, {host, port});
}

bool MClient::isConnect() {
    return gameClient() && gameClient()->isConnect();
}

bool MClient::isInterrupted() {
    return gameClient() && gameClient()->isInterrupted();
}

EServerType MClient::CurrentServerType() {
    return gameClient() ? gameClient()->CurrentEServerType : EServerType::eST_None;
}

void MClient::ClearGameClient() {
    // Taken out first, so code that runs during Close already finds no connection; the local
    // pointer keeps the client alive until Close returns.
    if (const auto client = std::exchange(CurrentConnection::instance().client, nullptr)) client->Close();
}

void MClient::GiveUpConnection() {
    // The copy matters: GiveUp runs callbacks, and one that calls ClearGameClient would otherwise
    // destroy the client in the middle of it.
    if (const auto client = CurrentConnection::instance().client) client->GiveUp();
}

void MClient::ClearClient() {
    ClearGameClient();
    RecvHandler::ClearHandler();
}

bool MClient::OnSendMesage(const Message& request, MessageType kind) {
    if (!gameClient()) return false;
    const auto envelope = OrvexMessage::CreateOrvMessage(request, kind);
    if (!envelope) return false;
    if (!gameClient()->Send(kind, envelope)) {
        // Reached when an open client refuses the envelope; a missing connection or a failed
        // conversion returns false without this call.
        UILogic::OnRequestDropped();
        return false;
    }
    ServerCommunicationLogger::Logging(kind, request);
    return true;
}

bool MClient::ask(const Message& request, MessageType kind, MessageType awaited, OnReply<Message> callback,
                  IfLost ifLost) {
    // Registering after sending loses no reply, because a session delivers messages from the frame
    // loop and not from inside Send.
    const bool isSent = OnSendMesage(request, kind);
    if (isSent)
        RecvHandler::AddCBDic(awaited, std::move(callback), ifLost, kind);
    else
        callback({});
    return isSent;
}

}  // namespace halvard
