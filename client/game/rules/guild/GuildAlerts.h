#pragma once

// The guilds that the player's guild has named as hostile.

#include "client/game/store/Records.h"

namespace halvard {

struct GuildAlertInfo;

namespace UIGuildHelper {

size_t mostAlerts();
Records<GuildAlertInfo> alertsInForce();  // those that were lifted stay in the store, but do not count

}  // namespace UIGuildHelper
}  // namespace halvard
