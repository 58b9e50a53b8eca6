/*
 * Passes login replies to the callbacks that wait for them by type name.
 * RegisterLoginServerRecvHandler must run before messages come, because a type that is not in
 * replies_ is logged and dropped before it reaches the dispatcher.
 */
#include "client/spare/game/LoginServerRecvHandler.h"

#include "client/net/protocol/OrvDebug.h"
#include "client/net/protocol/OrvexMessage.h"

namespace halvard {

void LoginServerRecvHandler::RegisterLoginServerRecvHandler() {
    replies_ = {"res_LoginResult", "res_GetGameServerList", "res_GameServerLogin"};
}

void LoginServerRecvHandler::ClearLoginServerRecvHandler() {
    replies_.clear();
    dispatcher_.forgetAll();
}

void LoginServerRecvHandler::AddCallbackFunction(const std::string& type, OnReply<Message> callback) {
    dispatcher_.wait(type, std::move(callback));
}

void LoginServerRecvHandler::OnLoginServerRecvMessage(const std::string& type, const OrvMessage& message) {
    if (!replies_.contains(type))
        return OrvDebug::LogWarning("OnLoginServerRecvMessage :: ContainsKey( {0} ) == false", type);

    const auto kind = MessageTable::kindNamed(type);
    const Rec<Message> body = kind ? OrvexMessage::GetMessage(message, *kind) : nullptr;
    if (!body) OrvDebug::LogWarning("OnLoginServerRecvMessage :: MakeOrvObject( {0} ) == null", type);
    // Answers even without a body, so that whoever waits for this type hears of the failure
    // instead of waiting on.
    dispatcher_.answer(type, body);
}

}  // namespace halvard
