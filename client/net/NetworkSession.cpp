/*
 * Connects to the game server over TCP and passes session events, transport events and messages to
 * a listener. The constructor registers its callbacks before it connects, so that no early event
 * is lost. They hold the listener weakly and never capture the session object itself, because the
 * underlying session may outlive it.
 */
#include "client/app/Auth.h"
#include "client/base/Logger.h"
#include "client/net/GameSession.h"
#include "client/net/session/OrvexSession.h"

namespace halvard {
namespace {

class NetworkSession : public GameSession {
public:
    NetworkSession(const HostAddr& address, const std::weak_ptr<Listener>& listener) {
        const Auth& auth = Auth::instance();
        session_ = OrvexSession::Create(address.host, {.encryptionPublicKey = auth.ServerPublicKey});
        session_->SessionEventCallback.add([listener](SessionEventType event, const std::string&) {
            if (const auto client = listener.lock()) client->OnSessionEvent(event);
        });
        session_->TransportEventCallback.add([listener](TransportProtocol, TransportEventType event) {
            if (const auto client = listener.lock()) client->OnTransportEvent(event);
        });
        session_->ReceivedMessageCallback.add(
            [listener](const std::string& type, const SessionMessage& message) {
                const auto client = listener.lock();
                // A message without an envelope is dropped here, as the listener is given a
                // reference to it.
                if (client && message.envelope) client->OnMessage(type, *message.envelope);
            });
        session_->TransportErrorCallback.add([](TransportProtocol, const TransportError& error) {
            Logger::MessageFormat("OnTransportError - {0}", error.type);
        });
        // Captures a share of the flag, not this, so a late call after the destructor still writes
        // to living memory.
        session_->DroppedMessageCallback.add(
            [dropped = dropped_](const std::string&, const SessionMessage&) { *dropped = true; });

        TransportOption option{
            .SequenceValidation = true, .ConnectionTimeout = 5, .AutoReconnect = true, .DisableNagle = true};
        option.SetPing(30, 300);
        if (auth.ServerEncryption) option.Encryption = EncryptionType::kChaCha20Encryption;
        session_->Connect(TransportProtocol::kTcp, OrvEncoding::kProtobuf, address.port, option);
    }
    ~NetworkSession() override { OrvexSession::Destroy(session_); }

    // The flag is cleared, then SendMessage may set it through the callback. False thus means
    // dropped during this call; true does not promise arrival.
    bool Send(MessageType kind, const Rec<OrvMessage>& envelope) override {
        *dropped_ = false;
        session_->SendMessage(kind, envelope);
        return !*dropped_;
    }
    // Names only the transport; port, encoding and options were given in the constructor.
    void Reconnect() override { session_->Connect(TransportProtocol::kTcp); }

private:
    std::shared_ptr<OrvexSession> session_;  // outlives this by one update
    std::shared_ptr<bool> dropped_ = std::make_shared<bool>();
};

}  // namespace

std::unique_ptr<GameSession> openNetworkSession(const HostAddr& address,
                                                std::weak_ptr<GameSession::Listener> listener) {
    return std::make_unique<NetworkSession>(address, listener);
}

}  // namespace halvard
