/*
 * Sends the requests between login and stage, and turns their outcomes into the plain callbacks of
 * the screens through replyTo. Creating a character and logging it in go through
 * Entrance::askOnce, because a cut connection leaves open whether they took effect. The others are
 * sent directly.
 */
#include "client/ui/login/LoginCalls.h"

#include "client/game/requests/LoginRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/game/requests/StageRequests.h"
#include "client/game/rules/login/SignIn.h"
#include "client/game/store/NetData.h"
#include "client/game/store/Records.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/characters.h"
#include "client/services/Waiting.h"
#include "client/ui/login/Entrance.h"
#include "client/widgets/frame/UIPanelCloser.h"

namespace halvard {

void UILogic::OnServerMoveClosePanelList() {
    UIMgr::ShowLoadingPanel();
    OnServerMoveClosePanelListSimple();
}

// For callers that want no loading screen; OnServerMoveClosePanelList puts that up first and then
// comes here.
void UILogic::OnServerMoveClosePanelListSimple() {
    UIPanelCloser::Leave(
        {"UIAccountLoginPanel", "UILoginPanel", "UIPopupLoginCharacterPanel", "UIPopupCharacterSelect"});
}

void UILogic::ServerMainLogin(const std::string& loginId, Action<bool> callback) {
    MClient::MainServerLogin(loginId, EPlatformType::ePT_None, GetMailID(),
                             replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerGameConnect(Action<bool> callback) {
    MClient::GameServerConnect(replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerCreateCharacter(uint32_t tid, const std::string& nickName, uint32_t hairId,
                                    uint32_t faceId, Action<> callback) {
    // Captures copies, since askOnce may send the request again after this method has returned and
    // its reference parameters are gone.
    const auto create = [=](Action<const AnyOutcome&> answer) {
        MClient::CreateCharacter(tid, nickName, hairId, faceId, answer);
    };
    // After a cut-off the nickname tells whether the character was made: if the renewed UserInfos
    // hold it, nothing is sent twice.
    const auto isThere = [nickName] {
        return bool(findBy(NetData::instance()->UserInfos, &UserInfo::NickName, nickName));
    };
    Entrance::askOnce(create, isThere, replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerCharacterLogin(uint64_t character, Action<bool> callback) {
    const auto done = [callback](bool isIn) {
        // Before the callback, so that whatever it starts already runs behind the loading screen.
        // After a failure the current screen stays.
        if (isIn) UIMgr::ShowLoadingPanel();
        callback(isIn);
    };
    const auto logIn = [character](Action<const AnyOutcome&> answer) {
        MClient::CharacterLogin(character, answer);
    };
    // The list of characters can't show that a login succeeded, so after a cut-off it is always
    // sent again.
    Entrance::askOnce(
        logIn, [] { return false; }, replyTo(done, Wait::Unchecked));
}

void UILogic::ServerEnterStage(uint32_t stage, uint32_t channel, Action<bool> callback) {
    MClient::EnterStage(stage, channel, replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerMove(EServerType type, uint32_t npc, uint32_t teleport, Action<bool> callback) {
    MClient::ServerMove(type, npc, teleport, replyTo(callback, Wait::SilentChecked));
}

}  // namespace halvard
