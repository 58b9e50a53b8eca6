/*
 * Gives other features a player's saved fight totals, made when first needed.
 */
#pragma once

#include "client/net/protocol/pvp.h"
#include "practice/server/Character.h"

namespace halvard::practice {

PvpInfo& pvpTotals(Character& me);

}  // namespace halvard::practice
