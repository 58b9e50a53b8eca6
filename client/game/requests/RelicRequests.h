#pragma once

// The holy things that guilds occupy.

#include "client/game/connection/OnReply.h"
#include "client/net/protocol/forward/relics.h"

namespace halvard::MClient {

// Gives one up.
void GuildHolyThingReturn(uint32_t HolyThingId, OnReply<ResGuildHolyThingReturn> = {});
void GuildGetHolyThingReward(uint32_t HolyThingId, OnReply<ResGuildGetHolyThingReward> = {});

}  // namespace halvard::MClient
