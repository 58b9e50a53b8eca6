#pragma once

// The client's session with one game server. The game creates one, adds its handlers and connects. Handlers
// run inside OrvexMono::Update, but for DroppedMessageCallback; everything else here may be called from any
// thread.

#include <array>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "client/net/session/Handlers.h"
#include "client/net/session/Link.h"
#include "client/net/session/OrvexMono.h"
#include "client/net/session/ResponseTimeout.h"
#include "client/net/session/SessionMessage.h"
#include "client/net/session/SessionTypes.h"
#include "client/net/session/TaskList.h"

namespace halvard {

class OrvexCompressor;
class Transport;

// A message held back during a redirect.
struct UnsentMessage {
    std::string msg_type;
    SessionMessage message;
    EncryptionType enc_type;
    bool discard = false;
};

class OrvexSession : public OrvexMono::Listener {
public:
    enum class State : int32_t {
        kUnknown = 0,  // stopped
        kStarted = 1,
        kConnected = 2,
        kWaitForSessionId = 3,
        kWaitForStop = 4,
        kReconnecting = 5
    };

    static std::shared_ptr<OrvexSession> Create(std::string hostname_or_ip, SessionOption option = {});
    // Stops it in the next update, which is its last, whatever it is doing.
    static void Destroy(const std::shared_ptr<OrvexSession>& session);

    // Connecting and stopping happen in the coming updates, one after another.
    void Connect(TransportProtocol protocol, OrvEncoding encoding, uint16_t port,
                 TransportOption option = {});
    void Connect(TransportProtocol protocol);  // as before; resumes the session if the server still has it
    void Reconnect();
    // Messages on their way get 3 s to leave.
    void Stop(TransportProtocol protocol);
    void Stop();

    // Sends only while the protocol's transport is established; with sessionReliability, and useRedirectQueue
    // during a redirect, messages wait for that. What cannot be sent goes to DroppedMessageCallback, at once.
    void SendMessage(const MessageName& msg_type, SessionMessage message,
                     TransportProtocol protocol = TransportProtocol::kDefault,
                     EncryptionType enc_type = EncryptionType::kDefaultEncryption);

    // Reports once if no message of this type arrives in time. False if one is waited for already.
    bool SetResponseTimeout(const MessageName& msg_type, float waiting_time);
    bool RemoveResponseTimeout(const MessageName& msg_type);

    bool Started() const;
    bool Connected() const;
    bool HasUnsentMessages() const;
    bool ReliableSession() const;
    SessionId Id() const;
    std::string GetSessionId() const { return Id().text(); }
    int32_t PingTime() const;  // of the TCP transport, in milliseconds; 0 when unknown
    TransportProtocol DefaultProtocol() const;
    // Null if there is none. Only for the thread that updates, and not to be kept.
    const Transport* GetTransport(TransportProtocol protocol = TransportProtocol::kDefault) const;
    bool HasTransport(TransportProtocol protocol = TransportProtocol::kDefault) const;
    OrvEncoding GetEncoding(TransportProtocol protocol = TransportProtocol::kDefault) const;
    TransportError::Type GetLastError(TransportProtocol protocol = TransportProtocol::kDefault) const;
    std::map<TransportProtocol, HostAddr> GetAddressList() const;

    Handlers<SessionEventType, const std::string&> SessionEventCallback;  // with the session's id
    Handlers<TransportProtocol, TransportEventType> TransportEventCallback;
    Handlers<TransportProtocol, const TransportError&> TransportErrorCallback;
    Handlers<const std::string&, const SessionMessage&> ReceivedMessageCallback;
    Handlers<const std::string&, const SessionMessage&> MulticastMessageCallback;
    Handlers<const std::string&, const SessionMessage&> DroppedMessageCallback;
    Handlers<OrvEncoding, const SessionMessage&> MaintenanceCallback;
    Handlers<const std::string&> ResponseTimeoutCallback;
    Handlers<int32_t> ResponseTimeoutIntCallback;

