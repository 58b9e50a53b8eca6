#include "client/ui/login/ServerSwitch.h"

#include "client/data/Locale.h"
#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/rules/reddot/RedDotManager.h"
#include "client/game/settings/GlobalData.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Waiting.h"
#include "client/ui/frame/UIMgr.h"
#include "client/ui/frame/UIPanelCloser.h"
#include "client/ui/login/LoginRequests.h"
#include "client/ui/login/characters/UIPopupCharacterSelect.h"

namespace halvard {
namespace {

void failSwitch(uint32_t text) {
    MClient::ClearGameClient();
    UIMgr::ShowIndicatorPanel(false);
    UIMgr::CloseLoadingPanel();
    UIPanelCloser::Leave({"CommonConnectWaitPanel"});
    UIMgr::ShowPopupPanel("", GetLocale(text), UILogic::GameLogout);
}

// The callback of a step, which has a minute for its answer.
Action<bool> switchStep(Action<bool> answered) {
    NetData::instance()->after(60, "ServerSwitch", [] {
        if (MClient::isConnect()) UILogic::abandonServerSwitch();
    });
    return [answered](bool succeeded) {
        NetData::instance()->cancel("ServerSwitch");
        answered(succeeded);
    };
}

Action<bool> onSuccess(Action<> next, uint32_t otherwise = ServerRefusal::interrupted) {
    return switchStep([=](bool succeeded) { succeeded ? next() : failSwitch(otherwise); });
}

void connectToNextServer(Action<> opened) {
    MClient::ClearGameClient();
    const NetDataLoginInfo login = *NetData::instance();
    const auto onFirstEvent = [login, opened](SessionEventType event) {
        if (event != SessionEventType::kOpened)
            return failSwitch(event == SessionEventType::kClosed ? ServerRefusal::disconnected
                                                                 : ServerRefusal::interrupted);
        RecvHandler::ClearHandler();
        UILogic::OnCharacterLogout();
        UIMgr::OnDestroyInfos();
        NetData::instance()->AddNewLoginDataInfo(login);
        login.strPlatformID.empty() ? failSwitch(ServerRefusal::noAccount) : opened();
    };
    MClient::StartGame(login.strServerMoveExternalHostname, login.ushServerMoveExternalPort,
                       login.eServerMoveServerType, onFirstEvent);
}

// From here on a lost connection is no part of the switch, and is dealt with as usual.
void endSwitch() {
    NetData::instance()->eUserState = EUserState::eUS_None;
}

void showCharacterSelect() {
    endSwitch();
    SceneManagerCustom::ActionEvent(SceneAction::GO_LOGIN, [] {
        UIMgr::ShowIndicatorPanel(false);
        UIMgr::ShowLoadingPanel();
        UIMgr::TotalReset();
        UIPanelCloser::Leave({"UIAccountLoginPanel", "UILoginPanel"});
        UIMgr::Open<UIPopupCharacterSelect>();
    });
}

void enterLastStage(uint32_t channel) {
    const auto entered = [](bool isIn) {
        if (!isIn) return MClient::ReturnHome(onSuccess(endSwitch));  // the server changes the stage
        endSwitch();
        SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE);
        UILogic::OnServerMoveClosePanelList();
    };
    UILogic::ServerEnterStage(NetData::instance()->MainUserInfo->LastStageId, channel, switchStep(entered));
}

}  // namespace

void UILogic::switchToCharacterSelect() {
    UIMgr::ShowLoadingPanel();
    UIMgr::ShowIndicatorPanel(true);
    UIPanelCloser::Leave({"SettingPanel"});
    connectToNextServer([] {
        UIMgr::ShowLoadingPanel();
        const auto connect = [] { ServerGameConnect(onSuccess(showCharacterSelect)); };
        ServerMainLogin(NetData::instance()->strPlatformID, onSuccess(connect));
    });
}

void UILogic::switchWithCharacter(uint64_t Cuid) {
    const auto enter = [channel = NetData::instance()->ushServerMoveChannelID] { enterLastStage(channel); };
    const auto logIn = [=] { ServerCharacterLogin(Cuid, onSuccess(enter)); };
    const auto connect = [=] { ServerGameConnect(onSuccess(logIn)); };
    UIPanelCloser::OnCloseHUDFrontPanels();
    connectToNextServer([=] {
        const auto net = NetData::instance();
        MClient::CharacterLoginForServerMove(net->strPlatformID, net->ePlatformType, GetMailID(),
                                             onSuccess(connect, ServerRefusal::moveRefused));
    });
    MonsterBattleMgr::LeaveMonsterBattle();
}

void UILogic::abandonServerSwitch() {
    failSwitch(ServerRefusal::interrupted);
}

void UILogic::OnEnterStage() {
    GlobalData::instance().Reset();
    RedDotManager::Init();
}

void UILogic::OnCharacterLogout() {
    GlobalData::instance().Clear();
    RedDotManager::Clear();
}

}  // namespace halvard
