#pragma once

// Carries a session over one protocol: opens and renews the connection, turns messages into frames and back,
// and delivers each exactly once where the session asks for it. Its session guards it with a lock.

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "client/net/session/Frame.h"
#include "client/net/session/Link.h"
#include "client/net/session/OrvexCompressor.h"
#include "client/net/session/OrvexEncryptor.h"
#include "client/net/session/SessionMessage.h"
#include "client/net/session/TaskList.h"

namespace halvard {

class Transport {
public:
    enum class State : int32_t {
        kUnknown = 0,  // stopped
        kConnecting = 1,
        kHandshaking = 2,
        kConnected = 3,
        kWaitForAck = 4,  // after a reconnect, until the server tells what it has received
        kStandby = 5,     // ready for the session
        kEstablished = 6
    };

    struct Settings {
        TransportProtocol protocol = TransportProtocol::kTcp;
        HostAddr address;
        OrvEncoding encoding = OrvEncoding::kProtobuf;
        TransportOption option;

        bool operator==(const Settings&) const = default;
    };

    // What the session is told. It may stop the transport meanwhile, but must not destroy it.
    struct Callbacks {
        std::function<void(TransportEventType)> event;
        std::function<void(const TransportError&)> error;
        std::function<void(const MessageHeader&, const SessionMessage&)> received;
    };

    struct Outgoing {
        std::string type;  // empty for what has only a header
        SessionMessage message;
        EncryptionType encryption = EncryptionType::kDefaultEncryption;
        std::optional<uint32_t> ack = {};
        std::optional<uint32_t> seq = {};  // given when it is first sent
        std::string body = {};             // likewise
    };

    // The session's options are read whenever they matter.
    Transport(Settings settings, const SessionOption& session, std::shared_ptr<OrvexCompressor> compressor,
              OpenLink openLink, Callbacks callbacks);

    // The session's id, if it has one: a UDP server learns it first.
    void Start(const SessionId& session);
    // Delivers what has arrived, then closes the connection.
    void Stop();
    void Update(float seconds);
    void OnPaused(bool paused);

    // Messages wait until the session is established. Those that go first do not, and get no number.
    void SendMessage(Outgoing message, bool sendingFirst = false);

    void SetEstablish(const SessionId& id);
    void SetAbolish();  // the session has ended: nothing more of it is delivered or sent
    void SendSessionId() { sessionIdConfirmed_ = false; }  // the server has lost it

    const Settings& settings() const { return settings_; }
    State state() const { return state_; }
    bool Connected() const { return state_ > State::kHandshaking; }
    bool IsReliable() const { return session_.sessionReliability && over(TransportProtocol::kTcp); }
    bool HasUnsentMessages() const;
    int32_t PingTime() const { return pingTime_; }  // milliseconds; 0 when unknown
    TransportError::Type LastErrorCode() const { return lastError_.type; }
    const std::string& LastErrorMessage() const { return lastError_.message; }

private:
    bool over(TransportProtocol protocol) const { return settings_.protocol == protocol; }
    std::string_view name() const;
    TransportError failure(TransportError::Type type, std::string_view reason) const;
    void report(const TransportError& error);
    void open();
    void close();
    void fail(const TransportError& error);
    void limitConnecting(State reached);

    std::optional<TransportError> receive();
    std::optional<TransportError> onConnected();
    void introduce(float wait);
    std::optional<TransportError> accept(const Frame& frame);
    std::optional<TransportError> greet(std::string_view hello);
    void standBy();
    void dispatch(const SessionMessage& message);

    void flush();
    bool encode(Outgoing& message, bool numbered);
    bool transmit(Outgoing& message, bool numbered);

    bool acceptSequence(uint32_t seq);
    void onAck(uint32_t ack);
    std::optional<uint32_t> nextAck() const;
    void acknowledge();

    void startPing();
    void stopPing();
    void updatePing(float seconds);
    void onPingAnswer(const SessionMessage& message);

    const Settings settings_;
    const SessionOption& session_;
    const std::shared_ptr<OrvexCompressor> compressor_;
    const OpenLink openLink_;
    const Callbacks callbacks_;

    State state_ = State::kUnknown;
    // The furthest since the start or the last loss. Each step gets its time once, so that a server that only
    // greets is not tried for ever.
    State reached_ = State::kUnknown;
    TaskList timers_;
    bool paused_ = false;
    bool reconnecting_ = false;
    float reconnectDelay_ = 0;
    TransportError lastError_;

    // Of the present connection
    std::unique_ptr<Link> link_;
    FrameReader reader_;
    OrvexEncryptor encryptor_;
    bool sessionIdConfirmed_ = false;
    SessionId udpHandshake_;

    bool firstFrame_ = true;
    bool wasEncrypted_ = false;
    SessionId session_id_;

    std::deque<Outgoing> control_;
    // Reliable transports keep messages until they are acknowledged; the first written_ are on their way.
    std::deque<Outgoing> messages_;
    size_t written_ = 0;
    uint32_t seq_ = 0;
    std::optional<uint32_t> lastSeq_;  // received
    std::optional<uint32_t> sentAck_;

    float nextPing_ = 0;
    std::optional<float> pingWait_;  // since the ping whose answer is missing
    int32_t pingTime_ = 0;
};
NAMES(Transport::State, kUnknown, kConnecting, kHandshaking, kConnected, kWaitForAck, kStandby, kEstablished)

}  // namespace halvard
