/*
 * Runs one connection of a session to the server, over TCP, UDP, HTTP or WebSocket, from the first
 * greeting to reconnecting. Update() drives it: receive() takes the link's news, accept()
 * decrypts, unpacks and decodes frames, dispatch() sorts out acknowledgements and pings and hands
 * other messages to the callbacks. On the way out messages wait in control_ or messages_ until
 * flush() may pass them to transmit(). Starting ends in kStandby with the kStarted event;
 * messages_ flow once SetEstablish() is called. close() clears what belongs to one connection,
 * SetAbolish() what belongs to the session.
 */
#include "client/net/session/Transport.h"

#include <sodium.h>

#include <algorithm>

#include "client/net/session/OrvexMono.h"
#include "client/net/session/SessionLog.h"

namespace halvard {

using enum Transport::State;
using enum TransportProtocol;

// Whether x comes before y, for numbers that wrap.
static bool seqLess(uint32_t x, uint32_t y) {
    // The difference is taken modulo 2^32 and read as signed: from 4294967295 to 2 it is 3, so the
    // first comes before. Equal numbers give false. This holds while the two are less than 2^31
    // apart.
    return int32_t(y - x) > 0;
}

constexpr size_t kUdpBufferSize = 65479;  // the largest datagram
constexpr float kFirstPing = 1.5f;
constexpr int32_t kPingIntervalDefault = 3;
constexpr const char* kClientPing = "_ping_c";
constexpr const char* kServerPing = "_ping_s";

Transport::Transport(Settings settings, const SessionOption& session,
                     std::shared_ptr<OrvexCompressor> compressor, OpenLink openLink, Callbacks callbacks)
    : settings_(std::move(settings)),
      session_(session),
      compressor_(std::move(compressor)),
      openLink_(std::move(openLink)),
      callbacks_(std::move(callbacks)),
      encryptor_(settings_.option) {}

std::string_view Transport::name() const {
    return convertString(settings_.protocol);
}

TransportError Transport::failure(TransportError::Type type, std::string_view reason) const {
    return {type, formatText("[{0}] {1}", name(), reason)};
}

void Transport::report(const TransportError& error) {
    lastError_ = error;
    callbacks_.error(error);
}

void Transport::Start(const SessionId& session) {
    if (state_ != kUnknown) return;
    if (over(kUdp)) session_id_ = session;
    lastError_ = {};
    limitConnecting(kConnecting);
    open();
}

void Transport::Stop() {
    // Takes in what has already arrived. A message in it may itself stop the transport, and an
    // error is passed over.
    if (Connected()) receive();
    if (state_ == kUnknown) return;  // already, or meanwhile
    close();
    timers_.clear();
    state_ = kUnknown;
    reconnecting_ = false;
    callbacks_.event(TransportEventType::kStopped);
}

void Transport::open() {
    state_ = kConnecting;
    link_ = openLink_(settings_.protocol, settings_.address, settings_.option);
}

void Transport::close() {
    stopPing();
    timers_.remove("ack");
    timers_.remove("introduction");
    link_.reset();
    // Keys and half-read frames belong to the old connection; the next one starts without them.
    reader_ = {};
    encryptor_ = OrvexEncryptor(settings_.option);
    sessionIdConfirmed_ = false;
    control_.clear();
    written_ = 0;
    // Reliable messages stay until acknowledged and, with written_ at 0, go out again with their
    // old numbers after the next establishment.
    if (!IsReliable()) messages_.clear();
}

// Starts a new limit for the stage reached. onConnected() and greet() compare with reached_ first,
// so that attempts which fail again at the same stage share one limit and do not extend it.
void Transport::limitConnecting(State reached) {
    reached_ = reached;
    timers_.remove("connection");
    if (settings_.option.ConnectionTimeout <= 0) return;
    timers_.after(
        settings_.option.ConnectionTimeout,
        [this] {
            report(failure(TransportError::kConnectionTimeout, "Connection waiting time has been exceeded."));
            Stop();
        },
        "connection");
}

void Transport::fail(const TransportError& error) {
    if (error.type != TransportError::kNone) report(error);
    close();
    if (!settings_.option.AutoReconnect) return Stop();

    // A connection that was lost gets a fresh limit; while still connecting, the running one goes
    // on across the attempts.
    if (state_ == kEstablished) limitConnecting(kConnecting);
    state_ = kConnecting;
    // The event is raised once per series of attempts, and the waits of a series are 1, 2, 4, 8
    // and again 8 s.
    if (!std::exchange(reconnecting_, true)) {
        reconnectDelay_ = 1;
        callbacks_.event(TransportEventType::kReconnecting);
    }
    sessionLog("[{0}] Wait {1} second(s) for reconnecting.", name(), reconnectDelay_);
    timers_.after(
        reconnectDelay_, [this] { open(); }, "reconnect");
    reconnectDelay_ = std::min(reconnectDelay_ * 2, 8.f);
}

void Transport::Update(float seconds) {
    // Receiving comes first, so that an answer which is already there counts before the ping
    // timeout is checked.
    if (std::optional<TransportError> error = receive()) fail(*error);
    timers_.update(seconds);
}

void Transport::OnPaused(bool paused) {
    paused_ = paused;
    // No ping waits for an answer during a pause, so the pause cannot cause a timeout.
    if (state_ == kEstablished) paused ? stopPing() : startPing();
    flush();
}

// Receiving

std::optional<TransportError> Transport::receive() {
    if (!link_) return std::nullopt;
    Link::News news = link_->poll();
    if (news.connected)
        if (std::optional<TransportError> error = onConnected()) return error;
    reader_.append(news.bytes);

    Frame frame;
    while (link_ && reader_.next(frame))  // a message may make the session stop this transport
        if (std::optional<TransportError> error = accept(frame)) {
            if (!over(kUdp)) return error;
            lastError_ = *error;  // a damaged datagram counts as a lost one
        }
    // Unlike a message that cannot be read, a fault in the framing ends the connection over UDP
    // too.
    if (!reader_.fault().empty())
        return failure(TransportError::kReceivingFailed,
                       "Failure in receiveBytesCb: " + std::string(reader_.fault()));
    if (!link_) return std::nullopt;
    if (over(kWebsocket) && state_ != kEstablished && news.error &&
        news.error->type == TransportError::kDisconnected)
        news.error->type = TransportError::kStartingFailed;
    // The link's error comes after the frames, so that what the server said before closing still
    // counts.
    return news.error;
}

// TCP and WebSocket servers greet first. Without a greeting no keys can be agreed on.
std::optional<TransportError> Transport::onConnected() {
    if (over(kTcp) || over(kWebsocket)) {
        state_ = kHandshaking;
        if (reached_ < kHandshaking) limitConnecting(kHandshaking);
        return std::nullopt;
    }
    auto publicKeys = encryptor_.agree({}, session_.encryptionPublicKey);
    if (!publicKeys || !publicKeys->empty())
        return failure(TransportError::kEncryptionFailed, "This protocol knows no key agreement.");
    if (over(kHttp)) {
        standBy();
    } else {
        std::string id(16, '\0');
        // Each attempt gets a fresh random id, which dispatch() compares with the one in the
        // server's welcome.
        randombytes_buf(id.data(), id.size());
        udpHandshake_ = SessionId::fromBytes(id);
        introduce(0.1f);
    }
    return std::nullopt;
}

// Again and again until the server answers, since datagrams get lost.
void Transport::introduce(float wait) {
    // The waits are 0.1, 0.2, 0.4 and then 0.8 s. A pause holds back the datagram but not the
    // timer, and standBy() or close() ends the series.
    Outgoing introduction;
    introduction.message = makeEmpty(settings_.encoding);
    if (!paused_) transmit(introduction, false);
    timers_.after(
        wait, [=, this] { introduce(std::min(wait * 2, 0.8f)); }, "introduction");
}

std::optional<TransportError> Transport::accept(const Frame& frame) {
    const std::string_view encryption = frame.header.encryption;
    // Greetings travel in the encryption field of a frame without body; other empty frames are
    // ignored.
    if (frame.body.empty()) return encryption.starts_with("HELLO!") ? greet(encryption) : std::nullopt;
    if (state_ == kHandshaking) {
        sessionLog("[{0}] This message will be ignored. It might come from previous connection.", name());
        return std::nullopt;
    }
    if (!encryptor_.decrypt(encryption, frame.body))
        return failure(TransportError::kReceivingFailed, "A message was not encrypted as agreed.");

    std::string_view body(frame.body.data(), frame.body.size());
    std::string unpacked;
    if (frame.header.uncompressed > 0) {
        if (compressor_) unpacked = compressor_->Decompress(body, frame.header.uncompressed);
        if (unpacked.empty())
            return failure(TransportError::kReceivingFailed, "Failed to decompress a message.");
        body = unpacked;
    }
    std::optional<SessionMessage> message = decodeMessage(body, settings_.encoding);
    if (!message) return failure(TransportError::kDeserializeFailed, "Failed to deserialize a message.");
    dispatch(*message);
    return std::nullopt;
}

std::optional<TransportError> Transport::greet(std::string_view hello) {
    const bool plainAllowed = settings_.option.AllowPlainMessages;
    const TransportError refused =
        failure(TransportError::kEncryptionFailed, "No key agreement with the server.");
    std::optional<std::vector<EncryptionType>> offer = OrvexEncryptor::readOffer(hello);
    if (!offer) return refused;
    // A later greeting does not change the keys. It is refused if it no longer offers the
    // encryption in use, unless plain messages are allowed.
    if (state_ != kHandshaking) {
        bool weaker = encryptor_.encrypts() && std::ranges::count(*offer, encryptor_.defaultType()) == 0;
        return weaker && !plainAllowed ? std::optional(refused) : std::nullopt;
    }

    auto publicKeys = encryptor_.agree(*offer, session_.encryptionPublicKey);
    // wasEncrypted_ outlasts close(), so a reconnect does not fall back to plain messages unless
    // they are allowed.
    if (!publicKeys || (wasEncrypted_ && !encryptor_.encrypts() && !plainAllowed)) return refused;
    wasEncrypted_ = encryptor_.encrypts();
    for (const std::string& key : *publicKeys)
        link_->send(writeFrameHeader({.encryption = key}, std::exchange(firstFrame_, false)));

    reconnecting_ = false;
    if (reached_ < kConnected) limitConnecting(kConnected);
    // With a valid id an earlier session goes on: the server is told which number is expected
    // next, and its answer tells what it has received.
    if (IsReliable() && session_id_.IsValid()) {
        state_ = kWaitForAck;
        acknowledge();
    } else {
        standBy();
    }
    return std::nullopt;
}

void Transport::standBy() {
    timers_.remove("introduction");
    state_ = kStandby;
    callbacks_.event(TransportEventType::kStarted);
}

void Transport::dispatch(const SessionMessage& message) {
    MessageHeader header = headerOf(message);
    if (IsReliable()) {
        // This precedes the check for duplicates, since a repeated message can carry a new
        // acknowledgement.
        if (header.ack) onAck(*header.ack);
        if (header.seq && !acceptSequence(*header.seq)) return;
    }
    const bool joined = header.type == "_udp_attached";
    const bool welcome = state_ == kConnecting && (joined || header.type == "_session_opened");
    if (welcome && header.udpHandshake != udpHandshake_) return;  // meant for an earlier connection
    if (state_ == kEstablished && !header.type.empty() && !header.udpHandshake.IsValid())
        sessionIdConfirmed_ = true;
    if (state_ == kWaitForAck && header.type.empty()) standBy();

    // By number alone, a ping does not tell who began.
    if (header.type == "cs_ping") header.type = pingWait_ ? kClientPing : kServerPing;
    if (header.type == kClientPing) return onPingAnswer(message);
    if (header.type == kServerPing) {
        if (!session_id_.IsValid()) session_id_ = header.session;
        if (pingTimestamp(message)) SendMessage({header.type, answerPing(message)}, true);
        return;
    }
    if (header.type.empty() && header.ack) header.type = "_ack";
    if (!joined) callbacks_.received(header, message);
    // The callback thus sees the opening message before kStarted. It may have stopped the
    // transport, hence the second look at the state.
    if (welcome && state_ == kConnecting) standBy();
}

// Sending

void Transport::SendMessage(Outgoing message, bool sendingFirst) {
    (sendingFirst ? control_ : messages_).push_back(std::move(message));
    flush();
}

bool Transport::HasUnsentMessages() const {
    return !control_.empty() || (state_ == kEstablished && written_ < messages_.size()) ||
           (link_ && link_->sending());
}

void Transport::flush() {
    // control_ goes first and unnumbered, as soon as the transport is connected; messages_ wait
    // for kEstablished.
    if (paused_ || !Connected()) return;
    for (; !control_.empty(); control_.pop_front()) transmit(control_.front(), false);
    while (state_ == kEstablished && written_ < messages_.size()) {
        bool sent = transmit(messages_[written_], true);
        // written_ is the index of the first message not yet sent. A reliable one stays in the
        // queue for onAck(); an unreliable or refused one is erased, and the same index then holds
        // the next.
        if (sent && IsReliable())
            ++written_;
        else
            messages_.erase(messages_.begin() + written_);
    }
}

// Only once: a message that is sent again keeps its numbers.
bool Transport::encode(Outgoing& message, bool numbered) {
    MessageHeader header;
    header.type = message.type;
    header.ack = message.ack;
    if (!session_.sendSessionIdOnlyOnce || !sessionIdConfirmed_ || over(kHttp)) header.session = session_id_;
    // seq_ moves on below once encoding has succeeded, so a failure there leaves no gap in the
    // numbers.
    if (numbered && (IsReliable() || settings_.option.SequenceValidation)) header.seq = seq_ + 1;
    // The acknowledgement rides along when the server has not been told the latest number yet,
    // which saves a message of its own.
    if (numbered && IsReliable() && sentAck_ != nextAck()) header.ack = nextAck();
    if (state_ == kConnecting) header.udpHandshake = udpHandshake_;
    std::optional<std::string> body = encodeMessage(message.message, header);
    if (!body) return false;
    message.body = std::move(*body);
    // An emptied message counts as encoded: transmit() then sends the stored body again.
    message.message = {};
    message.seq = header.seq;
    if (header.seq) seq_ = *header.seq;
    if (header.ack) sentAck_ = header.ack;
    return true;
}

bool Transport::transmit(Outgoing& message, bool numbered) {
    auto refuse = [this](TransportError::Type type, std::string reason) {
        report({type, std::move(reason)});
        return false;
    };
    EncryptionType encryption = message.encryption;
    if (encryption == EncryptionType::kDefaultEncryption) encryption = encryptor_.defaultType();
    if (!encryptor_.has(encryption))
        return refuse(TransportError::kEncryptionFailed,
                      "Message encryption failed. type:" + std::to_string(int(encryption)));

    if (message.message.encoding() != OrvEncoding::kNone && !encode(message, numbered))
        return refuse(TransportError::kSendingFailed, "'" + message.type + "' could not be encoded");

    std::string packed;
    if (compressor_ && message.body.size() >= compressor_->compression_threshold)
        packed = compressor_->Compress(message.body);
    // An empty result of compression means the message goes as it is, with 0 as its uncompressed
    // size.
    const std::string& body = packed.empty() ? message.body : packed;

    const bool labelled = encryption != EncryptionType::kNoneEncryption;
    const std::string label = labelled ? std::to_string(int(encryption)) + "-" : "";
    std::string frame = writeFrameHeader({.length = body.size(),
                                          .encryption = label,
                                          .uncompressed = packed.empty() ? 0 : message.body.size()},
                                         std::exchange(firstFrame_, false));
    const size_t begin = frame.size();
    frame += body;
    if (over(kUdp) && frame.size() > kUdpBufferSize)
        return refuse(TransportError::kSendingFailed, "'" + message.type + "' is too long for a datagram");
    encryptor_.encrypt(encryption, std::span(frame).subspan(begin));
    link_->send(std::move(frame));
    return true;
}

void Transport::SetEstablish(const SessionId& id) {
    if (state_ == kEstablished) return;
    timers_.remove("connection");
    // A new id starts the numbering at a random value; the same id continues it, so that messages
    // sent again still fit.
    if (session_id_ != id) seq_ = randombytes_random();
    const bool owesAck = lastSeq_ && !session_id_.IsValid();  // for what came before the id
    session_id_ = id;
    if (owesAck && session_.delayedAckInterval <= 0) acknowledge();
    state_ = kEstablished;
    startPing();
    if (IsReliable() && session_.delayedAckInterval > 0)
        timers_.add("ack", [this, passed = 0.f](float seconds) mutable {
            // With an interval of 0.5 s and updates of 0.2 s, the third one acknowledges, at 0.6
            // s, and counting starts from 0 again. Returning false keeps the task.
            passed += seconds;
            if (passed < session_.delayedAckInterval) return false;
            passed = 0;
            if (sentAck_ != nextAck()) acknowledge();
            return false;
        });
    flush();
}

void Transport::SetAbolish() {
    close();
    session_id_ = {};
    messages_.clear();
    written_ = 0;
    lastSeq_.reset();
    sentAck_.reset();
}

// Exactly once, in order

bool Transport::acceptSequence(uint32_t seq) {
    // Without a last number, as after SetAbolish(), the first one received is accepted whatever it
    // is.
    if (lastSeq_ && !seqLess(*lastSeq_, seq)) {
        sessionLog("[{0}] Last sequence number is {1} but {2} received. Skipping message.", name(), *lastSeq_,
                   seq);
        return false;
    }
    // The sum wraps like the numbers: after 4294967295 comes 0.
    if (lastSeq_ && seq != *lastSeq_ + 1) {
        sessionLog("[{0}] Received wrong sequence number {1}. {2} expected.", name(), seq, *lastSeq_ + 1);
        // The server takes up at the missing message when it is asked again.
        close();
        // With the link already gone, Stop() cannot take in messages from behind the gap.
        Stop();
        return false;
    }
    lastSeq_ = seq;
    if (session_.delayedAckInterval <= 0 && session_id_.IsValid()) acknowledge();
    return true;
}

// This is the number expected next, not the last one received: after 41 it is 42.
std::optional<uint32_t> Transport::nextAck() const {
    return lastSeq_ ? std::optional(*lastSeq_ + 1) : std::nullopt;
}

void Transport::acknowledge() {
    Outgoing message;
    message.message = makeEmpty(settings_.encoding);
    message.ack = nextAck();
    SendMessage(std::move(message), true);
}

void Transport::onAck(uint32_t ack) {
    // With 5, 6 and 7 queued and an ack of 7, 5 and 6 leave. A message without a number has not
    // been encoded yet and stays.
    while (!messages_.empty() && messages_.front().seq && seqLess(*messages_.front().seq, ack)) {
        messages_.pop_front();
        // written_ counts from the front and shrinks with the queue. It is 0 after a reconnect,
        // though messages from before are still queued.
        if (written_ > 0) --written_;
    }
    // Standing by waits for the removal above, so that confirmed messages are not sent again.
    if (state_ == kWaitForAck) standBy();
}

// Keep-alive

void Transport::startPing() {
    stopPing();
    if (!settings_.option.EnablePing) return;
    nextPing_ = kFirstPing;
    timers_.add("ping", [this](float seconds) {
        updatePing(seconds);
        return false;
    });
}

void Transport::stopPing() {
    timers_.remove("ping");
    pingWait_.reset();
    pingTime_ = 0;
}

void Transport::updatePing(float seconds) {
    const TransportOption& option = settings_.option;
    // This goes on counting while an answer is awaited: with pings 3 s apart, an answer after 4 s
    // is followed by the next ping without further delay.
    nextPing_ -= seconds;
    if (pingWait_) {
        *pingWait_ += seconds;
        if (option.PingTimeoutSeconds > 0 && *pingWait_ >= option.PingTimeoutSeconds)
            fail(failure(TransportError::kDisconnected, "Didn't received a ping message for a long time."));
    } else if (nextPing_ <= 0) {
        nextPing_ = option.PingIntervalSeconds < 1 ? kPingIntervalDefault : option.PingIntervalSeconds;
        pingWait_ = 0;
        const int64_t now = OrvexMono::ticks();
        if (option.EnablePingLog) sessionLog("Send ping - timestamp: {0}", now);
        SendMessage({kClientPing, makePing(settings_.encoding, now)}, true);
    }
}

void Transport::onPingAnswer(const SessionMessage& message) {
    std::optional<int64_t> sent = pingTimestamp(message);
    if (!sent) return;
    pingWait_.reset();
    const int64_t now = OrvexMono::ticks();
    const bool possible = *sent > 0 && *sent <= now;
    // 10,000 ticks make a millisecond, so 250,000 ticks give 25. A time stamp from the future or
    // not above 0 counts as 0, and very long times stop at INT32_MAX.
    pingTime_ = possible ? int32_t(std::min<int64_t>((now - *sent) / 10'000, INT32_MAX)) : 0;
    if (settings_.option.EnablePingLog)
        sessionLog("Received ping - timestamp:{0} time={1}ms", *sent, pingTime_);
}

}  // namespace halvard
