#include "client/ui/login/Reconnect.h"

#include "client/base/EventListner.h"
#include "client/base/Logger.h"
#include "client/base/Reply.h"
#include "client/data/Locale.h"
#include "client/game/connection/MClient.h"
#include "client/game/events/ItemEvents.h"
#include "client/game/events/PartyEvents.h"
#include "client/game/events/QuestEvents.h"
#include "client/game/events/SkillEvents.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/gacha/GlobalGachaEventManager.h"
#include "client/game/rules/login/CharacterRules.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/store/ChatStore.h"
#include "client/game/store/NetData.h"
#include "client/game/store/QuestStore.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/services/HUDPanel.h"
#include "client/services/Hud.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/SoundMgr.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/hud/targets/UITargetSearchPanel.h"
#include "client/ui/login/CharacterScreens.h"
#include "client/ui/login/Connect.h"
#include "client/ui/login/LoginCalls.h"
#include "client/ui/quests/UIQuestDirectPanel.h"
#include "client/ui/stage/GameInfoBase.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"
#include "engine/services/Device.h"
#include "engine/ui/SecondTap.h"

namespace halvard {
namespace {

// All in seconds. The server needs the first to notice that the line is lost, the second to hear that the
// client ends the session. Either passes twice: before the client leaves the world, and before it signs in.
constexpr float untilNoticed = 5, untilHeard = 0.5f;
constexpr int untilLastRound = 60, answerTime = 60;
constexpr float pauseBetweenTries = 1;
constexpr float untilSign = 8;  // of a sign-in that the player need not notice

constexpr int serverListTries = 600;

struct Reconnect : Immortal<Reconnect> {
    bool isTrying = false;
    bool startsOver = false;  // a step got no answer, and another round begins
    int triedFor = 0;         // seconds, in which the client ran and there was a network
    double backSince = 0;     // when the player last was in the world again
    int listsLeft = 0;        // of servers, which may still come without his channel

    // Where the player was
    std::string loginId;
    uint16_t channel = 0;
    uint64_t character = 0;
    uint32_t stage = 0;  // none while it was loading: that begins anew
    Vec3 facing{0};
    Vec3 autoCenter{0};                                       // of the automatic battle
    eQuestNextStateType purpose = eQuestNextStateType::None;  // of his walk to a quest's place

    Rec<SServerInfo> server;  // of his channel, once that is open

