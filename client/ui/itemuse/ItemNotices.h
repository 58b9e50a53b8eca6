#pragma once

// Shows what using an item has brought: as a gacha presentation, as lines in the chat, or in a popup.

#include "client/net/protocol/forward/inventory.h"
#include "engine/core/Rec.h"

namespace halvard::UILogic {

// True if a gacha presentation has begun.
bool ShowNoticeGetItems(const Rec<ResUseItem>& reply);

}  // namespace halvard::UILogic
