/*
 * Sends chat lines, blocks and macros to the server, after stopping a whisper to oneself on the
 * client. Since the namespace is opened here, a changed signature would define a new overload and
 * leave the one in the header undefined until linking.
 */
#include "client/game/requests/ChatRequests.h"

#include "client/game/connection/Request.h"
#include "client/game/store/NetData.h"
#include "client/net/protocol/chat.h"
#include "client/net/protocol/units.h"
#include "client/services/Toasts.h"

namespace halvard::MClient {

bool SendChattingMsg(EChattingType eChattingType, const std::string& Msg, const std::string& TargetNickName,
                     OnReply<ResSendChatting> callback) {
    constexpr uint32_t notToOneself = 19000005;
    // The names must match exactly. The player's unit is read only for a whisper, and must be
    // known by then.
    if (eChattingType == EChattingType::EChattingType_Whisper &&
        NetData::instance()->MyUnitInfo->NickName == TargetNickName) {
        refuseWith(notToOneself);
        // The callback runs before this function returns, with an empty answer, so that a caller
        // waiting for one is released.
        callback({});
        // True although nothing was sent, because false would tell the caller that the connection
        // is missing.
        return true;
    }
    return ask(ReqSendChatting{.eChattingType = eChattingType, .Msg = Msg, .TargetNickName = TargetNickName},
               callback, IfLost::Repeat);
}

void ChattingBlockUser(const std::string& TargetNickName, OnReply<ResChattingBlockUser> callback) {
    ask(ReqChattingBlockUser{.NickName = TargetNickName}, callback);
}

void ChattingMacro(uint32_t Slot, const std::string& Msg, OnReply<ResChattingMacro> callback) {
    ask(ReqChattingMacro{.Slot = Slot, .Msg = Msg}, callback);
}

}  // namespace halvard::MClient
