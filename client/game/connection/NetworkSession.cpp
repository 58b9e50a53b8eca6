/*
 * Adapts an OrvexSession to the GameSession interface, over TCP or HTTP. The constructor creates
 * the session, hooks up the callbacks and connects; from then on events and messages flow to the
 * listener, while Send and Reconnect go the other way. The callbacks hold a weak listener and a
 * shared flag instead of this object, as the session outlives it.
 */
#include "client/game/connection/NetworkSession.h"

#include "client/base/Logger.h"
#include "client/game/boot/Auth.h"
#include "client/net/session/OrvexSession.h"

namespace halvard {
namespace {

// HTTP leaves with sequence validation and the timeout alone. Reconnecting, pings and encryption
// are set for TCP, so ServerEncryption has no effect on HTTP.
TransportOption gameTransportOption(TransportProtocol protocol) {
    TransportOption option{.SequenceValidation = true, .ConnectionTimeout = 5};
    if (protocol != TransportProtocol::kTcp) return option;
    option.AutoReconnect = option.DisableNagle = true;
    option.SetPing(30, 300);
    if (Auth::instance().ServerEncryption) option.Encryption = EncryptionType::kChaCha20Encryption;
    return option;
}

class NetworkSession : public GameSession {
public:
    NetworkSession(TransportProtocol protocol, const HostAddr& address,
                   const std::weak_ptr<Listener>& listener)
        : protocol_(protocol) {
        session_ =
            OrvexSession::Create(address.host, {.encryptionPublicKey = Auth::instance().ServerPublicKey});
        // The lock drops events for a client that is gone, and keeps a living one in existence
        // until its handler returns.
        session_->SessionEventCallback.add([listener](SessionEventType event, const std::string&) {
            if (const auto client = listener.lock()) client->OnSessionEvent(event);
        });
        session_->TransportEventCallback.add([listener](TransportProtocol, TransportEventType event) {
            if (const auto client = listener.lock()) client->OnTransportEvent(event);
        });
        session_->ReceivedMessageCallback.add(
            [listener](const std::string& type, const SessionMessage& message) {
                const auto client = listener.lock();
                if (client && message.envelope) client->OnMessage(type, *message.envelope);
            });
        session_->TransportErrorCallback.add([](TransportProtocol, const TransportError& error) {
            Logger::MessageFormat("OnTransportError - {0}", error.type);
        });
        // The member's initialiser has run before this body, so the flag exists; the copy keeps it
        // valid after this object's end.
        session_->DroppedMessageCallback.add(
            [dropped = dropped_](const std::string&, const SessionMessage&) { *dropped = true; });

        // Comes last, so that no event arrives before its callback is in place.
        session_->Connect(protocol, OrvEncoding::kProtobuf, address.port, gameTransportOption(protocol));
    }
    ~NetworkSession() override { OrvexSession::Destroy(session_); }

    // A drop is reported through DroppedMessageCallback, so the flag is cleared, the call made and
    // the flag read. A drop reported after SendMessage has returned is not seen here, and the next
    // Send clears it.
    bool Send(MessageType kind, const Rec<OrvMessage>& envelope) override {
        *dropped_ = false;
        session_->SendMessage(kind, envelope);
        return !*dropped_;
    }
    void Reconnect() override { session_->Connect(protocol_); }

private:
    const TransportProtocol protocol_;
    std::shared_ptr<OrvexSession> session_;  // outlives this by one update
    std::shared_ptr<bool> dropped_ = std::make_shared<bool>();
};

}  // namespace

std::unique_ptr<GameSession> openNetworkSession(const HostAddr& address,
                                                std::weak_ptr<GameSession::Listener> listener) {
    return std::make_unique<NetworkSession>(TransportProtocol::kTcp, address, listener);
}

std::unique_ptr<GameSession> openHttpSession(const HostAddr& address,
                                             std::weak_ptr<GameSession::Listener> listener) {
    return std::make_unique<NetworkSession>(TransportProtocol::kHttp, address, listener);
}

}  // namespace halvard
