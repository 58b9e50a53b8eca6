#pragma once

#include <string>

#include "client/net/protocol/forward/chat.h"
#include "engine/objects/Action.h"

namespace halvard::UILogic {

// Sends a line that the player has written, or tells why not. Only a whisper needs a target. AfterLoss runs
// if the connection breaks before the answer.
void SendChattingMsg(EChattingType type, const std::string& text, const std::string& target,
                     Action<> AfterSend, Action<> AfterLoss = {});

}  // namespace halvard::UILogic
