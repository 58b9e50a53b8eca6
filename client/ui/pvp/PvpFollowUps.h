#pragma once

// What may follow a fight: revenge on who has won it, mockery of who has lost it.

#include <optional>

#include "client/net/protocol/forward/pvp.h"
#include "client/ui/pvp/UIPVPHelper.h"

namespace halvard::UIPVPHelper {

// None after an assist, nor after a defeat by a hunter of the prison.
std::optional<RevengeType> followUpOf(const PvpListInfo& fight);
// The time that the player is told, from the fight on. The last change of the record decides: see isOver.
DateTime endOfFollowUp(const PvpListInfo& fight);
// It is too late, or the loser has been mocked already.
bool isOver(const PvpListInfo& fight);
// The text that tells what is in the way; 0 if nothing is.
uint32_t followUpRefusal(const PvpListInfo& fight);

}  // namespace halvard::UIPVPHelper
