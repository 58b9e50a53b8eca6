#pragma once

// Chat.

#include <string>

#include "client/game/connection/OnReply.h"

namespace halvard {

enum class EChattingType : int32_t;
struct ResChattingBlockUser;
struct ResChattingMacro;
struct ResSendChatting;

namespace MClient {

// The line comes back like those of others. A whisper to oneself is refused with a toast.
void SendChattingMsg(EChattingType eChattingType, const std::string& Msg, const std::string& TargetNickName,
                     OnReply<ResSendChatting> callback);
void ChattingBlockUser(const std::string& TargetNickName, OnReply<ResChattingBlockUser> callback);
void ChattingMacro(uint32_t Slot, const std::string& Msg, OnReply<ResChattingMacro> callback);

}  // namespace MClient
}  // namespace halvard
