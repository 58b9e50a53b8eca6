/*
 * Brings the player back into the game after the connection is lost. GameReConnect starts one
 * routine that remembers the player's place, destroys the NetData object and then runs the steps
 * from sign-in to stage one after another, each waiting for replies. A step that cannot go on
 * calls Fail, which clears isTrying, and Run looks at that flag after each step before it goes
 * further. StopAutoReconnect ends an attempt from outside by the same flag.
 */
#include <algorithm>

#include "client/app/EventListner.h"
#include "client/app/Logger.h"
#include "client/app/Reply.h"
#include "client/app/SceneManagerCustom.h"
#include "client/data/Locale.h"
#include "client/net/MClient.h"
#include "client/net/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/ui/LoginRequests.h"
#include "client/ui/Popups.h"
#include "client/ui/UILogic.h"
#include "client/ui/Waiting.h"
#include "client/ui/hud/HUDPanel.h"
#include "client/world/CharacterMgr.h"
#include "client/world/SoundMgr.h"
#include "engine/platform/Device.h"

namespace halvard {
namespace {

// Seconds
constexpr float settleTime = 5;  // until the server has noticed that the old connection is gone
constexpr float answerTime = 60;
constexpr float pauseBetweenTries = 1;

constexpr int loginTries = 10, serverListTries = 600;

struct Reconnect : Immortal<Reconnect> {
    // Keeps a second attempt from starting and tells Run whether a step has failed.
    bool isTrying = false;

    // Where the player was
    std::string loginId;
    uint16_t channel = 0;
    uint64_t character = 0;
    // Compared with the stage known after the new login, to tell whether the loaded one can be
    // kept.
    uint32_t stage = 0;

