/*
 * Sends the two guild requests about a holy thing, giving it back and fetching its reward, both
 * named by the same kind of id.
 */
#include "client/game/requests/RelicRequests.h"

#include "client/game/connection/Request.h"
#include "client/net/protocol/relics.h"

namespace halvard {

void MClient::GuildHolyThingReturn(uint32_t HolyThingId, OnReply<ResGuildHolyThingReturn> callback) {
    ask(ReqGuildHolyThingReturn{.HolyThingId = HolyThingId}, callback);
}

void MClient::GuildGetHolyThingReward(uint32_t HolyThingId, OnReply<ResGuildGetHolyThingReward> callback) {
    ask(ReqGuildGetHolyThingReward{.HolyThingId = HolyThingId}, callback);
}

}  // namespace halvard
