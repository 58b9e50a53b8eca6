/*
 * Moves the player to another game server, either without a character, which ends at the character
 * selection, or with one, which ends in its stage. Both ways pass through enterNextServer, which
 * gives Entrance a step for renewing the stores and then acts on the result it hears. Success runs
 * the caller's continuation, which calls endSwitch once the switch is through; failure goes to
 * failSwitch, whose popup has the logout as its callback. What is needed from the old NetData has
 * to be copied before the stores are renewed.
 */
#include "client/ui/login/ServerSwitch.h"

#include "client/data/Locale.h"
#include "client/game/connection/MClient.h"
#include "client/game/connection/RecvHandler.h"
#include "client/game/rules/arena/MonsterBattleMgr.h"
#include "client/game/rules/local/GlobalData.h"
#include "client/game/rules/login/ServerList.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/services/Hud.h"
#include "client/services/Leaving.h"
#include "client/services/Popups.h"
#include "client/services/RedDotManager.h"
#include "client/services/SceneManagerCustom.h"
#include "client/services/Waiting.h"
#include "client/ui/login/Entrance.h"
#include "client/ui/login/LoginCalls.h"
#include "client/ui/login/characters/UIPopupCharacterSelect.h"
#include "client/widgets/frame/UIMgr.h"
#include "client/widgets/frame/UIPanelCloser.h"
#include "client/world/units/CharacterMgr.h"

namespace halvard {
namespace {

void failSwitch(uint32_t text) {
    MClient::ClearGameClient();
    UIMgr::ShowIndicatorPanel(false);
    UIMgr::CloseLoadingPanel();
    UIPanelCloser::Leave({"CommonConnectWaitPanel"});
    UIMgr::ShowPopupPanel("", GetLocale(text), UILogic::GameLogout);
}

// Refused has its own text when a character was to move: a move then gives moveRefused, while the
// way to the character selection gives interrupted, like the results not named here.
uint32_t textOf(ConnectResult failure, bool isServerMove) {
    using enum ConnectResult;
    return failure == Closed                    ? ServerRefusal::disconnected
           : failure == NoAccount               ? ServerRefusal::noAccount
           : failure == Refused && isServerMove ? ServerRefusal::moveRefused
                                                : ServerRefusal::interrupted;
}

void enterNextServer(uint64_t character, Action<> entered) {
    const bool isServerMove = character != 0;
    CharacterMgr::instance()->MainPlayerActive(false);  // the next server does not know it yet
    // The login data is copied when this step is made, not when it runs: the clearing calls come
    // first then, and the new store is filled from the copy.
    const auto renewStores = [isServerMove, login = NetDataLoginInfo(*NetData::instance())] {
        RecvHandler::ClearHandler(!isServerMove);
        UILogic::OnCharacterLogout();
        UIMgr::OnDestroyInfos();
        NetData::instance()->AddNewLoginDataInfo(login);
        UIMgr::ShowLoadingPanel();
    };
    Entrance::enterServer({character, isServerMove, renewStores}, [=](ConnectResult result) {
        result == ConnectResult::Connected ? entered() : failSwitch(textOf(result, isServerMove));
    });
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
    Entrance::enterLastStage(channel, [](StageResult result) {
        // Neither result ends the switch here, so eUserState keeps its value while failSwitch
        // takes over. GoingHome below does end it, but changes no scene.
        if (result == StageResult::Lost || result == StageResult::Refused)
            return UILogic::abandonServerSwitch();
        endSwitch();
        if (result == StageResult::GoingHome) return;
        SceneManagerCustom::ActionEvent(SceneAction::GO_STAGE);
        UILogic::OnServerMoveClosePanelList();
    });
}

}  // namespace

void UILogic::switchToCharacterSelect() {
    UIMgr::ShowLoadingPanel();
    UIMgr::ShowIndicatorPanel(true);
    UIPanelCloser::Leave({"SettingPanel"});
    enterNextServer(0, showCharacterSelect);
}

void UILogic::switchWithCharacter(uint64_t Cuid) {
    UIPanelCloser::OnCloseHUDFrontPanels();
    // The channel is read before the switch begins, as the continuation runs after NetData has
    // been renewed.
    enterNextServer(Cuid,
                    [channel = NetData::instance()->ushServerMoveChannelID] { enterLastStage(channel); });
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
