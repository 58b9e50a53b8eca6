#include "client/ui/login/Connect.h"

#include "client/base/EventListner.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/connection/MClient.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/rules/shared/Dates.h"
#include "client/game/settings/QuickSlotGlobalData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/units.h"
#include "client/services/Leaving.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/frame/Opening.h"
#include "client/ui/login/LoginRequests.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {
namespace {

using OnOutcome = Action<const AnyOutcome&>;
using OnConnect = Action<ConnectResult>;

// Calls back once: with the answer, or with this value when none comes.
template <class Value>
Action<Value> inTime(Action<Value> callback, std::remove_cvref_t<Value> otherwise = {}) {
    constexpr float patience = 30;
    const auto net = NetData::instance();
    const Action<Value> once = [net, pending = std::make_shared<Action<Value>>(callback)](Value value) {
        if (!*pending) return;
        if (net) net->cancel("Connect");
        std::exchange(*pending, {})(value);
    };
    net->cancel("Connect");
    net->after(patience, "Connect", [=] { once(otherwise); });
    return once;
}

OnOutcome connectStep(Action<> next, OnConnect done) {
    UIMgr::ShowIndicatorPanel(true);
    return inTime<const AnyOutcome&>([=](const AnyOutcome& outcome) {
        outcome ? next() : done(outcome.error ? ConnectResult::Refused : ConnectResult::Lost);
    });
}

void logInAtServer(uint64_t character, OnConnect done) {
    const std::string id = NetData::instance()->strPlatformID;
    if (id.empty()) return done(ConnectResult::NoAccount);
    const auto connected = [=] { done(ConnectResult::Connected); };
    const auto choose = [=] {
        character ? MClient::CharacterLogin(character, connectStep(connected, done)) : connected();
    };
    const auto connect = [=] { MClient::GameServerConnect(connectStep(choose, done)); };
    MClient::MainServerLogin(id, EPlatformType::ePT_None, UILogic::GetMailID(), connectStep(connect, done));
}

void openSession(uint64_t character, OnConnect done) {
    const auto onFirstEvent = [=](SessionEventType event) {
        if (event == SessionEventType::kOpened) return logInAtServer(character, done);
        done(event == SessionEventType::kClosed ? ConnectResult::Closed : ConnectResult::Stopped);
    };
    const auto net = NetData::instance();
    UIMgr::ShowIndicatorPanel(true);
    MClient::StartGame(net->strServerMoveExternalHostname, net->ushServerMoveExternalPort,
                       EServerType::eST_Game,
                       inTime<SessionEventType>(onFirstEvent, SessionEventType::kStopped));
}

void leaveLoadingScreen(const AnyOutcome& failure) {
    UIMgr::CloseLoadingPanel();
    if (!failure.error) UILogic::showConnectFailure(ConnectResult::Lost);
}

}  // namespace

void UILogic::ConnectToServer(uint32_t channel, EServerType type, uint64_t character, OnConnect callback) {
    const auto done = [callback](ConnectResult result) {
        if (result != ConnectResult::Connected) MClient::ClearGameClient();
        if (!IsReconnectTrying()) UIMgr::ShowIndicatorPanel(false);
        callback(result);
    };
    GameServerLogin(uint16_t(channel), type, [=](bool isAdmitted) {
        isAdmitted ? openSession(character, done) : callback(ConnectResult::NotAdmitted);
    });
}

void UILogic::showConnectFailure(ConnectResult result) {
    using enum ConnectResult;
    if (result == Closed) refuseWith(ServerRefusal::disconnected);
    if (result == Stopped || result == Lost) refuseWith(ServerRefusal::interrupted);
    if (result == NoAccount) refuseWith(ServerRefusal::noAccount);
}

void UILogic::EnterLastStage(uint32_t channel, Action<bool> callback) {
    // On the way home the server's notice changes the scene.
    const auto arrived = [callback](const AnyOutcome& outcome) {
        if (!outcome) leaveLoadingScreen(outcome);
        callback(outcome);
        if (outcome) OnServerMoveClosePanelList();
    };
    const auto entered = [arrived](const AnyOutcome& outcome) {
        if (outcome.error) return MClient::ReturnHome(inTime<const AnyOutcome&>(arrived));
        arrived(outcome);
        if (outcome) SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE);
    };
    UIMgr::ShowLoadingPanel();
    MClient::EnterStage(NetData::instance()->MainUserInfo->LastStageId, channel,
                        inTime<const AnyOutcome&>(entered));
}

bool UILogic::OnCharacterBattleCheck(bool showMessage) {
    enum AreaType { Open, Peaceful, AlwaysCounts = 3 };
    constexpr uint32_t notInBattleText = 19000388;
    const auto player = CharacterMgr::instance()->MainPlayer;
    if (!player || !player->MyUnitInfo || GetDate(*player->MyUnitInfo->BattleActiveDT) <= serverTime())
        return false;
    const auto area = LowDataMgr::GetStageAreaInfo(NetData::instance()->MainUserInfo->LastStageId,
                                                   player->object()->position());
    if (area && area->AreaType != Open && area->AreaType != Peaceful && area->AreaType != AlwaysCounts)
        return false;
    if (showMessage) refuseWith(notInBattleText);
    return true;
}

void UILogic::CharacterLogOut(Action<bool> callback) {
    if (OnCharacterBattleCheck(true)) return callback(false);
    const auto answered = [callback](const AnyOutcome& outcome) {
        if (!outcome) leaveLoadingScreen(outcome);
        callback(outcome);
        if (!outcome) return;
        UIMgr::ResetPanelQueue();
        UIMgr::OnClearShowToastInfoMessages();
    };
    const auto net = NetData::instance();
    fire(ForcePressSlotStop);
    UIMgr::ShowLoadingPanel();
    MClient::CharacterLogout(net->strPlatformID, net->ePlatformType, inTime<const AnyOutcome&>(answered));
}

}  // namespace halvard
