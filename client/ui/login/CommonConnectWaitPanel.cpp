/*
 * Asks the game server again and again until it lets the player in, and shows the place in the
 * queue meanwhile. GameServerLogin opens the screen and OnInit starts the coroutine; OnAnswer
 * judges each reply and sets the pause before the next request. At place 0, Enter stores in
 * NetData where to connect. The caller hears the result from onDestroy, so closing the screen
 * early reports a failure.
 */
#include "client/ui/login/CommonConnectWaitPanel.h"

#include <limits>

#include "client/base/Reply.h"
#include "client/data/Locale.h"
#include "client/data/UIConstants.h"
#include "client/game/connection/MClient.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/store/NetData.h"
#include "client/game/web/NetworkLogic.h"
#include "client/net/protocol/account.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/login/LoginCalls.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/layout/Hints.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Touch.h"

namespace halvard {

SCREEN(CommonConnectWaitPanel, "Popup/Login/CommonConnectWaitPanel")
HINTS(CommonConnectWaitPanel,
      popup(680, {paragraph("ContentsLabel", 10001011), title("SubContentsLabel").height(60),
                  footer({button("CloseButton", 10000718)})}))

namespace {

// Seconds
constexpr double patience = 10, never = std::numeric_limits<double>::infinity();

constexpr int maxReconnections = 4;

}  // namespace

void UILogic::GameServerLogin(uint16_t channel, EServerType type, Action<bool> callback) {
    if (auto panel = UIMgr::Open<CommonConnectWaitPanel>())
        panel->OnInit(channel, type, callback);
    else
        callback(false);
}

void CommonConnectWaitPanel::Init() {
    // The screen starts out transparent, and isVisible() reads this same alpha as the sign that a
    // queue is showing.
    object()->get<Panel>()->setAlpha(0);
    onClick(CloseButton, bind<&CommonConnectWaitPanel::Close>(this));
}

void CommonConnectWaitPanel::OnInit(uint16_t ushChannelID, EServerType ServerType, Action<bool> callback) {
    // If a wait is already going on, its caller hears false; the new callback is in place before
    // that call. stopAll() below then ends the old coroutine, so that two do not ask side by side.
    std::exchange(Callback, std::move(callback))(false);
    UshChannelID = ushChannelID;
    eServerType = ServerType;
    FirstLogin = true;
    ReConnectionDelay = Time::now() + patience;
    stopAll();
    start(StartWaitCoroutine());
}

Routine CommonConnectWaitPanel::StartWaitCoroutine() {
    constexpr double answerTime = 15;
    for (int reconnections = 0; UILogic::IsServerOpened(UshChannelID);) {
        // The deadline has passed without an answer. The player can agree to go on four times; the
        // fifth time the only offer is to quit.
        if (Time::now() > ReConnectionDelay) {
            if (UILogic::IsReconnectTrying()) break;  // which signs in anew
            UIMgr::ShowIndicatorPanel(false);
            if (reconnections++ == maxReconnections) {
                UIMgr::ShowPopupPanel("", GetLocale(19000645), UIMgr::OnGameQuit);
                co_return;
            }
            if (!co_await agreementTo(GetLocale(19000646))) break;
            ReConnectionDelay = Time::now() + patience;
        }
        // The indicator stands in for the screen while that is transparent.
        if (!isVisible()) UIMgr::ShowIndicatorPanel(true, 0);
        const Reply<std::optional<GameLoginResponse>> reply;
        const auto net = NetData::instance();
        NetworkLogic::GameServerLoginTask(net->ullAuid, net->strCertificationKey, UshChannelID, eServerType,
                                          reply);
        // No reply within this time gives an empty answer, and the loop asks again.
        const auto answer = co_await reply.within(answerTime);
        co_await seconds(OnAnswer(answer));
    }
    if (!UILogic::IsServerOpened(UshChannelID)) refuseWith(ServerRefusal::closed);
    Close();
}

float CommonConnectWaitPanel::OnAnswer(const std::optional<GameLoginResponse>& answer) {
    if (!answer) {
        // Silence may only bring the deadline nearer: after an answer it was infinite and becomes
        // ten seconds from now, but one that is already running is not put off by further silence.
        ReConnectionDelay = std::min(ReConnectionDelay, Time::now() + patience);
        return 3;
    }
    ReConnectionDelay = never;
    // A negative number is treated as place 2, so it shows as a queue and never counts as
    // admission.
    const int32_t place = answer->result.wait_number < 0 ? 2 : answer->result.wait_number;
    const bool isFirst = std::exchange(FirstLogin, false);
    if (isFirst && place == 1) return 1;  // most likely the player is in by then
    if (place == 0) {
        Enter(*answer);
        return 0;
    }
    SetWaitCount(place);
    return place >= 500 ? 10 : place >= 150 ? 5 : 2;
}

bool CommonConnectWaitPanel::isVisible() const {
    return object()->get<Panel>()->alpha() > 0;
}

void CommonConnectWaitPanel::SetWaitCount(int64_t CurWaitCnt) {
    // During a reconnect the screen stays transparent, and so the indicator below stays too.
    if (!UILogic::IsReconnectTrying()) object()->get<Panel>()->setAlpha(1);
    SubContentsLabel->setText(GetLocale(19000647, CurWaitCnt));
    if (isVisible()) UIMgr::ShowIndicatorPanel(false);
}

void CommonConnectWaitPanel::Enter(const GameLoginResponse& answer) {
    isAdmitted = answer.error_code == 0;
    if (isAdmitted) {
        // The old connection goes before the new address is written. MyChannelID takes the channel
        // from the answer, while the last server is saved under the channel that was asked for.
        MClient::ClearGameClient();
        NetData& net = *NetData::instance();
        net.eServerMoveServerType = EServerType::eST_Game;
        net.MyChannelID = net.ushServerMoveChannelID = uint16_t(answer.result.channel_id);
        net.strServerMoveExternalHostname = answer.result.external_host_name;
        net.ushServerMoveExternalPort = uint16_t(answer.result.external_port);
        UILogic::SaveLastServerInfo(UshChannelID);
    } else {
        UILogic::ShowLoginFailErrorCodeMessage(answer.error_code);
    }
    Close();
}

// Also when all screens are cleared, which closes none.
void CommonConnectWaitPanel::onDestroy() {
    UIBasePanel::onDestroy();
    // When the game quits, the callback is not called at all.
    if (engine().quitting()) return;
    UIMgr::ShowIndicatorPanel(false);
    std::exchange(Callback, {})(isAdmitted);
}

}  // namespace halvard
