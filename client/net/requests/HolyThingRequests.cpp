/*
 * Sends the guild's holy thing requests. Return and reward calls always go to ask, but the monster
 * data query first consults WarPossessionHelper.
 */
#include "client/net/requests/HolyThingRequests.h"

#include "client/net/Request.h"
#include "client/net/protocol/holy_things.h"
#include "client/ui/warpossession/WarPossessionHelper.h"

namespace halvard {

void MClient::GuildHolyThingReturn(uint32_t HolyThingId, OnReply<ResGuildHolyThingReturn> callback) {
    ReqGuildHolyThingReturn request;
    request.HolyThingId = HolyThingId;
    ask(request, callback);
}

void MClient::GuildGetHolyThingReward(uint32_t HolyThingId, OnReply<ResGuildGetHolyThingReward> callback) {
    ReqGuildGetHolyThingReward request;
    request.HolyThingId = HolyThingId;
    ask(request, callback);
}

void MClient::GuildGetHolyThingMonsterData(OnReply<ResGuildGetHolyThingMonsterData> callback) {
    // Both conditions must hold. Otherwise the callback runs immediately with a default reply and
    // nothing is sent, so callers must cope with a reply arriving before this function returns.
    if (!WarPossessionHelper::isPossibleWarPossessionGuildLevel() || !WarPossessionHelper::isContentsOpen())
        return callback({});
    ReqGuildGetHolyThingMonsterData request;
    request.Tid = 0;
    ask(request, callback);
}

}  // namespace halvard