    void Begin(float settleTime, float signDelay = 0);
    Routine CountSeconds();
    Routine Run(float settleTime, float signDelay);
    void LeaveWorld();
    Routine SignIn();
    Routine WaitForServer();
    Routine EnterServer();
    Routine EnterStage();
    Routine LoadUnits();
    Routine WaitForCharacter();
    void StartOver();
    void Fail(const std::string& text = GetLocale(ServerRefusal::interrupted));
};

void Reconnect::Begin(float settleTime, float signDelay) {
    const auto units = CharacterMgr::instance();
    if (units->MainPlayer) units->MainPlayer->teleport.abandon();
    units->AllActive(false);
    units->MainPlayerActive(false);
    if (std::exchange(isTrying, true)) return;
    constexpr double untilBack = 3;  // as a server may close each connection right after the login
    if (Time::now() >= backSince + untilBack) triedFor = 0;
    listsLeft = serverListTries;
    stopAll();
    start("Reconnect", CountSeconds());
    start("Reconnect", Run(settleTime, signDelay));
}

// One by one, so that a phone's sleep counts as one.
Routine Reconnect::CountSeconds() {
    for (;;) {
        co_await seconds(1);
        if (reachability() != Reachability::None) ++triedFor;
    }
}

Routine Reconnect::Run(float settleTime, float signDelay) {
    UIMgr::ShowIndicatorPanel(true, signDelay);
    const UIMgr::ShownIndicator indicator;  // until this ends or is stopped
    co_await seconds(settleTime);
    while (reachability() == Reachability::None) co_await seconds(0.5f);

    LeaveWorld();
    if (!isTrying) co_return;
    co_await seconds(settleTime);

    // Until a step fails, or the character has loaded and StopAutoReconnect ends this.
    for (; triedFor < untilLastRound; co_await seconds(pauseBetweenTries)) {
        if (reachability() == Reachability::None) continue;
        startsOver = false;
        for (auto step : {&Reconnect::SignIn, &Reconnect::WaitForServer, &Reconnect::EnterServer,
                          &Reconnect::EnterStage, &Reconnect::WaitForCharacter}) {
            co_await (this->*step)();
            if (!isTrying) co_return;
            if (startsOver) break;
        }
    }
    Fail();
}

// From the stores of before. The login brings everything else.
void keepChoices(const NetData& before, const ChatStore& chat) {
    const auto net = NetData::instance();
    net->curRegionType = before.curRegionType;
    net->DiffTimeSpan = before.DiffTimeSpan;
    net->SetSelectQuestTargetType(before.SelectQuestTargetType());
    net->SelectQuestTargetPos = before.SelectQuestTargetPos;
    net->SelectQuestTargetSubValue = before.SelectQuestTargetSubValue;
    net->QuestTeleport = true;  // the goal counts if the login finds him there
    const auto newChat = ChatStore::instance();
    newChat->ChatInfos = chat.ChatInfos;
    newChat->LastSelectChattingType = chat.LastSelectChattingType;
    newChat->LastSelectChattingTarget = chat.LastSelectChattingTarget;
}

// Notes where the player was, and forgets the rest.
void Reconnect::LeaveWorld() {
    const auto net = NetData::instance();
    const auto user = net->MainUserInfo;
    // A speech that is cut off comes again.
    const bool hasFirstQuestBegun = QuestStore::instance()->IsFirstQuest && !findOne<UIQuestDirectPanel>();
    UIMgr::ReconnectUIReset();
    UILogic::SetHudSubMoneyCloseAll();
    MClient::ClearGameClient();
    if (user->Cuid == 0) return Fail("Server Refresh Error : Account Failed 1");
    if (!UILogic::GetLastPlatformType()) return Fail("Server Refresh Error : Account Platform Failed 1");
    loginId = net->strLoginId;
    channel = net->MyChannelID;
    character = user->Cuid;
    const auto game = GameInfoBase::G_GameInfo;
    stage = game && game->isActive ? *user->LastStageId : 0;
    if (const auto hero = CharacterMgr::instance()->MainPlayer) facing = hero->object()->euler();
    UILogic::IsAutoGameMode = net->AutoGameMode();
    autoCenter = net->AutoStartCenterPos();
    purpose = net->hasGoalAhead() ? net->SelectQuestTargetType() : eQuestNextStateType::None;
    const auto chat = ChatStore::instance();
    destroyNow(net->object());
    keepChoices(*net, *chat);
    QuestStore::instance()->IsFirstQuest = hasFirstQuestBegun;
}

Routine Reconnect::SignIn() {
    using enum eDeviceLoginReturnInfo;
    const Reply<eDeviceLoginReturnInfo> login;
    UILogic::Login(loginId, UILogic::GetMailID(), UILogic::GetLastPlatformType(), login);
    const auto result = co_await login;
    if (result == NoAnswer) co_return StartOver();
    if (result == Barred) co_return UIMgr::CancelReconnect();  // a popup ends the game
    if (result == LoginFailed) co_return Fail(GetLocale(ServerRefusal::noAccount));
    const auto mine = findBy(NetData::instance()->AccountUnitInfos, &AccountUnitInfo::ullCuid, character);
    if (!mine || UILogic::isBeingDeleted(mine->eUnitStateType))
        Fail("Server Refresh Error : Account Failed 2");
}

// Until the channel is open again. It may long be closed, which costs no patience.
Routine Reconnect::WaitForServer() {
    for (; listsLeft > 0; --listsLeft) {
        const Reply<bool> reply;
        UILogic::GetGameServerList(reply);
        if (!co_await reply) co_return StartOver();
        server = UIMgr::GetLastMyServerInfo(channel);
        if (server) co_return;
        triedFor = 0;
        co_await seconds(pauseBetweenTries);
    }
    Fail("Server Refresh Error : Refresh Failed");
}

Routine Reconnect::EnterServer() {
    using enum ConnectResult;
    const Reply<ConnectResult> reply;
    UILogic::ConnectToServer(channel, server->eServerType, character, reply);
    const ConnectResult result = co_await reply;
    if (result == Connected) co_return;
    if (result == NotAdmitted || result == Stopped || result == Lost) co_return StartOver();
    Fail(result == Closed ? "Server Refresh Error : Closed Server" : GetLocale(ServerRefusal::interrupted));
}

Routine Reconnect::EnterStage() {
    const auto user = NetData::instance()->MainUserInfo;
    if (user->Cuid == 0) co_return Fail();
    const uint32_t newStage = user->LastStageId;
    const Reply<StageResult> reply;
    Entrance::enterLastStage(channel, reply);
    const StageResult result = co_await reply;
    if (result == StageResult::Lost) co_return StartOver();
    if (result == StageResult::Refused) co_return Fail();
    if (result == StageResult::GoingHome) co_return UIMgr::ShowGaugePanel("", 0);
    UILogic::OnServerMoveClosePanelList();
    if (stage != 0 && newStage == stage) co_return UIMgr::ReConnectLoadUnits();
    UIMgr::ShowGaugePanel("", 0);
    SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE, [] { fire(UIQuickSlotUpdateEvent); });
}

// A routine of its own, for it goes on after the answer has ended Run.
Routine Reconnect::LoadUnits() {
    UIMgr::ShowIndicatorPanel(true);
    if (auto targets = findOne<UITargetSearchPanel>()) targets->AllDisableItem();
    if (!CharacterMgr::instance()->RestoreMainPlayer()) co_return Fail();
    CharacterMgr::instance()->MainPlayer->object()->setEuler(facing);
    const Reply<bool> isComplete;
    MClient::LoadingComplete(isComplete);
    if (!co_await isComplete.within(answerTime)) co_return StartOver();
    // The way back into the world has reset both.
    NetData::instance()->SetAutoStartCenterPos(autoCenter);
    if (purpose != eQuestNextStateType::None) NetData::instance()->SetSelectQuestTargetType(purpose);
    CharacterMgr::instance()->PrepareNewScene();
    UIMgr::ReconnectCompleteRefreshEvents();
}

// A scene may take as long as its download needs; the login scene comes when there is no such stage.
Routine Reconnect::WaitForCharacter() {
    const auto scenes = SceneManagerCustom::instance();
    for (int end = triedFor + answerTime; triedFor < end;) {
        co_await nextFrame();
        if (startsOver) co_return;  // by LoadUnits
        const auto game = GameInfoBase::G_GameInfo;
        if (game && !game->isActive && !MClient::isConnect()) {
            game->stopAll();  // or it would tell the next connection that this stage has loaded
            stage = 0;
            co_return StartOver();
        }
        if (scenes->IsChangingScene())
            end = triedFor + answerTime;
        else if (scenes->CurrState() == SceneState::LOGIN)
            break;
    }
    Fail();
}

// No answer came, or the line is lost once more.
void Reconnect::StartOver() {
    MClient::ClearGameClient();
    MClient::forgetLoadingComplete();
    startsOver = true;
}

// Back to the login screen.
void Reconnect::Fail(const std::string& text) {
    Logger::Error(text);
    UIMgr::CancelReconnect();
    MClient::ClearGameClient();  // or its end would begin another reconnect
    UIMgr::ShowPopupPanel("", text, UILogic::GameLogout);
}

}  // namespace

