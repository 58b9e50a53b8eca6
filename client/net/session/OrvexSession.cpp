/*
 * Runs a session as a state machine that moves on in OnUpdate. Connects and stops are queued as
 * commands and worked off one at a time; transports report back through callbacks, which change
 * state_, take in the session id and queue events for the game. The first transport to start asks
 * the server for an id, and the others wait in standby until it comes. One recursive lock guards
 * it all, so handlers that run under it may call the session again. While a redirect is under way,
 * events and errors are logged but not passed on.
 */
#include "client/net/session/OrvexSession.h"

#include <algorithm>

#include "client/net/session/SessionLog.h"
#include "client/net/session/Transport.h"

namespace halvard {

using enum OrvexSession::State;

// OrvexMono holds a reference from here on, so the session lives on without the caller's pointer
// until end() removes it.
std::shared_ptr<OrvexSession> OrvexSession::Create(std::string hostname_or_ip, SessionOption option) {
    auto session = std::make_shared<OrvexSession>(std::move(hostname_or_ip), std::move(option), openLink);
    OrvexMono::add(session);
    return session;
}

// Does not register the session with OrvexMono: whoever constructs one directly has to call
// OnUpdate.
OrvexSession::OrvexSession(std::string host, SessionOption option, OpenLink openLink)
    : openLink_(std::move(openLink)), server_address_(std::move(host)), option_(std::move(option)) {}

OrvexSession::~OrvexSession() = default;

void OrvexSession::Destroy(const std::shared_ptr<OrvexSession>& session) {
    if (!session) return;
    std::lock_guard lock(session->lock_);
    // Only marks the session. The teardown runs in OnUpdate, so its handlers are not called from
    // the thread that called Destroy.
    session->ending_ = true;
}

void OrvexSession::end() {
    // The redirect goes first, because announce() and onTransportError() pass nothing to the game
    // while there is one.
    redirect_.reset();
    commands_.clear();
    // Passing the whole timeout makes stopTransport stop each transport at once, even with
    // messages unsent.
    stopAll(kWaitForStopTimeout);
    OrvexMono::remove(this);
    // This session gets no further update, so what the stops have announced must go out now.
    events_.update(0);
}

// Updates

void OrvexSession::OnUpdate(float seconds) {
    std::lock_guard lock(lock_);
    // The recursive lock does not keep the updating thread from coming back in here. ending_ stays
    // set, so a later update does the teardown.
    if (updating_) return;  // a handler quits the application
    struct Guard {
        bool& updating;
        ~Guard() { updating = false; }
    };
    // The assignment yields a reference to updating_ itself, so the guard clears the flag on every
    // way out, the early return below included.
    const Guard guard{updating_ = true};
    if (ending_) return end();
    events_.update(seconds);
    updateCommands(seconds);
    // The local pointer keeps a transport alive to the end of its Update, even if a handler takes
    // it out of the array.
    for (size_t i = 0; i < transports_.size(); ++i)  // a handler may replace one
        if (std::shared_ptr<Transport> transport = transports_[i]) transport->Update(seconds);
    if (redirect_) updateRedirect(seconds);
    response_timeout_.Update(seconds, [this](const std::string& type) {
        // Timeouts are kept by text alone, so a type that stands for a number is turned back here
        // to reach the handlers that take one.
        std::optional<int32_t> number = numberOf(type);
        number ? ResponseTimeoutIntCallback(*number) : ResponseTimeoutCallback(type);
    });
}

void OrvexSession::OnPause(bool paused) {
    std::lock_guard lock(lock_);
    for (const auto& transport : transports_)
        if (transport) transport->OnPaused(paused);
}

void OrvexSession::OnQuit() {
    {
        std::lock_guard lock(lock_);
        ending_ = true;
    }
    // Ends the session right here instead of waiting for another frame: OnUpdate finds ending_ set
    // and goes straight to end().
    OnUpdate(0);
}

// Works off the commands in order. One that is not done goes back to the front and blocks those
// behind it until the next update; several that finish at once all run in the same update.
void OrvexSession::updateCommands(float seconds) {
    while (!commands_.empty()) {
        // Its step may clear the list.
        Command command = std::move(commands_.front());
        commands_.pop_front();
        // The command is already off the list, so this looks only at those behind it. A connect
        // with no stop behind it keeps waited unset and may wait without limit; once a stop is
        // queued, it counts from 0.
        if (command.stops || std::ranges::any_of(commands_, &Command::stops))
            command.waited = command.waited ? *command.waited + seconds : 0;
        // A stop waits for the commands before it, but not for ever: a connect may hang.
        const float waited = command.waited.value_or(0);
        // With updates 1 s apart, a stop sees 0, 1, 2 and 3. After the step at 3 it is given up
        // whatever the step returns, and the next command has its turn.
        if (!command.step(waited) && waited < kWaitForStopTimeout) {
            commands_.push_front(std::move(command));
            return;
        }
    }
}

// Connecting and stopping

void OrvexSession::Connect(TransportProtocol protocol, OrvEncoding encoding, uint16_t port,
                           TransportOption option) {
    std::lock_guard lock(lock_);
    if (!isUsable(protocol, encoding))
        return sessionLog("Failed to create the {0} transport.", convertString(protocol));
    // Cleared before the settings are compared, so that two connects over another protocol that
    // differ only in these options share one transport.
    if (protocol != TransportProtocol::kTcp) option.AutoReconnect = option.EnablePing = false;
    Transport::Settings settings{protocol, {server_address_, port}, encoding, option};
    std::shared_ptr<Transport>& transport = transports_[size_t(protocol)];
    // Equal settings keep the present transport and merely start it again. A change, such as
    // another port, needs a new one.
    if (!transport || transport->settings() != settings) {
        if (transport) {
            replaced_.push_back(transport);
            // Queued ahead of the start below, so the old transport is told to stop before the new
            // one starts.
            stop([this](float) { return stopReplaced(); });
        }
        std::shared_ptr<OrvexCompressor> compressor = makeCompressor(protocol, option.CompressionType);
        // The callbacks know only the protocol, so a replaced transport that is still stopping
        // reports under the same one as its successor.
        transport = std::make_shared<Transport>(
            std::move(settings), option_, std::move(compressor), openLink_,
            Transport::Callbacks{
                [this, protocol](TransportEventType type) { onTransportEvent(protocol, type); },
                [this, protocol](const TransportError& error) { onTransportError(protocol, error); },
                [this, protocol](const MessageHeader& header, const SessionMessage& message) {
                    onTransportMessage(protocol, header, message);
                }});
    }
    start(transport);
}

std::shared_ptr<OrvexCompressor> OrvexSession::makeCompressor(TransportProtocol protocol,
                                                              OrvCompressionType type) const {
    if (type == OrvCompressionType::kNone) return nullptr;
    // The game's own compressor comes before the built-in ones, but it is not asked when the type
    // is kNone. If it gives null, kZstd selects zstd and every other type deflate.
    std::shared_ptr<OrvexCompressor> own =
        CreateCompressorCallback ? CreateCompressorCallback(protocol) : nullptr;
    if (own) return own;
    if (type == OrvCompressionType::kZstd) return std::make_shared<OrvexZstdCompressor>();
    return std::make_shared<OrvexDeflateCompressor>();
}

void OrvexSession::Connect(TransportProtocol protocol) {
    std::lock_guard lock(lock_);
    if (std::shared_ptr<Transport> transport = find(protocol)) return start(std::move(transport));
    sessionLog(
        "Session.Connect({0}) called but can't find a {0} transport. You should call "
        "OrvexSession.Connect(protocol, encoding, ...) function.",
        convertString(protocol));
}

void OrvexSession::Reconnect() {
    std::lock_guard lock(lock_);
    for (const auto& transport : transports_)
        if (transport) start(transport);
}

void OrvexSession::start(std::shared_ptr<Transport> transport) {
    commands_.push_back({[this, transport = std::move(transport), started = false](float) mutable {
        // A Connect with other settings may have taken the slot while this command was queued. It
        // has queued its own start, so this one has nothing left to do.
        if (transport != find(transport->settings().protocol)) return true;  // replaced meanwhile
        // Only the first step starts the transport; the later ones just look at its state. A
        // session id from before goes along, so the session can be resumed.
        if (!std::exchange(started, true)) {
            if (state_ == kUnknown) state_ = kStarted;
            transport->Start(session_id_);
        }
        // kUnknown counts as done too: the transport has stopped, and waiting on would hold up the
        // commands behind.
        return transport->state() == Transport::State::kEstablished ||
               transport->state() == Transport::State::kUnknown;
    }});
}

void OrvexSession::Stop(TransportProtocol protocol) {
    std::lock_guard lock(lock_);
    // The command holds this very transport, so it does not stop one that takes its place before
    // the command runs.
    if (std::shared_ptr<Transport> transport = find(protocol))
        return stop([transport](float waited) { return stopTransport(*transport, waited); });
    sessionLog("Session.Stop({0}) called but can't find a {0} transport.", convertString(protocol));
}

void OrvexSession::Stop() {
    std::lock_guard lock(lock_);
    stop([this](float waited) {
        // Checked when the command runs, not when Stop is called, so it also catches a redirect
        // that began in between.
        if (redirect_) onRedirectFailed();
        return stopAll(waited);
    });
}

// Gives a transport time to send what it has. True when it has stopped.
bool OrvexSession::stopTransport(Transport& transport, float waited) {
    // Waiting helps only while a connection can still carry the messages. A connected transport
    // with messages left gets further steps until they are sent or 3 s have passed.
    if (!transport.Connected() || !transport.HasUnsentMessages() || waited >= kWaitForStopTimeout)
        transport.Stop();
    return transport.state() == Transport::State::kUnknown;
}

// A handler that hears their last messages may replace another.
bool OrvexSession::stopReplaced() {
    // The list is emptied before the stops, so the loop does not run over a vector that a handler
    // changes, and a further round picks up what was added.
    while (!replaced_.empty())
        for (const auto& transport : std::exchange(replaced_, {})) transport->Stop();
    return true;
}

bool OrvexSession::stopAll(float waited) {
    // The state keeps late starts and reconnects from moving the session on. A session that has
    // already stopped stays kUnknown and so announces no second stop.
    if (state_ != kUnknown) state_ = kWaitForStop;
    bool stopped = stopReplaced();
    // The loop goes on after a transport that is not ready, so all of them use the same 3 s rather
    // than one after another.
    for (const auto& transport : std::array(transports_))  // a handler may replace one
        if (transport && !stopTransport(*transport, waited)) stopped = false;
    return stopped;
}

// Transports

std::shared_ptr<Transport> OrvexSession::find(TransportProtocol protocol) const {
    // Without any transport, DefaultProtocol gives kDefault back.
    if (protocol == TransportProtocol::kDefault) protocol = DefaultProtocol();
    return size_t(protocol) < transports_.size() ? transports_[size_t(protocol)] : nullptr;
}

void OrvexSession::onTransportEvent(TransportProtocol protocol, TransportEventType type) {
    // A start is not announced here: the game hears of it from establishTransports, once the
    // transport has a session id.
    if (type == TransportEventType::kStarted) {
        if (state_ == kWaitForStop) return;
        if (session_id_.IsValid()) return establishTransports();
        // Where others can, they ask for the id, as they lose no message.
        const bool asks = protocol != TransportProtocol::kUdp || protocol == DefaultProtocol();
        // One question is enough. With TCP and UDP, a UDP transport that starts first waits in
        // standby until the answer over TCP establishes both.
        if (state_ == kWaitForSessionId || !asks) return;
        state_ = kWaitForSessionId;
        // The server's first answer brings the session's id.
        return transports_[size_t(protocol)]->SendMessage({}, true);
    }
    if (type == TransportEventType::kReconnecting && state_ != kWaitForStop) state_ = kReconnecting;
    announce(protocol, type);
    auto running = [](const auto& transport) {
        return transport && transport->state() != Transport::State::kUnknown;
    };
    // Only when the last transport has stopped is the session stopped. A second report then finds
    // kUnknown and ends here, so kStopped goes out once.
    if (state_ == kUnknown || std::ranges::any_of(transports_, running)) return;
    state_ = kUnknown;
    response_timeout_.Clear();
    announce(SessionEventType::kStopped);
}

void OrvexSession::onTransportError(TransportProtocol protocol, const TransportError& error) {
    sessionLog("[{0}] Error ({1}). {2}", convertString(protocol), error.type, error.message);
    // The event runs after this call has returned, so it holds a copy of the error.
    if (!redirect_) events_.after(0, [=, this] { TransportErrorCallback(protocol, error); });
}

void OrvexSession::establishTransports() {
    bool all = true;
    for (size_t i = 0; i < transports_.size(); ++i) {
        Transport* transport = transports_[i].get();
        if (!transport) continue;
        // Only transports that have started and wait for the id are taken along; one still
        // connecting comes here with its own kStarted.
        if (transport->state() == Transport::State::kStandby) {
            transport->SetEstablish(session_id_);
            announce(TransportProtocol(i), TransportEventType::kStarted);
        }
        all = all && transport->state() == Transport::State::kEstablished;
    }
    // Connect fills the slot before its start command runs. With TCP established and HTTP still
    // queued, the session is therefore not yet connected.
    if (!all || state_ == kConnected || state_ == kWaitForStop) return;
    state_ = kConnected;
    announce(SessionEventType::kConnected);
}

void OrvexSession::announce(SessionEventType type) {
    sessionLog("[Session] Event ({0}).", type);
    if (redirect_) return;
    // Queued, so that no handler runs in the middle of a change of state. The id is read when the
    // event runs, not now.
    events_.after(0, [this, type] { SessionEventCallback(type, session_id_.text()); });
}

void OrvexSession::announce(TransportProtocol protocol, TransportEventType type) {
    sessionLog("[{0}] Event ({1}).", convertString(protocol), type);
    if (redirect_) return;
    events_.after(0, [=, this] {
        // The session may stop between the announcement and this call; the game then no longer
        // hears of the start.
        const bool outdated = type == TransportEventType::kStarted && state_ == kUnknown;
        if (!outdated) TransportEventCallback(protocol, type);
    });
}

// Messages

void OrvexSession::SendMessage(const MessageName& msg_type, SessionMessage message,
                               TransportProtocol protocol, EncryptionType enc_type) {
    std::lock_guard lock(lock_);
    // The real protocol is needed from here on: the redirect's ports are compared with it, and
    // held messages are filed under it.
    if (protocol == TransportProtocol::kDefault) protocol = DefaultProtocol();
    // Each case that takes the message returns; the others set a reason and end in drop().
    std::string reason;
    if (redirect_) {
        auto fits = [&](const RedirectOrder::Port& port) {
            return port.protocol == protocol && port.encoding == message.encoding();
        };
        // A message is held only if the new server offers a port with the same protocol and
        // encoding, as no other could take it.
        if (option_.useRedirectQueue && std::ranges::any_of(redirect_->order.ports, fits)) {
            redirect_->held[protocol].push_back({msg_type.text, std::move(message), enc_type});
            return;
        }
        reason = "Now redirecting to another server.";
    } else if (std::shared_ptr<Transport> transport = find(protocol); !transport) {
        reason = formatText("There's no {0} transport.", convertString(protocol));
    } else if (!transport->IsReliable() && transport->state() != Transport::State::kEstablished) {
        // A reliable transport is let through in any state, since it can keep the message until it
        // is established.
        reason = formatText("{0}:{1}", convertString(protocol), transport->state());
    } else if (message.encoding() != transport->settings().encoding) {
        reason = message.envelope ? "The message type is not JSON." : "The message type is not OrvMessage.";
    } else {
        return transport->SendMessage({msg_type.text, copyJson(message), enc_type});
    }
    drop(msg_type.text, message, reason);
}

void OrvexSession::drop(const std::string& type, const SessionMessage& message, std::string_view reason) {
    sessionLog("SendMessage - '{0}' message skipped. {1} session:{2}", type, reason, state_);
    // Called directly and not through events_, so for SendMessage the handler runs in the sender's
    // thread, before the call returns.
    DroppedMessageCallback(type, message);
}

void OrvexSession::onTransportMessage(TransportProtocol protocol, const MessageHeader& header,
                                      const SessionMessage& message) {
    // The id comes before everything else: a message under a refused one is ignored, even a
    // control message. A header without an id passes.
    if (!header.session.bytes().empty() && !acceptSessionId(header.session, protocol)) return;
    const std::string& type = header.type;
    // Such a message has done its work by bringing the id. The control messages below do not reach
    // ReceivedMessageCallback either.
    if (type.empty() || type == "_session_opened") return;
    if (type == "_session_closed") {
        sessionLog("[Session] Closed by server.");
        return onSessionLost();
    }
    if (type == "_sc_redirect") return onRedirectOrder(message);
    if (type == "_cs_redirect_connect") return onRedirectResult(message);
    if (type == "_maintenance") return MaintenanceCallback(message.encoding(), message);
    if (type == "_multicast") return MulticastMessageCallback(type, message);

    response_timeout_.Remove(type);
    // The game may wait for the same message by its name or by its number, so both are cleared.
    if (header.number) response_timeout_.Remove(MessageName(*header.number).text);
    ReceivedMessageCallback(type, message);
}

bool OrvexSession::acceptSessionId(const SessionId& id, TransportProtocol protocol) {
    if (!id.IsValid()) return false;
    if (!session_id_.IsValid()) {
        if (id == prev_session_id_) return false;  // a late message of a session that has ended
        // prev_session_id_ outlives the session, so the check above can still recognize its id
        // after onSessionLost has cleared the other.
        session_id_ = prev_session_id_ = id;
        // Announced first, so that kOpened is queued ahead of the starts and the kConnected that
        // follow from it.
        announce(SessionEventType::kOpened);
        establishTransports();
        return true;
    }
    // Servers may begin with the text form and go on with the bytes.
    if (session_id_.IsStringArray() && !id.IsStringArray()) session_id_ = prev_session_id_ = id;
    if (session_id_ == id) return true;
    sessionLog("Received a wrong session id. This message will be ignored.");
    // With this option the client tells the server its id again and the session goes on. Otherwise
    // a wrong id ends the session, except over UDP beside another transport.
    if (protocol == TransportProtocol::kUdp && option_.sendSessionIdOnlyOnce)
        find(protocol)->SendSessionId();
    else if (protocol != TransportProtocol::kUdp || protocol == DefaultProtocol())  // datagrams may be late
        onSessionLost();
    return false;
}

// The server has ended the session, or knows this client under another one.
void OrvexSession::onSessionLost() {
    if (redirect_) return;
    // Without an id, the next connect asks for a new session instead of resuming this one.
    session_id_ = {};
    for (const auto& transport : transports_)
        if (transport) transport->SetAbolish();
    for (const auto& transport : replaced_) transport->SetAbolish();
    // The server no longer knows the session, so unsent messages get no time to leave.
    stopAll(kWaitForStopTimeout);
    announce(SessionEventType::kClosed);
}

bool OrvexSession::SetResponseTimeout(const MessageName& msg_type, float waiting_time) {
    std::lock_guard lock(lock_);
    return response_timeout_.Add(msg_type.text, waiting_time);
}

bool OrvexSession::RemoveResponseTimeout(const MessageName& msg_type) {
    std::lock_guard lock(lock_);
    return response_timeout_.Remove(msg_type.text);
}

// Queries

bool OrvexSession::Started() const {
    std::lock_guard lock(lock_);
    // Also true while the session is reconnecting or waiting to stop.
    return state_ != kUnknown;
}

bool OrvexSession::Connected() const {
    std::lock_guard lock(lock_);
    return state_ == kConnected;
}

bool OrvexSession::ReliableSession() const {
    std::lock_guard lock(lock_);
    return option_.sessionReliability;
}

SessionId OrvexSession::Id() const {
    std::lock_guard lock(lock_);
    return session_id_;
}

TransportProtocol OrvexSession::DefaultProtocol() const {
    std::lock_guard lock(lock_);
    using enum TransportProtocol;
    // Goes by which transports exist, not by their state: a stopped TCP transport still comes
    // before a connected websocket.
    for (TransportProtocol protocol : {kTcp, kWebsocket, kHttp, kUdp})
        if (transports_[size_t(protocol)]) return protocol;
    return kDefault;
}

bool OrvexSession::HasUnsentMessages() const {
    std::lock_guard lock(lock_);
    // Counts neither messages held for a redirect nor those of replaced transports.
    return std::ranges::any_of(
        transports_, [](const auto& transport) { return transport && transport->HasUnsentMessages(); });
}

int32_t OrvexSession::PingTime() const {
    std::lock_guard lock(lock_);
    // Connect turns pings off for every other protocol.
    auto transport = find(TransportProtocol::kTcp);
    return transport ? transport->PingTime() : 0;
}

const Transport* OrvexSession::GetTransport(TransportProtocol protocol) const {
    std::lock_guard lock(lock_);
    // The pointer does not keep the transport alive once the lock is released.
    return find(protocol).get();
}

bool OrvexSession::HasTransport(TransportProtocol protocol) const {
    return GetTransport(protocol) != nullptr;
}

OrvEncoding OrvexSession::GetEncoding(TransportProtocol protocol) const {
    std::lock_guard lock(lock_);
    auto transport = find(protocol);
    return transport ? transport->settings().encoding : OrvEncoding::kNone;
}

TransportError::Type OrvexSession::GetLastError(TransportProtocol protocol) const {
    std::lock_guard lock(lock_);
    auto transport = find(protocol);
    return transport ? transport->LastErrorCode() : TransportError::kNone;
}

std::map<TransportProtocol, HostAddr> OrvexSession::GetAddressList() const {
    std::lock_guard lock(lock_);
    std::map<TransportProtocol, HostAddr> addresses;
    // Stopped transports are listed too, as they keep their slot.
    for (const auto& transport : transports_)
        if (transport) addresses.emplace(transport->settings().protocol, transport->settings().address);
    return addresses;
}

}  // namespace halvard
