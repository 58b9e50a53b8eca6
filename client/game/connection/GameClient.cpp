/*
 * Keeps one session and turns its events, and those of its transport, into what the game must do:
 * restart, sign in again or report the loss. Events count while session_ is set; Close empties it,
 * and late ones stop at the first check. A line that breaks fails the waiting requests and notes
 * whether an answer was lost, which kStarted passes on to signInSoon.
 */
#include "client/game/connection/GameClient.h"

#include "client/base/Logger.h"
#include "client/game/connection/RecvHandler.h"
#include "client/net/protocol/account.h"
#include "client/services/Leaving.h"
#include "client/services/SoundMgr.h"
#include "client/services/Waiting.h"
#include "engine/objects/Time.h"

namespace halvard {

// Seconds in which a server that has forgotten the session says so, once the line is back.
constexpr double untilRecognised = 3;

void GameClient::Open(const GameSession::Open& open, const HostAddr& address) {
    // A shared_ptr must already own this object, so opening cannot move into the constructor.
    session_ = open(address, weak_from_this());
}

void GameClient::Close() {
    session_.reset();
    if (std::exchange(isConnected_, false)) SoundMgr::AllEffectSoundStop();
}

bool GameClient::Send(MessageType kind, const Rec<OrvMessage>& envelope) {
    return session_ && session_->Send(kind, envelope);
}

void GameClient::OnMessage(std::string_view wireName, const OrvMessage& envelope) {
    if (session_) RecvHandler::OnMessage(wireName, envelope);
}

void GameClient::OnSessionEvent(SessionEventType event) {
    if (!session_) return;
    if (event == SessionEventType::kOpened) {
        mayRestart_ = true;
    } else if (event == SessionEventType::kClosed) {
        mayRestart_ = false;
        if (!wasConnected_) Close();
    } else if (event == SessionEventType::kStopped && std::exchange(mayRestart_, false)) {
        // The exchange has spent the one try: a second kStopped with no kOpened or kStarted in
        // between ends in Close.
        Logger::Message("Try Reconnect");
        session_->Reconnect();
    } else if (event == SessionEventType::kStopped) {
        Close();
    }
    std::exchange(FirstConnectCB, nullptr)(event);
}

void GameClient::OnTransportEvent(TransportEventType event) {
    if (!session_) return;
    if (event == TransportEventType::kStarted) {
        isConnected_ = wasConnected_ = mayRestart_ = true;
        if (const auto hasLostAnswer = std::exchange(hasLostAnswer_, {})) {
            resumedAt_ = Time::now();
            UILogic::signInSoon(*hasLostAnswer);
        }
        return;
    }
    // Must come before failWaiting, which empties the slots that isAnswerAwaited looks at. A true
    // from an earlier kReconnecting is kept.
    if (event == TransportEventType::kReconnecting)
        hasLostAnswer_ =
            hasLostAnswer_.value_or(false) || UIMgr::IsShowIndicator() || RecvHandler::isAnswerAwaited();
    const bool isLost = event == TransportEventType::kStopped && wasConnected_;
    if (isLost) isConnected_ = false;
    RecvHandler::failWaiting();  // the session does not repeat what was on its way
    // A callback that failWaiting ran may have closed this client.
    if (!isLost || !session_) return;
    SoundMgr::AllEffectSoundStop();
    // Resumed at 100, a loss at 102 passes true and one at 103 false.
    if (CurrentEServerType != EServerType::eST_Login)
        UILogic::OnConnectionLost(Time::now() < resumedAt_ + untilRecognised);
}

}  // namespace halvard