void UILogic::OnRequestDropped() {
    constexpr float untilReconnect = 5;  // which then tells it
    if (isTapping()) UIMgr::ShowToastErrorMessagePanel(GetLocale(ServerRefusal::interrupted), untilReconnect);
}

void UILogic::OnConnectionLost(bool isForgotten) {
    const auto net = NetData::instance();
    if (net->eUserState == EUserState::eUS_ServerMove) return;
    if (!IsReconnectTrying()) {
        UIMgr::EndWaits();
        UIMgr::ShowIndicatorPanel(false);
    }
    if (GlobalGachaEventManager::EventActive())
        GlobalGachaEventManager::CloseEvent();
    else if (MonsterBattleMgr::MonsterBattleActive())
        MonsterBattleMgr::LeaveMonsterBattle();
    else if (net->GameClientLoginType != eGameClientLoginType::None)
        return;
    MClient::ClearGameClient();
    if (isChoosingCharacter() && net->MainUserInfo->Cuid == 0) return Reconnect::instance()->Fail();
    if (isForgotten) return Reconnect::instance()->Begin(untilHeard);
    GameReConnect();
}

void UILogic::GameReConnect() {
    Reconnect::instance()->Begin(untilNoticed);
}

void UILogic::signInAgain(bool isNoticed) {
    UIMgr::EndWaits();
    Reconnect::instance()->triedFor = 0;
    Reconnect::instance()->Begin(untilHeard, isNoticed ? 0 : untilSign);
    MClient::GiveUpConnection();  // OnConnectionLost then finds the reconnect under way
}

Rec<SServerInfo> UIMgr::GetLastMyServerInfo(uint32_t lastServerChanel) {
    for (const auto& server : NetData::instance()->sServerInfoList)
        if (server->ushChannelID == lastServerChanel && !server->bDisableFromList && !server->bIsWarning)
            return server;
    return {};
}

void UIMgr::ReConnectLoadUnits() {
    auto reconnect = Reconnect::instance();
    reconnect->stop("LoadUnits");
    reconnect->start("LoadUnits", reconnect->LoadUnits());
}

void UIMgr::ReconnectCompleteRefreshEvents() {
    HUDPanel::OnReconnectRefreshHudPanelEvents();
    fire(UIQuickSlotUpdateEvent, RefreshHudParty, PresetUpdateEvent, QuestReconnectRefresh, QuestUpdateEvent);
    UILogic::SleepModePanelCloseSetting();
    SoundMgr::SetLayer(eSoundLayer::InGame, true, false);
}

bool UILogic::IsReconnectTrying() {
    return Reconnect::instance()->isTrying;
}

void UILogic::StopAutoReconnect() {
    auto reconnect = Reconnect::instance();
    reconnect->isTrying = false;
    reconnect->backSince = Time::now();
    reconnect->stop("Reconnect");
    UIMgr::ShowIndicatorPanel(false);
    if (CharacterMgr::instance()->MainPlayer) UIMgr::CloseLoadingPanel();  // else another stage is coming
}

void UIMgr::CancelReconnect() {
    UILogic::StopAutoReconnect();
    Reconnect::instance()->stopAll();
    Reconnect::instance()->triedFor = 0;
}

}  // namespace halvard