    Routine Run();
    Routine SignIn();
    Routine WaitForServer();
    Routine EnterServer();
    Routine LogIn();
    Routine EnterStage();
    Routine ReConnectLoadUnits();
    void Fail(const std::string& text);
};

// The only way out: back to the login screen.
void Reconnect::Fail(const std::string& text) {
    Logger::Error(text);
    // Also hides the waiting indicator, so that it does not stay up along with the popup.
    UILogic::StopAutoReconnect();
    UIMgr::ShowPopupPanel("", text, UILogic::GameLogout);
}

Routine Reconnect::Run() {
    UIMgr::ShowIndicatorPanel(true, 0);
    co_await seconds(settleTime);
    while (reachability() == Reachability::None) co_await seconds(0.5f);

    const auto net = NetData::instance();
    const auto user = net->MainUserInfo;
    UIMgr::ReconnectUIReset();
    MClient::SetCurrentServerType(EServerType::eST_Login);
    if (!user || user->Cuid == 0) co_return Fail("Server Refresh Error : Account Failed 1");
    if (!UILogic::GetLastPlatformType()) co_return Fail("Server Refresh Error : Account Platform Failed 1");
    // Copied now because NetData is destroyed below; the later steps ask for its instance again.
    loginId = net->strLoginId;
    channel = net->MyChannelID;
    character = user->Cuid;
    stage = user->LastStageId;
    UILogic::IsAutoGameMode = net->AutoGameMode;
    destroyNow(net->object());
    co_await seconds(settleTime);

    for (auto step : {&Reconnect::SignIn, &Reconnect::WaitForServer, &Reconnect::EnterServer,
                      &Reconnect::LogIn, &Reconnect::EnterStage}) {
        UIMgr::ShowIndicatorPanel(true, 0);
        co_await (this->*step)();
        // A failed step returns here like any other, and without this check the next one could
        // still send its requests.
        if (!isTrying) co_return;
    }
    // Ends earlier when the character has loaded.
    co_await seconds(answerTime);
    // Unless stopped earlier, isTrying stays set up to this point, so calls of GameReConnect are
    // ignored until then.
    UILogic::StopAutoReconnect();
}

// Repeats a refused login, but gives up at once when no answer comes within answerTime. Ten
// refusals, each followed by a pause of one second, delete the stored platform data and fail.
// After a login the character must still be in the account's list as eUST_Exists.
Routine Reconnect::SignIn() {
    Reply<bool> login;
    for (int tries = 0; !login.value(); ++tries) {
        if (tries > 0) co_await seconds(pauseBetweenTries);
        if (tries == loginTries) {
            UILogic::DeletePlatformAllInfo();
            co_return Fail("No Response Account Login Server!");
        }
        // A fresh reply for each try, or the previous refusal would pass for the answer to the new
        // request.
        login = {};
        UILogic::Login(loginId, UILogic::GetMailID(), UILogic::GetLastPlatformType(), login);
        co_await login.within(answerTime);
        if (!login.done()) co_return Fail("No Response Account Login Server!");
    }
    const auto& characters = NetData::instance()->AccountUnitInfos;
    const bool isThere = std::any_of(characters.begin(), characters.end(), [this](const auto& info) {
        return info->ullCuid == character && info->eUnitStateType == EUnitStateType::eUST_Exists;
    });
    if (!isThere) Fail("Server Refresh Error : Account Failed 2");
}

// Until the channel is open again.
Routine Reconnect::WaitForServer() {
    // An answer that does not show the channel as open is followed by a pause and another request,
    // so using up all 600 tries takes at least ten minutes. A missing answer ends the loop at
    // once.
    for (int tries = 0; tries < serverListTries; ++tries) {
        Reply<bool> list;
        UILogic::GetServerInfoListImmediate(list);
        co_await list.within(answerTime);
        if (!list.done()) break;
        UIMgr::ShowIndicatorPanel(true, 0);
        auto server = UILogic::FindServer(channel);
        if (list.value() && server && !server->bDisableFromList && !server->bIsWarning) co_return;
        co_await seconds(pauseBetweenTries);
    }
    Fail("Server Refresh Error : Refresh Failed");
}

Routine Reconnect::EnterServer() {
    auto server = UILogic::FindServer(channel);
    if (!server) co_return Fail("Server Refresh Error : Server Info");
    Reply<bool> admitted;
    UILogic::GameServerLogin(channel, server->eServerType, admitted);
    co_await admitted;
    if (!admitted.value()) co_return Fail("Server Refresh Error : Server Info");

    UIMgr::ShowIndicatorPanel(true, 0);
    const auto net = NetData::instance();
    Reply<SessionEventType> opened;
    // Host and port are read from NetData only after the admission above.
    MClient::StartGame(net->strServerMoveExternalHostname, net->ushServerMoveExternalPort,
                       EServerType::eST_Game, opened);
    co_await opened.within(answerTime);
    // A session event other than kOpened is an answer too, so both its arrival and its value are
    // tested.
    if (!opened.done() || opened.value() != SessionEventType::kOpened)
        Fail("Server Refresh Error : Closed Server");
}

Routine Reconnect::LogIn() {
    // Sent in this order, each only after the one before has succeeded. A reply that does not come
    // in time keeps its value false, so silence and refusal fail alike.
    const std::function<void(Action<bool>)> requests[] = {
        [](Action<bool> reply) { UILogic::ServerMainLogin(NetData::instance()->strPlatformID, reply); },
        UILogic::ServerGameConnect,
        [this](Action<bool> reply) { UILogic::ServerCharacterLogin(character, reply); },
    };
    for (const auto& request : requests) {
        Reply<bool> reply;
        request(reply);
        co_await reply.within(answerTime);
        if (!reply.value()) co_return Fail(LowDataMgr::GetLocale(19000633));
        UIMgr::ShowIndicatorPanel(true, 0);
    }
}

// If the stage cannot be entered, tries the way home and fails only when that does not work
// either. Once entered, the same stage as before keeps its scene and renews its units, while a
// different one goes through a GO_STAGE change.
Routine Reconnect::EnterStage() {
    const uint32_t newStage = NetData::instance()->MainUserInfo->LastStageId;
    Reply<bool> entered;
    UILogic::ServerEnterStage(newStage, channel, entered);
    co_await entered.within(answerTime);
    if (!entered.value()) {
        Reply<bool> home;
        MClient::ReturnHome(home);
        co_await home.within(answerTime);
        if (!home.value()) co_return Fail(LowDataMgr::GetLocale(19000633));
        co_return UIMgr::ShowIndicatorPanel(false);
    }
    UILogic::OnServerMoveClosePanelList();
    if (newStage == stage) co_return co_await ReConnectLoadUnits();
    UIMgr::ShowIndicatorPanel(false);
    SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE, [] {
        EventListner::instance().TriggerEvent("UIQuickSlotUpdateEvent", Arg());
    });
}

// The stage still stands, but its units have changed.
Routine Reconnect::ReConnectLoadUnits() {
    Reply<bool> complete;
    if (CharacterMgr::instance()->RestoreMainPlayer()) {
        MClient::LoadingComplete(complete);
        co_await complete.within(answerTime);
    }
    // Also reached when the main player could not be restored: then no request was sent and
    // complete is still false.
    if (!complete.value()) co_return Fail(LowDataMgr::GetLocale(19000633));
    CharacterMgr::instance()->PrepareNewScene();
    HUDPanel::OnReconnectRefreshHudPanelEvents();
    for (std::string_view event : {"UIQuickSlotUpdateEvent", "RefreshHudParty", "PresetUpdateEvent",
                                   "QuestReconnectRefresh", "QuestUpdateEvent"})
        EventListner::instance().TriggerEvent(event, Arg());
    SoundMgr::SetLayer(eSoundLayer::InGame, true, false);
    // Comes last, so that the indicator stays up while the scene and the HUD are renewed.
    UIMgr::ShowIndicatorPanel(false);
}

}  // namespace

void UILogic::GameReConnect() {
    auto reconnect = Reconnect::instance();
    // exchange sets the flag and returns its old value, so a call during a running attempt does
    // nothing.
    if (std::exchange(reconnect->isTrying, true)) return;
    reconnect->start("Reconnect", reconnect->Run());
}

bool UILogic::IsReconnectTrying() {
    return Reconnect::instance()->isTrying;
}

// Serves failure, the end of the final wait and callers outside alike. Clearing the flag is what
// lets GameReConnect start again.
void UILogic::StopAutoReconnect() {
    auto reconnect = Reconnect::instance();
    reconnect->isTrying = false;
    reconnect->stop("Reconnect");
    UIMgr::ShowIndicatorPanel(false);
}

}  // namespace halvard
