/*
 * Sends friend and block requests by nickname and passes the server's reply to the caller, for
 * blocking with a message to the player first.
 */
#include "client/game/rules/friends/FriendLogic.h"

#include "client/game/requests/ChatRequests.h"
#include "client/game/requests/FriendRequests.h"
#include "client/game/requests/ServerCall.h"
#include "client/net/protocol/chat.h"
#include "client/services/Toasts.h"

namespace halvard::UILogic {

void Server_FriendRequireAdd(const std::string& NickName, Action<Rec<ResFriendRequireAdd>> callback) {
    MClient::FriendRequireAdd(NickName, replyTo(callback, Wait::Unchecked));
}

void Server_ChattingBlockUser(const std::string& NickName, Action<Rec<ResChattingBlockUser>> callback) {
    // Holds its own copy of the callback, because the reply comes after this function has
    // returned.
    auto confirm = [callback](const Rec<ResChattingBlockUser>& reply) {
        constexpr uint32_t blocked = 19000234, unblocked = 19000235;
        // The same request blocks and unblocks, and the reply tells which: a slot with target 0
        // has been emptied. Without a slot there is no message, but the callback still runs.
        if (const auto& slot = reply->ChattingBlockUserinfo)
            tellPlayer(slot->TargetGsn != 0 ? blocked : unblocked);
        callback(reply);
    };
    MClient::ChattingBlockUser(NickName, replyTo(confirm, Wait::Unchecked));
}

}  // namespace halvard::UILogic
