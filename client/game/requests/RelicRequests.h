#pragma once

// The holy things that guilds occupy.

#include "client/game/connection/OnReply.h"

namespace halvard {

struct ResGuildGetHolyThingReward;
struct ResGuildHolyThingReturn;

namespace MClient {

// Gives one up.
void GuildHolyThingReturn(uint32_t HolyThingId, OnReply<ResGuildHolyThingReturn> = {});
void GuildGetHolyThingReward(uint32_t HolyThingId, OnReply<ResGuildGetHolyThingReward> = {});

}  // namespace MClient
}  // namespace halvard
