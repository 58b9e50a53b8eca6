#include "client/game/connection/GameClient.h"

#include "client/base/Logger.h"
#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/services/Leaving.h"
#include "client/services/SoundMgr.h"
#include "client/services/Waiting.h"

namespace halvard {

void GameClient::Open(const GameSession::Open& open, const HostAddr& address) {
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
        return;
    }
    const bool isLost = event == TransportEventType::kStopped && wasConnected_;
    if (isLost) isConnected_ = false;
    RecvHandler::failWaiting();  // the session does not repeat what was on its way
    if (isLost && session_) OnLost();
}

void GameClient::OnLost() {
    SoundMgr::AllEffectSoundStop();
    const auto net = NetData::instance();
    if (CurrentEServerType == EServerType::eST_Login || net->eUserState == EUserState::eUS_ServerMove) return;
    UIMgr::EndWaits();
    UIMgr::ShowIndicatorPanel(false);
    if (GlobalGachaEventManager::EventActive())
        GlobalGachaEventManager::CloseEvent();
    else if (MonsterBattleMgr::MonsterBattleActive())
        MonsterBattleMgr::LeaveMonsterBattle();
    else if (net->GameClientLoginType != eGameClientLoginType::None)
        return;
    MClient::ClearGameClient();
    UILogic::GameReConnect();
}

}  // namespace halvard
