// How a session follows its server's order to go on at another server.

#include "client/net/session/OrvexSession.h"
#include "client/net/session/SessionLog.h"
#include "client/net/session/Transport.h"

namespace halvard {

// An order that readRedirect turns down is logged and leaves the session as it was. One that
// arrives during a redirect replaces the former order and starts again from Leaving, while the
// messages already held stay in the queue.
void OrvexSession::onRedirectOrder(const SessionMessage& message) {
    if (state_ == State::kWaitForStop && !redirect_) return;  // the game's wish goes first
    std::optional<RedirectOrder> order = readRedirect(message);
    if (!order) return sessionLog("onRedirectMessage - Invalid host, token or port.");
    sessionLog("[Redirect] host:{0}, flavor:{1}", order->host, order->flavor);
    if (!redirect_) redirect_ = Redirect();
    redirect_->order = std::move(*order);
    redirect_->step = Redirect::Step::Leaving;
    redirect_->waited = 0;
    SessionEventCallback(SessionEventType::kRedirectStarted, session_id_.text());
}

// Needs redirect_ to be set. The steps go Leaving, Arriving, Asking, and waited starts at 0 in
// each, so with a redirectTimeout of 10 both Arriving and Asking may take 10 s. Leaving returns
// before that check and ends only when stopAll agrees.
void OrvexSession::updateRedirect(float seconds) {
    redirect_->waited += seconds;
    if (redirect_->step == Redirect::Step::Leaving) {
        const bool patient = option_.sessionReliability;
        // Without reliability stopAll is told at once that the whole time for stopping has passed.
        if (stopAll(patient ? redirect_->waited : kWaitForStopTimeout)) moveToNewServer();
        return;
    }
    if (redirect_->step == Redirect::Step::Arriving && state_ == State::kConnected) {
        std::shared_ptr<Transport> transport = find(TransportProtocol::kDefault);
        transport->SendMessage({"_cs_redirect_connect",
                                makeRedirectToken(transport->settings().encoding, redirect_->order.token)});
        redirect_->step = Redirect::Step::Asking;
        redirect_->waited = 0;
    }
    const bool lost = redirect_->step == Redirect::Step::Asking && state_ == State::kUnknown;
    if (lost || redirect_->waited >= float(option_.redirectTimeout)) onRedirectFailed();
}

void OrvexSession::moveToNewServer() {
    const RedirectOrder& order = redirect_->order;
    // The former transports live on until the end of this method, because their options are the
    // fallback below.
    const auto old = std::exchange(transports_, {});
    session_id_ = {};
    server_address_ = order.host;
    if (SessionOptionCallback) redirect_->option = SessionOptionCallback(order.flavor);
    // redirect_->option keeps the callback's answer whole. The copy in use borrows the two
    // redirect settings from the current option, as they still govern this redirect;
    // onRedirectResult puts the whole answer in place on success.
    if (redirect_->option) {
        SessionOption next = *redirect_->option;
        next.redirectTimeout = option_.redirectTimeout;
        next.useRedirectQueue = option_.useRedirectQueue;
        option_ = std::move(next);
    }
    for (const RedirectOrder::Port& port : order.ports) {
        std::optional<TransportOption> option;
        if (TransportOptionCallback) option = TransportOptionCallback(order.flavor, port.protocol);
        // readRedirect lets only kTcp to kWebsocket through, so the index is 1 to 4. The
        // callback's option comes first, then that of the former transport of this protocol, then
        // the defaults.
        const auto& before = old[size_t(port.protocol)];
        if (!option && before) option = before->settings().option;
        Connect(port.protocol, port.encoding, port.port, option.value_or(TransportOption()));
    }
    redirect_->step = Redirect::Step::Arriving;
    redirect_->waited = 0;
}

void OrvexSession::onRedirectResult(const SessionMessage& message) {
    if (!redirect_ || redirect_->step != Redirect::Step::Asking) return;
    std::optional<int64_t> result = redirectResult(message);
    // An answer without a readable result changes nothing; updateRedirect goes on counting towards
    // the timeout.
    if (!result) return;
    if (*result != 0) {
        sessionLog("Redirect failed. error code: {0}", *result);
        return onRedirectFailed();
    }

    // redirect_ is emptied before the callbacks and sends, so that what they call finds no
    // redirect under way.
    Redirect done = std::move(*redirect_);
    redirect_.reset();
    for (auto& [protocol, messages] : done.held) {
        RedirectQueueCallback(protocol, done.order.currentTags, done.order.targetTags, messages);
        // The queue callback has run by now, so a message with discard set there is left out.
        for (UnsentMessage& held : messages)
            if (!held.discard) SendMessage(held.msg_type, std::move(held.message), protocol, held.enc_type);
    }
    if (done.option) option_ = *done.option;
    SessionEventCallback(SessionEventType::kRedirectSucceeded, session_id_.text());
}

void OrvexSession::onRedirectFailed() {
    // Taken out first, so that the announcements and stopAll below run with no redirect under way.
    // The held messages are dropped last, after kRedirectFailed.
    Redirect failed = std::move(*redirect_);
    redirect_.reset();
    commands_.clear();
    // What stopped during the redirect did so unheard.
    for (const auto& transport : transports_)
        if (transport && transport->state() == Transport::State::kUnknown)
            announce(transport->settings().protocol, TransportEventType::kStopped);
    if (state_ == State::kUnknown) announce(SessionEventType::kStopped);
    stopAll(kWaitForStopTimeout);
    announce(SessionEventType::kRedirectFailed);
    for (auto& [protocol, messages] : failed.held)
        for (UnsentMessage& held : messages) drop(held.msg_type, held.message, "Failed to redirect.");
}

}  // namespace halvard
