/*
 * Keeps the platform login and the last server in the preferences, answers questions about the
 * server list, and sends the requests from login to stage. The list is read from NetData as last
 * received, so FindServer and IsServerOpened ask no server. Outcomes reach the callbacks through
 * replyTo.
 */
#include "client/ui/login/LoginRequests.h"

#include "client/data/Locale.h"
#include "client/net/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/requests/LoginRequests.h"
#include "client/net/requests/StageRequests.h"
#include "client/ui/frame/UIPanelCloser.h"
#include "client/ui/logic/ServerCall.h"
#include "client/ui/toasts/Toasts.h"
#include "client/ui/waiting/Waiting.h"
#include "engine/core/NotBuilt.h"
#include "engine/services/Preferences.h"

namespace halvard {

std::string UILogic::GetMailID() {
    return preferences().getText("CurrentPlatformMailIDInfo");
}
// Reconnect::LeaveWorld takes 0 to mean that there is no platform login, and gives up.
int32_t UILogic::GetLastPlatformType() {
    return preferences().getInt("CurrentPlatformTypeInfo");
}
// Forgets the platform login but keeps the last channel, which is stored under another key. The
// names must match those that the getters read.
void UILogic::DeletePlatformAllInfo() {
    for (const char* key :
         {"CurrentPlatformTypeInfo", "CurrentPlatformDeviceIDInfo", "CurrentPlatformMailIDInfo"})
        preferences().remove(key);
    preferences().save();
}
// The platform ID is part of the key, so each one remembers its own channel: "abc" stores under
// "abc_LastServerChannel".
void UILogic::SaveLastServerInfo(uint16_t channel) {
    preferences().setInt(NetData::instance()->strPlatformID + "_LastServerChannel", channel);
    preferences().save();
}

// The first entry with this channel, whatever its state, or an empty Rec if the list has none.
// Callers must check for that before they use it.
Rec<SServerInfo> UILogic::FindServer(uint32_t channel) {
    for (const auto& server : NetData::instance()->sServerInfoList)
        if (server->ushChannelID == channel) return server;
    return {};
}
// A channel that isn't in the list counts as closed, as does one without a type or with a warning.
bool UILogic::IsServerOpened(uint32_t channel) {
    auto server = FindServer(channel);
    return server && server->eServerType != EServerType::eST_None && !server->bIsWarning;
}

void UILogic::ShowLoginFailErrorCodeMessage(int32_t code) {
    // 0 stands for a code without a text of its own. So 200001 shows text 19000249, while 7 shows
    // "Login Error - 7".
    const uint32_t text = code == 100101   ? 19000006
                          : code == 200001 ? 19000249
                          : code == 200002 ? 19000630
                                           : 0;
    UIMgr::ShowToastErrorMessagePanel(text ? LowDataMgr::GetLocale(text)
                                           : "Login Error - " + std::to_string(code));
}

void UILogic::OnServerMoveClosePanelList() {
    // Comes before the panels close, so that the loading screen already stands when they go.
    UIMgr::ShowLoadingPanel();
    UIPanelCloser::Leave(
        {"UIAccountLoginPanel", "UILoginPanel", "UIPopupLoginCharacterPanel", "UIPopupCharacterSelect"});
}

void UILogic::Login(const std::string& /*deviceId*/, const std::string& /*mail*/, int32_t /*platform*/,
                    Action<bool> callback) {
    NOT_BUILT("UILogic.Login");
    callback(false);
}

void UILogic::GetServerInfoListImmediate(Action<bool> callback) {
    NOT_BUILT("UILogic.GetServerInfoListImmediate");
    callback(false);
}

void UILogic::ServerMainLogin(const std::string& loginId, Action<bool> callback) {
    // The platform type is sent as none whatever was stored; of the stored login only the mail ID
    // goes along.
    MClient::MainServerLogin(loginId, EPlatformType::ePT_None, GetMailID(),
                             replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerGameConnect(Action<bool> callback) {
    MClient::GameServerConnect(replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerCreateCharacter(uint32_t tid, const std::string& nickName, uint32_t hairId,
                                    uint32_t faceId, Action<> callback) {
    MClient::CreateCharacter(tid, nickName, hairId, faceId, replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerCharacterLogin(uint64_t character, Action<bool> callback) {
    const auto done = [callback](bool isIn) {
        // Only a success brings up the loading screen, and it does so before the callback can
        // start the next step. After a failure the player stays where he was.
        if (isIn) UIMgr::ShowLoadingPanel();
        callback(isIn);
    };
    MClient::CharacterLogin(character, replyTo(done, Wait::Unchecked));
}

void UILogic::ServerEnterStage(uint32_t stage, uint32_t channel, Action<bool> callback) {
    MClient::EnterStage(stage, channel, replyTo(callback, Wait::Unchecked));
}

void UILogic::ServerMove(EServerType type, uint32_t npc, uint32_t teleport, Action<bool> callback) {
    // Unlike the requests above, this one waits silently, so a caller that wants the player to see
    // something must show it.
    MClient::ServerMove(type, npc, teleport, replyTo(callback, Wait::SilentChecked));
}

}  // namespace halvard
