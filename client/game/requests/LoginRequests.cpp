/*
 * Carries the client through login, the choice of a character and the move between game servers.
 * Requests that need proof of the account take it from NetData, which must hold the account id and
 * certification key before they are built. NetData also holds the user's state: CharacterLogout
 * and ServerMove change it once their request is sent, and ServerMove takes its change back if no
 * reply comes.
 */
#include "client/game/requests/LoginRequests.h"

#include "client/game/boot/InGameEditor.h"
#include "client/game/connection/Request.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/account.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/server.h"

namespace halvard {
namespace {

// Starts a request with the account id and key as they are at this moment. Req must declare
// ullAuid before strCertificationKey; the caller then fills in the remaining fields.
template <class Req>
Req certified() {
    const auto net = NetData::instance();
    return {.ullAuid = net->ullAuid, .strCertificationKey = net->strCertificationKey};
}

// Shared by MainServerLogin and CharacterLoginForServerMove, so that both logins present the same
// fields, build version included.
ReqMainServerLogin mainLogin(const std::string& id, EPlatformType platform, const std::string& mail) {
    auto request = certified<ReqMainServerLogin>();
    request.LoginId = id;
    request.ePlatformType = platform;
    request.MailId = mail;
    request.ClientBuildVer = InGameEditor::instance()->BuildVersion;
    return request;
}

}  // namespace

void MClient::MainServerLogin(const std::string& LoginId, EPlatformType ePlatformType,
                              const std::string& MailId, OnReply<ResMainServerLogin> callback) {
    ask(mainLogin(LoginId, ePlatformType, MailId), callback);
}

void MClient::GameServerConnect(OnReply<ResGameServerConnect> callback) {
    ask(ReqGameServerConnect{.LoginId = NetData::instance()->strPlatformID,
                             .ePlatformType = NetData::instance()->ePlatformType},
        callback);
}

void MClient::CreateCharacter(uint32_t CharacterId, const std::string& NickName, uint32_t HairId,
                              uint32_t FaceId, OnReply<ResCreateCharacter> callback) {
    const ReqCreateCharacter request{
        .CharacterId = CharacterId, .NickName = NickName, .HairId = HairId, .FaceId = FaceId};
    ask(request, callback);
}

void MClient::CharacterLogin(uint64_t Cuid, OnReply<ResCharacterLogin> callback) {
    ask(ReqCharacterLogin{.Cuid = Cuid}, callback);
}

void MClient::CharacterLogout(const std::string& LoginId, EPlatformType ePlatformType,
                              OnReply<ResCharacterLogout> callback) {
    auto request = certified<ReqCharacterLogout>();
    request.LoginId = LoginId;
    request.ePlatformType = ePlatformType;
    // If the request was not sent, the user's state and the target of a server move stay as they
    // were. Otherwise they are reset right away, without waiting for the reply.
    if (!ask(request, callback)) return;
    const auto net = NetData::instance();
    net->eUserState = EUserState::eUS_Idle;
    net->eServerMoveServerType = EServerType::eST_None;
    net->ushServerMoveChannelID = 0;
}

void MClient::DeleteCharacter(uint64_t ullCuid, OnReply<ResDeleteCharacter> callback) {
    auto request = certified<ReqDeleteCharacter>();
    request.ullCuid = ullCuid;
    ask(request, callback);
}

void MClient::DeleteCancelCharacter(uint64_t ullCuid, OnReply<ResDeleteCancelCharacter> callback) {
    auto request = certified<ReqDeleteCancelCharacter>();
    request.ullCuid = ullCuid;
    ask(request, callback);
}

void MClient::GetServerList(EServerType eServerType, OnReply<ResGetServerList> callback) {
    ask(ReqGetServerList{.eServerType = eServerType}, callback);
}

void MClient::ServerMove(EServerType eServerType, uint32_t uiNpcSuid, uint32_t uiTeleportInfoDataTid,
                         OnReply<ResServerMove> callback) {
    const ReqServerMove request{
        .eServerType = eServerType, .uiNpcSuid = uiNpcSuid, .uiTeleportInfoDataTid = uiTeleportInfoDataTid};
    // The reply type must be spelled out because it can't be deduced from a lambda. The callback
    // is captured by value, since the lambda may run after ServerMove has returned.
    const bool isSent = ask<ResServerMove>(request, [callback](const Outcome<ResServerMove>& outcome) {
        // Without a reply there is no move, and a lost connection must be made anew.
        auto& state = NetData::instance()->eUserState;
        // Only a state still at eUS_ServerMove is undone. If CharacterLogout has set eUS_Idle in
        // the meantime, a late failure of the move leaves that alone. The reset comes before the
        // callback, so the callback already sees eUS_None.
        if (!outcome && state == EUserState::eUS_ServerMove) state = EUserState::eUS_None;
        callback(outcome);
    });
    // Set only after a successful send, so a move that never went out doesn't leave the user
    // marked as moving.
    if (isSent) NetData::instance()->eUserState = EUserState::eUS_ServerMove;
}

void MClient::CharacterLoginForServerMove(const std::string& LoginId, EPlatformType ePlatformType,
                                          const std::string& MailId, OnReply<ResMainServerLogin> callback) {
    // The complete main login is nested in this request as a record of its own, and the reply is a
    // ResMainServerLogin, the same type that MainServerLogin gets.
    const auto login = makeRec<ReqMainServerLogin>(mainLogin(LoginId, ePlatformType, MailId));
    ask(ReqCharacterLoginForServerMove{.ReqMainServerLogin = login}, callback);
}

}  // namespace halvard
