// Ways to another place: home, by a gatekeeper, by the world map, to a saved place.

#include "practice/server/features/Teleports.h"

#include "client/data/tables/StageLowData.h"
#include "client/data/tables/TeleportLowData.h"
#include "client/net/protocol/stage.h"
#include "client/net/protocol/teleport.h"
#include "practice/server/Feature.h"
#include "practice/server/features/Crime.h"
#include "practice/server/features/Dungeons.h"
#include "practice/server/features/GuildRaids.h"
#include "practice/server/features/InfinityTower.h"
#include "practice/server/features/Quests.h"
#include "practice/server/features/SavedPlaces.h"

namespace halvard::practice {

// Only checks, and takes nothing. The row is tested first because the price check reads it, and
// the comma gives the null result once the request has been refused.
Row<TeleportLowData::TelelportInfoInfo> findTeleport(Character& me, uint32_t tid) {
    const auto row = TeleportLowData::TelelportInfoInfoList.find(tid);
    if (!row || !mayTravel(me)) return me.refuse(), nullptr;
    if (me.count(row->PriceItemID) < row->PriceItemCount) return me.refuse(NetError::NotItemCnt), nullptr;
    return row;
}

// When this gives 0 for a refused teleport, findTeleport has already answered with the refusal, so
// the callers just return. A teleport whose PriceItemCount is 0 takes nothing.
uint32_t payForTeleport(Character& me, uint32_t tid) {
    const auto row = findTeleport(me, tid);
    if (row && row->PriceItemCount) me.take(row->PriceItemID, row->PriceItemCount);
    return row ? row->TeleportPoint : 0;
}

// A character who is on no stage, or on one that the table lacks, cannot be followed. That test
// stands first because the later ones read the stage's row.
bool mayFollow(Character& me, const Character& other) {
    const auto stage = other.stage ? StageLowData::StageInfoInfoList.find(other.stage->tid) : nullptr;
    return stage && mayTravel(me) && !isFloor(stage->TID) && mayEnterRaid(me, *stage) &&
           hasTimeFor(me, stage->TID);
}

// A dead character is revived before the move, and so arrives home alive.
ON_REQUEST(ReqReturnHome) {
    if (!me.alive()) me.revive();
    me.leaveWorld();  // the client waits for a change of stage, also at home
    me.teleport(Server::kHomeStage, startOf(Server::kHomeStage));
}

// The price is gone before the reply is sent, and the reply goes out ahead of the change of stage.
ON_REQUEST(ReqNpcTeleport) {
    ResNpcTeleport reply;
    reply.TeleportPointTid = payForTeleport(me, request.TeleportTid);
    if (!reply.TeleportPointTid) return;
    reply.Success = true;
    me.send(reply);
    me.teleport(reply.TeleportPointTid);
}

ON_REQUEST(ReqWorldmapTeleport) {
    const uint32_t point = payForTeleport(me, request.TeleportTid);
    if (!point) return;
    me.send(ResWorldmapTeleport{.Success = true});
    me.teleport(point);
}

// The quest count comes last, so a request that could not save a place does not count.
ON_REQUEST(ReqAddMemoryPosition) {
    const auto place = savePlace(me, me.saved.listMemoryPositionInfo, request.Slot, request.Title);
    if (!place) return me.refuse();
    me.send(ResAddMemoryPosition{.MemoryPositioninfo = place});
    countForQuests(me, eQuestCompleteType_AreaMemory);
}

ON_REQUEST(ReqMemoryPositionRemove) {
    const auto place = clearPlace(me.saved.listMemoryPositionInfo, request.Slot);
    place ? me.send(ResMemoryPositionRemove{.MemoryPositioninfo = place}) : me.refuse();
}

ON_REQUEST(ReqMemoryPositionNameChange) {
    const auto place = renamePlace(me.saved.listMemoryPositionInfo, request.Slot, request.Title);
    place ? me.send(ResMemoryPositionNameChange{.MemoryPositioninfo = place}) : me.refuse();
}

// The reply lists the places that swapPlaces hands back; an empty list means that there was no
// swap.
ON_REQUEST(ReqMemoryPositionSlotChange) {
    const auto places = swapPlaces(me.saved.listMemoryPositionInfo, request.Slot_1, request.Slot_2);
    if (places.empty()) return me.refuse();
    me.send(ResMemoryPositionSlotChange{.listMemoryPositionInfo = places});
}

ON_REQUEST(ReqMemoryPositionTeleport) {
    travelToPlace<ResMemoryPositionTeleport>(me, placeAt(me.saved.listMemoryPositionInfo, request.TargetSlot),
                                             request.UseItemId);
}

}  // namespace halvard::practice
