#pragma once

// Chat.

#include <string>

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/chat.h"

namespace halvard::MClient {

// The line comes back like those of others. A whisper to oneself is refused with a toast. False if there is
// no connection that takes it.
bool SendChattingMsg(EChattingType eChattingType, const std::string& Msg, const std::string& TargetNickName,
                     OnReply<ResSendChatting> callback);
void ChattingBlockUser(const std::string& TargetNickName, OnReply<ResChattingBlockUser> callback);
void ChattingMacro(uint32_t Slot, const std::string& Msg, OnReply<ResChattingMacro> callback);

}  // namespace halvard::MClient
