#pragma once

// Changes of chat, mail and friends.

#include "client/base/Event.h"

namespace halvard {

EVENT(ChattingUpdate)  // a new line
EVENT(AddChatting)     // a new one of the recent texts

EVENT(UpdateMailInfo)
EVENT(MailUpdateEvent)  // once for a message with mails or a letter

EVENT(FriendUpdateEvent)
EVENT(FriendRequestUpdateEvent)
EVENT(AlertUpdateEvent)

}  // namespace halvard