    // Before a redirect's held messages go to the new server: the tags of the old one, those of the new one,
    // and the messages, which may be changed.
    Handlers<TransportProtocol, const std::vector<std::string>&, const std::vector<std::string>&,
             std::deque<UnsentMessage>&>
        RedirectQueueCallback;

    // Asked when a server redirects to one of another flavor, and when a transport with compression is made.
    // Set them before connecting; without an answer the present options, or a compressor without dictionary,
    // serve.
    std::function<std::optional<SessionOption>(const std::string& flavor)> SessionOptionCallback;
    std::function<std::optional<TransportOption>(const std::string& flavor, TransportProtocol)>
        TransportOptionCallback;
    std::function<std::shared_ptr<OrvexCompressor>(TransportProtocol)> CreateCompressorCallback;

    // For tests, which bring their own links; others use Create.
    OrvexSession(std::string host, SessionOption option, OpenLink openLink);
    ~OrvexSession() override;

    void OnUpdate(float seconds) override;
    void OnPause(bool paused) override;
    void OnQuit() override;

private:
    static constexpr float kWaitForStopTimeout = 3;

    struct Command {
        std::function<bool(float waited)> step;  // true when it is done
        bool stops = false;
        // Since its first step; what does not stop counts only while a stop waits behind it.
        std::optional<float> waited = {};
    };

    struct Redirect {
        enum class Step { Leaving, Arriving, Asking };

        RedirectOrder order;
        Step step = Step::Leaving;
        float waited = 0;                     // in this step
        std::optional<SessionOption> option;  // in force once the new server accepts the session
        std::map<TransportProtocol, std::deque<UnsentMessage>> held;
    };

    void end();
    std::shared_ptr<Transport> find(TransportProtocol protocol) const;
    std::shared_ptr<OrvexCompressor> makeCompressor(TransportProtocol protocol,
                                                    OrvCompressionType type) const;
    void start(std::shared_ptr<Transport> transport);
    void stop(std::function<bool(float waited)> step) { commands_.push_back({std::move(step), true}); }
    static bool stopTransport(Transport& transport, float waited);
    bool stopReplaced();
    bool stopAll(float waited);
    void updateCommands(float seconds);

    void announce(SessionEventType type);
    void announce(TransportProtocol protocol, TransportEventType type);
    void onTransportEvent(TransportProtocol protocol, TransportEventType type);
    void onTransportError(TransportProtocol protocol, const TransportError& error);
    void onTransportMessage(TransportProtocol protocol, const MessageHeader& header,
                            const SessionMessage& message);
    void establishTransports();
    bool acceptSessionId(const SessionId& id, TransportProtocol protocol);
    void onSessionLost();
    void drop(const std::string& type, const SessionMessage& message, std::string_view reason);

    void onRedirectOrder(const SessionMessage& message);
    void onRedirectResult(const SessionMessage& message);
    void updateRedirect(float seconds);
    void moveToNewServer();
    void onRedirectFailed();

    mutable std::recursive_mutex lock_;  // guards what follows; handlers may call the session
    State state_ = State::kUnknown;
    const OpenLink openLink_;
    std::string server_address_;
    SessionOption option_;
    SessionId session_id_;
    SessionId prev_session_id_;                             // the last one accepted
    std::array<std::shared_ptr<Transport>, 5> transports_;  // by protocol
    std::vector<std::shared_ptr<Transport>> replaced_;      // until they are stopped
    std::deque<Command> commands_;
    TaskList events_;
    ResponseTimeout response_timeout_;
    std::optional<Redirect> redirect_;  // while one is under way, the game hears of nothing else
    bool updating_ = false;
    bool ending_ = false;
};
NAMES(OrvexSession::State, kUnknown, kStarted, kConnected, kWaitForSessionId, kWaitForStop, kReconnecting)

}  // namespace halvard
