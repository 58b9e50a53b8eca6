#pragma once

// Mail from the game.

#include "client/net/protocol/items.h"
#include "client/net/protocol/mail.h"
#include "practice/server/Character.h"

namespace halvard::practice {

// Written in a row of the mail table. The content is the Tid of a stack, or that of a piece which is made
// for it. The client hears of it at once, unless it is a piece: then the caller's message carries both.
Rec<MailInfo> sendMail(Character& to, uint32_t row, eItemType kind, uint32_t tid, uint64_t count = 1);

}  // namespace halvard::practice
