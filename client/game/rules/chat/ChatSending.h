#pragma once

#include <string>

#include "engine/objects/Action.h"

namespace halvard {

enum class EChattingType : int32_t;

namespace UILogic {

// Sends a line that the player has written, or tells why not. Only a whisper needs a target.
void SendChattingMsg(EChattingType type, const std::string& text, const std::string& target,
                     Action<> AfterSend);

}  // namespace UILogic
}  // namespace halvard
