/*
 * Joins the steps of Entrance with what the player sees of them: wait indicator, loading screen
 * and messages. ConnectToServer passes the queue first and then lets Entrance connect and log in;
 * EnterLastStage continues from there with the character's last stage. CharacterLogOut leads back
 * out, and OnCharacterBattleCheck can bar that way.
 */
#include "client/ui/login/Connect.h"

#include "client/base/EventListner.h"
#include "client/data/StageLookups.h"
#include "client/data/tables/StageLowData.h"
#include "client/game/requests/LoginRequests.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/rules/quickslot/QuickSlotGlobalData.h"
#include "client/game/rules/time/Dates.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/net/protocol/units.h"
#include "client/services/Leaving.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Toasts.h"
#include "client/services/Waiting.h"
#include "client/ui/login/LoginCalls.h"
#include "client/widgets/frame/Opening.h"
#include "client/world/units/CharacterMgr.h"
#include "client/world/units/Unit.h"

namespace halvard {

void UILogic::ConnectToServer(uint32_t channel, EServerType type, uint64_t character,
                              Action<ConnectResult> callback) {
    // Results after admission pass through here, so the indicator that wait puts up is gone before
    // the caller goes on. A player who was not admitted needs no such step, as
    // CommonConnectWaitPanel takes its indicator down itself.
    const auto done = [callback](ConnectResult result) {
        UIMgr::ShowIndicatorPanel(false);
        callback(result);
    };
    GameServerLogin(uint16_t(channel), type, [=](bool isAdmitted) {
        if (!isAdmitted) return callback(ConnectResult::NotAdmitted);
        const auto wait = [] { UIMgr::ShowIndicatorPanel(true); };
        wait();
        Entrance::enterServer({.character = character, .opened = wait}, done);
    });
}

// Refused and NotAdmitted pass without a message here.
void UILogic::showConnectFailure(ConnectResult result) {
    using enum ConnectResult;
    if (result == Closed) refuseWith(ServerRefusal::disconnected);
    if (result == Stopped || result == Lost) refuseWith(ServerRefusal::interrupted);
    if (result == NoAccount) refuseWith(ServerRefusal::noAccount);
}

void UILogic::EnterLastStage(uint32_t channel, Action<bool> callback) {
    UIMgr::ShowLoadingPanel();
    Entrance::enterLastStage(channel, [callback](StageResult result) {
        // Being sent home counts as success as well: the caller hears true and the login screens
        // close. GO_STAGE, however, is sent only when the last stage itself was entered.
        const bool isIn = result == StageResult::Entered || result == StageResult::GoingHome;
        if (!isIn) UIMgr::CloseLoadingPanel();
        if (result == StageResult::Lost) showConnectFailure(ConnectResult::Lost);
        callback(isIn);
        if (isIn) OnServerMoveClosePanelList();
        if (result == StageResult::Entered) SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE);
    });
}

bool UILogic::OnCharacterBattleCheck(bool showMessage) {
    enum AreaType { Open, Peaceful, AlwaysCounts = 3 };
    constexpr uint32_t notInBattleText = 19000388;
    const auto player = CharacterMgr::instance()->MainPlayer;
    // BattleActiveDT is when the fight ends: at that very second the character no longer fights.
    if (!player || !player->MyUnitInfo || GetDate(*player->MyUnitInfo->BattleActiveDT) <= serverTime())
        return false;
    const auto area = LowDataMgr::GetStageAreaInfo(NetData::instance()->MainUserInfo->LastStageId,
                                                   player->object()->position());
    // A place outside all areas still counts as battle, as do the types 0, 1 and 3. In an area of
    // another type, such as 2, the character is free to leave even before the fight's end.
    if (area && area->AreaType != Open && area->AreaType != Peaceful && area->AreaType != AlwaysCounts)
        return false;
    if (showMessage) refuseWith(notInBattleText);
    return true;
}

void UILogic::CharacterLogOut(Action<bool> callback) {
    if (OnCharacterBattleCheck(true)) return callback(false);
    const auto answered = [callback](const AnyOutcome& outcome) {
        // An error keeps the player in the world, so the loading screen must go. Without an answer
        // it is left to GameLogout, and the message follows that call. Queued panels and toasts
        // are cleared only after a success.
        if (outcome.error) UIMgr::CloseLoadingPanel();
        callback(outcome);
        if (outcome.error) return;
        if (!outcome) {  // the server may still hear of it, so there is no way back
            GameLogout();
            return showConnectFailure(ConnectResult::Lost);
        }
        UIMgr::ResetPanelQueue();
        UIMgr::OnClearShowToastInfoMessages();
    };
    fire(ForcePressSlotStop);
    UIMgr::ShowLoadingPanel();
    // The request may be sent more than once by ask, so it reads the account anew each time.
    const auto logOut = [](Action<const AnyOutcome&> answer) {
        const auto net = NetData::instance();
        MClient::CharacterLogout(net->strPlatformID, net->ePlatformType, answer);
    };
    Entrance::ask(logOut, answered);
}

}  // namespace halvard
