#pragma once

// The guilds that the player's guild has named as hostile.

#include "client/game/store/Records.h"
#include "client/net/protocol/forward/guild_records.h"

namespace halvard::UIGuildHelper {

size_t mostAlerts();
Records<GuildAlertInfo> alertsInForce();  // those that were lifted stay in the store, but do not count

}  // namespace halvard::UIGuildHelper
